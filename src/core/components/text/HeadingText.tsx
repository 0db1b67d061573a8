import { NavigationContext } from '@react-navigation/native';
import { type RefObject, useContext, useEffect, useRef } from 'react';
import { Text, type TextProps, type View } from 'react-native';

import { moveScreenReader } from '@/platform/screenReader';

/** Until a page has come to rest: a screen reader doesn't find what is still beyond the screen's edge. */
const TRANSITION_MS = 600;

/**
 * For the `ref` of a heading. A screen reader goes on there when the page comes to the front, or the heading with a
 * sheet over the page. A phone would leave it somewhere, without a word.
 */
export function useHeading<Heading extends Text | View = Text>(): RefObject<Heading | null> {
  const navigation = useContext(NavigationContext);
  const heading = useRef<Heading>(null);
  useEffect(() => {
    if (!navigation) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    const goThere = () => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        if (heading.current && navigation.isFocused()) moveScreenReader(heading.current);
      }, TRANSITION_MS);
    };
    goThere();
    const stop = navigation.addListener('focus', goThere);
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [navigation]);
  return heading;
}

/** The heading that says which page this is. */
export const HeadingText = (props: TextProps) => <Text ref={useHeading()} role="heading" {...props} />;
