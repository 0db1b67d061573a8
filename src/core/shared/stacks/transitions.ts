import { DefaultTheme } from '@react-navigation/native';
import {
  CardStyleInterpolators,
  type StackCardStyleInterpolator,
  type StackNavigationOptions,
} from '@react-navigation/stack';

import { COLORS } from '@/constants/colors';

/** Options for a screen that slides up from the bottom edge. */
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

/** Slides up like the library's own vertical transition, but also dims the screen below. */
export const slideUpOverDimmed: StackCardStyleInterpolator = (props) => ({
  ...CardStyleInterpolators.forVerticalIOS(props),
  overlayStyle: {
    opacity: props.current.progress.interpolate({ inputRange: [0, 1], outputRange: [0, 0.4] }),
  },
});

// In browsers, the library shows transitions only if this option is set.
export const animated = { animation: 'default' } satisfies StackNavigationOptions;

export const horizontalSlide = {
  ...animated,
  cardStyleInterpolator: CardStyleInterpolators.forHorizontalIOS,
} satisfies StackNavigationOptions;

/** The spring for opening and closing the list of subcategories. */
export const animationConfig = {
  animation: 'spring',
  config: {
    stiffness: 1000,
    damping: 500,
    mass: 3,
    overshootClamping: true,
    restDisplacementThreshold: 0.01,
    restSpeedThreshold: 0.01,
  },
} as const;

const withBackground = (background: string) => ({
  ...DefaultTheme,
  colors: { ...DefaultTheme.colors, background },
});

/** The library paints the theme's background behind all screens of a stack. */
export const whiteTheme = withBackground(COLORS.WHITE);
/** For stacks with screens that don't cover the whole window. Each screen sets its own background. */
export const clearTheme = withBackground(COLORS.TRANSPARENT);
