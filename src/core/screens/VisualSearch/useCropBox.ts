import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import type { SyteCrop } from '@/domain/visualSearch';

import { type Box, drag, getTappedItem, type Grip, holdInside, settle, toCrop } from './cropBox';

export const EMPTY_BOX: Box = { left: 0, top: 0, width: 0, height: 0 };

/** Touches up to this distance outside the box resize it. */
const REACH = 10;

interface Handlers {
  onGrip: () => void;
  onRelease: (crop: SyteCrop) => void;
}

/** Handles the crop box, which the customer moves or resizes with one finger. */
export function useCropBox(picture: Box | null, { onGrip, onRelease }: Handlers) {
  const drawn = useSharedValue(EMPTY_BOX);
  const settled = useSharedValue(EMPTY_BOX);
  const start = useSharedValue<{ box: Box; grip: Grip }>({ box: EMPTY_BOX, grip: { x: 0, y: 0 } });

  const move = Gesture.Pan()
    .minDistance(0)
    .maxPointers(1)
    .onBegin(({ x, y }) => {
      const grip = getTappedItem(drawn.get(), x - REACH, y - REACH);
      // Resizing starts from the visible part of the box. Moving starts from the full box, even if the picture's edge
      // currently cuts it off.
      start.set({ grip, box: grip.x || grip.y ? drawn.get() : settled.get() });
      scheduleOnRN(onGrip);
    })
    .onUpdate(({ translationX, translationY }) => {
      if (!picture) return;
      const { box, grip } = start.get();
      drawn.set(holdInside(drag(box, grip, translationX, translationY), picture));
    })
    .onFinalize(({ translationX, translationY }) => {
      if (!picture) return;
      const { box, grip } = start.get();
      const end = settle(drag(box, grip, translationX, translationY), picture);
      settled.set(end);
      drawn.set(holdInside(end, picture));
      scheduleOnRN(onRelease, toCrop(end, picture));
    });

  const gripStyle = useAnimatedStyle(() => {
    const { left, top, width, height } = drawn.get();
    return {
      width: width + 2 * REACH,
      height: height + 2 * REACH,
      transform: [{ translateX: left - REACH }, { translateY: top - REACH }],
    };
  });

  const put = (place: Box) => {
    if (!picture) return;
    const box = holdInside(place, picture);
    drawn.set(box);
    settled.set(box);
  };
  return { put, drawn, move, gripStyle };
}
