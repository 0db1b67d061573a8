import { useBottomSheetInternal, useGestureEventsHandlersDefault } from '@gorhom/bottom-sheet';
import { useCallback } from 'react';

type Handlers = ReturnType<typeof useGestureEventsHandlersDefault>;

const AT_ONCE = { duration: 0 };

/**
 * Extends the sheet library's gesture handlers. The library reports a new position only at the end of an animation. A
 * second flick can stop the animation of the first one and drag the sheet the rest of the way. The library then doesn't
 * report the new position, and returns the sheet to the old one when the page's size changes. These handlers report the
 * position in this case, too.
 */
export function useSheetGestures(): Handlers {
  const { animatedPosition, animatedDetentsState, animatedAnimationState, animateToPosition } =
    useBottomSheetInternal();
  const handlers = useGestureEventsHandlersDefault();
  const { handleOnEnd } = handlers;
  const onEnd = useCallback<Handlers['handleOnEnd']>(
    (gestureSource, event) => {
      'worklet';
      handleOnEnd(gestureSource, event);
      const { nextPosition, source } = animatedAnimationState.get();
      const position = animatedPosition.get();
      const isAnimated = nextPosition !== undefined;
      if (isAnimated || !animatedDetentsState.get().detents?.includes(position)) return;
      // Move the sheet by one point first: the library skips an animation to the current position.
      animatedPosition.set(position + 1);
      animateToPosition(position, source, 0, AT_ONCE);
    },
    [handleOnEnd, animatedPosition, animatedDetentsState, animatedAnimationState, animateToPosition],
  );
  return { ...handlers, handleOnEnd: onEnd };
}
