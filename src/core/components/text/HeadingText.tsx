import { NavigationContext } from '@react-navigation/native';
import { type RefObject, useContext, useEffect, useRef } from 'react';
import { Text, type TextProps, type View } from 'react-native';

import { moveScreenReader } from '@/platform/screenReader';

/** Until a page has come to rest: a screen reader doesn't find what is still beyond the screen's edge. */
const TRANSITION_MS = 600;

const placesLeft = new WeakMap<object, View>();

/**
 * For what leads from a list to another page: who comes back with a screen reader goes on at that view, not at the
 * heading again.
 */
export function leavePageAt(navigation: object, view: View | null): void {
  if (view) placesLeft.set(navigation, view);
}

/**
 * For the `ref` of a heading. A screen reader goes on there when the page comes to the front, or the heading with a
 * sheet over the page. A phone would leave it somewhere, without a word. The heading has to be `accessible`: Android
 * takes its screen reader nowhere else. A page that becomes another one in the same place hands in its title.
 */
export function useHeading<Heading extends Text | View = Text>(title?: string): RefObject<Heading | null> {
  const navigation = useContext(NavigationContext);
  const heading = useRef<Heading>(null);
  useEffect(() => {
    if (!navigation) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    const goThere = () => {
      clearTimeout(timer);
      // A page may have several headings, and all hear of it. The last one counts.
      const placeLeft = placesLeft.get(navigation);
      timer = setTimeout(() => {
        // Who is quick has already left the page at another place.
        if (placesLeft.get(navigation) === placeLeft) placesLeft.delete(navigation);
        // The list may have got other rows meanwhile.
        const view = placeLeft?.isConnected === false ? heading.current : (placeLeft ?? heading.current);
        if (view && navigation.isFocused()) moveScreenReader(view);
      }, TRANSITION_MS);
    };
    goThere();
    const stop = navigation.addListener('focus', goThere);
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [navigation, title]);
  return heading;
}

/** The heading that says which page this is. */
export const HeadingText = (props: TextProps) => <Text ref={useHeading()} accessible role="heading" {...props} />;
