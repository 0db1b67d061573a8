import { type RefObject, useCallback, useEffect, useRef } from 'react';
import type { SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

import { getItem, setItem } from '@/platform/keyValueStore';
import { useScreenReader } from '@/platform/screenReader';
import { LogService } from '@/runtime/LogService';

const HINT_STEP_MS = 1000;

/**
 * Opens the menu of a row for a moment, once per installation, to show the customer that the row can be swiped. Call
 * `endHint` when the customer uses the menu, or the hint would close the menu during use.
 */
export function useSwipeHint(menu: RefObject<SwipeableMethods | null>, storedKey?: string) {
  const isOpen = useRef(false);
  const end = useRef<() => void>(undefined);
  // No hint with a screen reader: its cursor would move to the menu, which disappears a moment later.
  const isReadAloud = useScreenReader();
  useEffect(() => {
    if (!storedKey || isReadAloud) return undefined;
    let isGone = false;
    let step: ReturnType<typeof setTimeout>;
    const open = () => {
      isOpen.current = true;
      menu.current?.openRight();
      step = setTimeout(close, HINT_STEP_MS);
    };
    const close = () => {
      isOpen.current = false;
      menu.current?.close();
      void setItem(storedKey, 'true');
    };
    end.current = () => {
      isOpen.current = false;
      isGone = true;
      clearTimeout(step);
      void setItem(storedKey, 'true');
    };
    getItem(storedKey).then(
      (wasShown) => {
        if (!wasShown && !isGone) step = setTimeout(open, HINT_STEP_MS);
      },
      (error: unknown) => LogService.log('SwipeToAction', 'The stored value could not be read', error),
    );
    return () => {
      isGone = true;
      end.current = undefined;
      clearTimeout(step);
    };
  }, [isReadAloud, menu, storedKey]);
  return { isHint: useCallback(() => isOpen.current, []), endHint: useCallback(() => end.current?.(), []) };
}
