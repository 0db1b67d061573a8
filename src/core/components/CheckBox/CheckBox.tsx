/*
 * Draws a square tick box that keeps no state of its own. The caller owns `value`; a press only
 * reports the opposite through `onValueChange`, and the tick changes once the caller passes the
 * new value back.
 */
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { pressOnSpace } from '@/core/components/browserKeys';
import { CheckIcon } from '@/core/components/icons/icons';

interface CheckBoxProps {
  value: boolean;
  onValueChange?: (value: boolean) => void;
  /** Colour of the frame, and of the box while it is ticked. */
  tintColor?: string;
  disabled?: boolean;
  size?: number;
  accessibilityLabel?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

export function CheckBox({
  value,
  onValueChange,
  tintColor = COLORS.BLACK,
  disabled = false,
  size = 20,
  accessibilityLabel,
  testID,
  style,
}: CheckBoxProps) {
  const toggle = (): void => {
    // `pressOnSpace` receives this function without learning about `disabled`, so the check here
    // keeps a disabled box from reporting a change.
    if (!disabled) onValueChange?.(!value);
  };

  // With the default size of 20, the tick measures 14 and `hitSlop` widens the touch area to 44 by
  // 44.
  return (
    <Pressable
      style={({ pressed }) => [
        styles.box,
        { width: size, height: size, borderColor: tintColor },
        value && { backgroundColor: tintColor },
        (pressed || disabled) && styles.dimmed,
        style,
      ]}
      onPress={toggle}
      disabled={disabled}
      hitSlop={12}
      role="checkbox"
      aria-checked={value}
      aria-disabled={disabled}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      {...pressOnSpace(toggle)}
    >
      {value && <CheckIcon width={size * 0.7} height={size * 0.7} color={COLORS.WHITE} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 2 },
  dimmed: { opacity: 0.5 },
});
