import { NavigationContext } from '@react-navigation/native';
import { type RefObject, useContext, useEffect, useRef } from 'react';
import { Text, type TextProps, type View } from 'react-native';

import { focusedView, moveScreenReader } from '@/platform/screenReader';

/** Time to wait for a page transition: screen readers can't find a view that is still off the screen. */
const TRANSITION_MS = 600;

const placesLeft = new WeakMap<object, View>();

/**
 * Call this before a list opens another page, with the view that was pressed. When customers return with a screen
 * reader, it continues at that view instead of at the heading.
 */
export function storeScreenReaderPosition(navigation: object, view: View | null): void {
  if (view) placesLeft.set(navigation, view);
}

/**
 * Returns a ref for a heading. A screen reader moves to the heading when the page comes to the front, or when a sheet
 * with the heading opens. Otherwise phones would leave the screen reader at an arbitrary place without reading
 * anything. The heading must be `accessible`, or Android doesn't move there. Pass `title` if the title can change
 * while the page is open: each new title moves the screen reader again.
 */
export function useHeading<Heading extends Text | View = Text>(title?: string): RefObject<Heading | null> {
  const navigation = useContext(NavigationContext);
  const heading = useRef<Heading>(null);
  useEffect(() => {
    if (!navigation) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    const goThere = () => {
      clearTimeout(timer);
      // A page can have several headings, each with its own timer. Read the return position now, because another
      // heading's timer may delete it.
      const placeLeft = placesLeft.get(navigation);
      const focused = focusedView();
      timer = setTimeout(() => {
        // Keep a newer return position that was stored while this timer ran.
        if (placesLeft.get(navigation) === placeLeft) placesLeft.delete(navigation);
        // Move to the heading if the stored view no longer exists.
        const view = placeLeft?.isConnected === false ? heading.current : (placeLeft ?? heading.current);
        if (view && navigation.isFocused()) moveScreenReader(view, focused);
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

/** The title of a page. */
export const HeadingText = (props: TextProps) => <Text ref={useHeading()} accessible role="heading" {...props} />;
