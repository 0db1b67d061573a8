import {
  ActivityIndicator,
  Keyboard,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH, fontFamilyGlobal, isiOS } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';

interface BottomButtonProps {
  buttonText: string;
  onPressExtra?: () => void;
  disabled?: boolean;
  /** Shows a spinner. Doesn't block presses: set `disabled` too. */
  isLoading?: boolean;
  accessibilityLabel?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

export function BottomButton({
  buttonText,
  onPressExtra,
  disabled = false,
  isLoading = false,
  accessibilityLabel,
  testID,
  style,
  textStyle,
}: BottomButtonProps) {
  return (
    <Pressable
      style={dimWhilePressed([styles.button, style, disabled && styles.disabled])}
      onPress={() => {
        onPressExtra?.();
        Keyboard.dismiss();
      }}
      disabled={disabled}
      role="button"
      aria-disabled={disabled}
      aria-busy={isLoading}
      accessibilityLabel={accessibilityLabel ?? buttonText}
      testID={testID}
    >
      {isLoading ? (
        <ActivityIndicator size="small" color={COLORS.WHITE} />
      ) : (
        <Text style={[styles.label, textStyle]}>{buttonText.toUpperCase()}</Text>
      )}
    </Pressable>
  );
}

function bottomMargin(): number {
  if (DEVICE_WIDTH <= 375) return 15;
  return isiOS() ? 30 : 20;
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: DEVICE_WIDTH * 0.9,
    height: 55,
    marginHorizontal: 16,
    marginBottom: bottomMargin(),
    borderWidth: 1,
    borderColor: COLORS.BLACK,
    backgroundColor: COLORS.BLACK,
  },
  disabled: { opacity: 0.1 },
  label: {
    color: COLORS.WHITE,
    fontFamily: fontFamilyGlobal,
    fontSize: 16,
    letterSpacing: 0.8,
    textAlign: 'center',
  },
});
