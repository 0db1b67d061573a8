import { NavigationContext } from '@react-navigation/native';
import { type RefObject, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type HostInstance,
  Keyboard,
  type KeyboardEvent,
  type ScrollView,
  type ScrollViewProps,
  TextInput,
} from 'react-native';

import { isAndroid } from '@/constants/device';
import { useFootRoom } from '@/core/components/layout/screenEdges';

/** How much of the page stays in sight below the edited field. */
const MARGIN = 24;
/** Between the foot and the keyboard. */
const GAP = 12;

/**
 * What an iPhone's keyboard takes of a page with a foot, beyond what the foot leaves free for the phone's own bar.
 * Android makes the whole app smaller instead.
 */
export function useKeyboardRoom(): number {
  const screen = use(NavigationContext);
  const footRoom = useFootRoom();
  const [height, setHeight] = useState(0);
  const makeRoom = useEffectEvent((event: KeyboardEvent) => {
    if (screen?.isFocused() === false) return;
    Keyboard.scheduleLayoutAnimation(event);
    setHeight(event.endCoordinates.height);
  });
  useEffect(() => {
    if (isAndroid()) return undefined;
    const listeners = [
      Keyboard.addListener('keyboardWillShow', (event) => makeRoom(event)),
      Keyboard.addListener('keyboardWillHide', (event) => {
        Keyboard.scheduleLayoutAnimation(event);
        setHeight(0);
      }),
    ];
    return () => listeners.forEach((listener) => listener.remove());
  }, []);
  return height && height - footRoom + GAP;
}

/** React Native's types leave out what its own documentation offers. */
type Page = ScrollView & { getInnerViewRef: () => HostInstance | null };

type Reveal = (below?: HostInstance | null) => void;
const pages = new Set<Reveal>();

/** Scrolls what has appeared below the edited field into sight, above an open keyboard. */
export const showBelowField: Reveal = (view) => {
  if (Keyboard.isVisible()) pages.forEach((reveal) => reveal(view));
};

/** Props for the fields that scroll over such a foot: the edited one comes into sight once the keyboard is there. */
export function useFieldInSight(
  fields: RefObject<ScrollView | null>,
): Pick<ScrollViewProps, 'onScroll' | 'scrollEventThrottle'> {
  const offset = useRef(0);
  useEffect(() => {
    const reveal: Reveal = (below) => {
      const field = TextInput.State.currentlyFocusedInput() as HostInstance | null;
      const page = fields.current as Page | null;
      const content = page?.getInnerViewRef();
      if (!field || !content) return;
      page?.getNativeScrollRef()?.measure((_x, _y, _width, shown) => {
        // Answers for what the page itself holds, not for a field on a sheet over it.
        field.measureLayout(content, (_left, fieldTop) => {
          (below ?? field).measureLayout(content, (_viewLeft, top, _viewWidth, height) => {
            // The beginning of a long text stays in sight.
            const y = Math.min(top + height + MARGIN - shown, fieldTop);
            if (y > offset.current) page.scrollTo({ y });
          });
        });
      });
    };
    // Android scrolls to the edited field by itself, but not to what appears below it.
    const listener = isAndroid() ? undefined : Keyboard.addListener('keyboardDidShow', () => reveal());
    pages.add(reveal);
    return () => {
      listener?.remove();
      pages.delete(reveal);
    };
  }, [fields]);
  return {
    onScroll: ({ nativeEvent }) => {
      offset.current = nativeEvent.contentOffset.y;
    },
    scrollEventThrottle: 16,
  };
}
