import type { PressableProps, TextProps, ViewProps } from 'react-native';

/**
 * For text inputs with their own border: removes the browser's focus outline.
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

const PRESSED = '[role="button"], [role="checkbox"], [role="link"]';

/**
 * For the view around a form: keeps the focus in the edited field when something else is pressed, as on
 * a phone. In a browser the field would blur first, its error message would appear, and the layout shift
 * would move the button away from under the pointer.
 */
export const keepFieldFocused = {
  onMouseDown: (event: { target: { closest?: (selector: string) => unknown }; preventDefault: () => void }) => {
    if (event.target.closest?.(PRESSED)) event.preventDefault();
  },
} as ViewProps;

/** The same for links in a text as `pressOnSpace` for boxes: a browser leaves the return key unheard. */
export function pressOnReturn(onPress: (() => void) | undefined): TextProps {
  const keys = {
    onKeyDown: (event: KeyEvent) => {
      if (event.nativeEvent.key === 'Enter') onPress?.();
    },
  };
  return keys as TextProps;
}
