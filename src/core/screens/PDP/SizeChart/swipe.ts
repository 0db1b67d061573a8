import { Gesture } from 'react-native-gesture-handler';

const DISTANCE = 40;

/** For pages that lie side by side and may scroll up and down. */
export const swipeTo = (turn: (by: 1 | -1) => void) =>
  Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-20, 20])
    .failOffsetY([-12, 12])
    .onEnd(({ translationX }) => {
      if (Math.abs(translationX) >= DISTANCE) turn(translationX < 0 ? 1 : -1);
    });
