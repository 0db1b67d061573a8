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
 * For fields that scroll over a foot with their button. An iPhone lays the keyboard over the page: `room` is what it
 * takes, beyond what the foot leaves free for the phone's own bar. Android makes the whole app smaller instead.
 */
export function useKeyboardRoom(fields: RefObject<ScrollView | null>) {
  const screen = use(NavigationContext);
  const footRoom = useFootRoom();
  const [height, setHeight] = useState(0);
  const offset = useRef(0);

  const makeRoom = useEffectEvent((event: KeyboardEvent) => {
    if (screen?.isFocused() === false) return;
    Keyboard.scheduleLayoutAnimation(event);
    setHeight(event.endCoordinates.height);
  });
  const showField = useEffectEvent(() => {
    if (screen?.isFocused() === false) return;
    const field = TextInput.State.currentlyFocusedInput() as HostInstance | null;
    fields.current?.getNativeScrollRef()?.measureInWindow((_x, top, _width, shown) => {
      field?.measureInWindow((_fieldX, fieldTop, _fieldWidth, fieldHeight) => {
        const hidden = fieldTop + fieldHeight + MARGIN - (top + shown);
        // The beginning of a long text stays in sight.
        const step = Math.min(hidden, fieldTop - top);
        if (step > 0) fields.current?.scrollTo({ y: offset.current + step });
      });
    });
  });
  useEffect(() => {
    if (isAndroid()) return undefined;
    const listeners = [
      Keyboard.addListener('keyboardWillShow', (event) => makeRoom(event)),
      Keyboard.addListener('keyboardDidShow', () => showField()),
      Keyboard.addListener('keyboardWillHide', (event) => {
        Keyboard.scheduleLayoutAnimation(event);
        setHeight(0);
      }),
    ];
    return () => listeners.forEach((listener) => listener.remove());
  }, []);

  const scrolling: Pick<ScrollViewProps, 'onScroll' | 'scrollEventThrottle'> = {
    onScroll: ({ nativeEvent }) => {
      offset.current = nativeEvent.contentOffset.y;
    },
    scrollEventThrottle: 16,
  };
  return { room: height && height - footRoom + GAP, scrolling };
}
