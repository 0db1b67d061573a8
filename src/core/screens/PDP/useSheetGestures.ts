import { useBottomSheetInternal, useGestureEventsHandlersDefault } from '@gorhom/bottom-sheet';
import { useCallback } from 'react';

type Handlers = ReturnType<typeof useGestureEventsHandlersDefault>;

const AT_ONCE = { duration: 0 };

/**
 * The sheet library's gesture handlers, which here also report a position that the finger itself has reached. The
 * library reports a position only at the end of an animation. A second flick stops the animation of the first and drags
 * the sheet the rest of the way. The library would then return the sheet to the old position when the page's size
 * changes.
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
