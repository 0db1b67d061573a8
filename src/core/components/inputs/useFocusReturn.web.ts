import { type Ref, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

/**
 * Returns a ref for a view that a page or a sheet covers temporarily. When the view is visible again, the keyboard
 * focus returns to the element that had it, instead of starting at the top.
 */
export function useFocusReturn(isCovered: boolean): Ref<View> | undefined {
  const view = useRef<View>(null);
  const left = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const element = view.current as unknown as HTMLElement;
    if (isCovered) {
      const focused = element.querySelector<HTMLElement>(':focus-visible');
      // Skip text fields: focusing one would open the keyboard.
      left.current = focused?.matches('input, textarea') ? null : focused;
      return undefined;
    }
    // Wait until the view is visible: browsers can't focus elements in a hidden view.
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
