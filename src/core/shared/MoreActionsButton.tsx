import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { countryTranslator } from '@/localisation';
import { ignoreSecondTaps } from '@/platform/movement';

import { ThreeDotsMenuIcon } from './menuIcons';
import type { SwipeMenuOption } from './SwipeableMenu';

interface MoreActionsButtonProps {
  /** The options of the row's swipe menu. */
  options: readonly Pick<SwipeMenuOption, 'buttonText' | 'onPress'>[];
  /** Opens the swipe menu. */
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Opens a row's menu without a swipe. Screen readers offer the options of the menu directly on this button. */
export const MoreActionsButton = ({ options, onPress, style, testID }: MoreActionsButtonProps) => (
  <Pressable
    role="button"
    accessibilityLabel={countryTranslator.t('checkout.cartItem.actions')}
    accessibilityActions={options.map(({ buttonText }) => ({ name: buttonText, label: buttonText }))}
    onAccessibilityAction={({ nativeEvent: { actionName } }) =>
      options.find(({ buttonText }) => buttonText === actionName)?.onPress()
    }
    onPress={() => {
      ignoreSecondTaps();
      onPress();
    }}
    hitSlop={15}
    style={dimWhilePressed(style)}
    testID={testID}
  >
    <ThreeDotsMenuIcon />
  </Pressable>
);
