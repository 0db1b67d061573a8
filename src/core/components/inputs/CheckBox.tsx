import { Pressable, StyleSheet } from 'react-native';

import { COLORS } from '@/constants/colors';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { CheckIcon } from '@/core/components/pictures/icons';

const SIZE = 20;

interface CheckBoxProps {
  value: boolean;
  onChange: (value: boolean) => void;
  /** Colour of the frame, and of the box while it is ticked. */
  tintColor?: string;
  accessibilityLabel?: string;
  testID?: string;
}

export function CheckBox({ value, onChange, tintColor = COLORS.BLACK, accessibilityLabel, testID }: CheckBoxProps) {
  const toggle = (): void => onChange(!value);

  return (
    <Pressable
      style={({ pressed }) => [
        styles.box,
        { borderColor: tintColor },
        value && { backgroundColor: tintColor },
        pressed && styles.dimmed,
      ]}
      onPress={toggle}
      hitSlop={12}
      role="checkbox"
      aria-checked={value}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      {...pressOnSpace(toggle)}
    >
      {value && <CheckIcon width={SIZE * 0.7} height={SIZE * 0.7} color={COLORS.WHITE} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 2,
  },
  dimmed: { opacity: 0.5 },
});
