import { type Ref, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

/**
 * For a view that a page or a sheet covers at times: who moves by keyboard goes on from where they left it,
 * and not from the top.
 */
export function useFocusReturn(isCovered: boolean): Ref<View> | undefined {
  const view = useRef<View>(null);
  const left = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const element = view.current as unknown as HTMLElement;
    if (isCovered) {
      const focused = element.querySelector<HTMLElement>(':focus-visible');
      // A text field would bring up the keyboard.
      left.current = focused?.matches('input, textarea') ? null : focused;
      return undefined;
    }
    // A page comes into sight a moment after it is in front again, and takes no focus before.
    const sight = new ResizeObserver(() => {
      if (!element.offsetHeight) return;
      sight.disconnect();
      left.current?.focus({ preventScroll: true });
    });
    sight.observe(element);
    return () => sight.disconnect();
  }, [isCovered]);

  return view;
}
