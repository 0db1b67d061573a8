import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { countryTranslator } from '@/localisation';
import { startMoving } from '@/platform/movement';

import { ThreeDotsMenuIcon } from './menuIcons';
import type { SwipeMenuOption } from './SwipeableMenu';

interface MoreActionsButtonProps {
  /** Those of the menu beside the row. */
  options: readonly Pick<SwipeMenuOption, 'buttonText' | 'onPress'>[];
  /** Opens that menu. */
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The way into a row's menu for who doesn't swipe. A screen reader offers the options here. */
export const MoreActionsButton = ({ options, onPress, style, testID }: MoreActionsButtonProps) => (
  <Pressable
    role="button"
    accessibilityLabel={countryTranslator.t('checkout.cartItem.actions')}
    accessibilityActions={options.map(({ buttonText }) => ({ name: buttonText, label: buttonText }))}
    onAccessibilityAction={({ nativeEvent: { actionName } }) =>
      options.find(({ buttonText }) => buttonText === actionName)?.onPress()
    }
    onPress={() => {
      startMoving();
      onPress();
    }}
    hitSlop={15}
    style={dimWhilePressed(style)}
    testID={testID}
  >
    <ThreeDotsMenuIcon />
  </Pressable>
);
