import type { StackNavigationOptions } from '@react-navigation/stack';

/** Spread into a stack screen's options: the card slides up from the bottom edge. */
export const verticalAnimation = {
  cardStyleInterpolator: ({ current, layouts }) => ({
    cardStyle: {
      transform: [
        {
          translateY: current.progress.interpolate({
            inputRange: [0, 1],
            outputRange: [layouts.screen.height, 0],
          }),
        },
      ],
    },
  }),
} satisfies StackNavigationOptions;
