import type { PressableProps } from 'react-native';

/**
 * For text inputs that stand in a frame of their own: without it a browser draws a second one around
 * the text while it is edited.
 */
export const noFocusRing = { outlineStyle: 'solid', outlineWidth: 0 } as const;

interface KeyEvent {
  nativeEvent: { key?: string };
  preventDefault: () => void;
}

/**
 * Check boxes, radio buttons and options answer the space bar. In a browser a `Pressable` with such a
 * role hears the return key only.
 */
export function pressOnSpace(onPress: (() => void) | undefined): PressableProps {
  const keys = {
    onKeyDown: (event: KeyEvent) => {
      if (event.nativeEvent.key !== ' ') return;
      event.preventDefault();
      onPress?.();
    },
  };
  return keys as PressableProps;
}
