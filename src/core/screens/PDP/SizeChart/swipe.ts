import { Gesture } from 'react-native-gesture-handler';

const DISTANCE = 40;

/** Returns a gesture that turns the page on a horizontal swipe and leaves vertical swipes to the scroll view. */
export const swipeTo = (turn: (by: 1 | -1) => void) =>
  Gesture.Pan()
    .runOnJS(true)
    // Less than 15: in browsers, the scroll view takes the finger after this distance.
    .activeOffsetX([-12, 12])
    .failOffsetY([-12, 12])
    .onEnd(({ translationX }) => {
      if (Math.abs(translationX) >= DISTANCE) turn(translationX < 0 ? 1 : -1);
    });
