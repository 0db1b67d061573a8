import { useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewProps } from 'react-native';

import { isAndroid } from '@/constants/device';
import { isBrowser } from '@/platform/os';

type Scroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

interface ScrollPhases {
  onScroll?: Scroll;
  onBeginDrag?: () => void;
  onEndDrag?: () => void;
  onBeginGlide?: () => void;
  onEndGlide?: () => void;
}

type ScrollHandlers = Pick<
  ScrollViewProps,
  'onScroll' | 'onScrollBeginDrag' | 'onScrollEndDrag' | 'onMomentumScrollBegin' | 'onMomentumScrollEnd'
>;

const REST_TIME = 180;

/** Handlers for a scroll view. Browsers fire no drag or momentum events, so any scrolling counts as a drag there. */
export function useScrollPhases(phases: ScrollPhases): ScrollHandlers {
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const latest = useRef(phases);
  useEffect(() => {
    latest.current = phases;
  });
  useEffect(() => () => clearTimeout(rest.current), []);

  if (!isBrowser) {
    return {
      onScroll: phases.onScroll,
      onScrollBeginDrag: phases.onBeginDrag,
      onScrollEndDrag: phases.onEndDrag,
      onMomentumScrollBegin: phases.onBeginGlide,
      onMomentumScrollEnd: phases.onEndGlide,
    };
  }
  return {
    onScroll: (event) => {
      phases.onScroll?.(event);
      if (rest.current === undefined) phases.onBeginDrag?.();
      clearTimeout(rest.current);
      rest.current = setTimeout(() => {
        rest.current = undefined;
        latest.current.onEndDrag?.();
        if (!isAndroid()) return;
        // Simulate a momentum scroll, because on Android the tab bar stays hidden until a momentum scroll ends.
        latest.current.onBeginGlide?.();
        latest.current.onEndGlide?.();
      }, REST_TIME);
    },
  };
}
