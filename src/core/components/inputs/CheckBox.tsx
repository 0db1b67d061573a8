import { type Ref, useRef } from 'react';
import { Pressable, StyleSheet, type View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { CheckIcon } from '@/core/components/pictures/icons';

import { type Focusable, useFocusWithoutKeyboard } from './formInput';

const SIZE = 20;

interface CheckBoxProps {
  ref?: Ref<Focusable>;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
  /** Colour of the border, and of the box while it is checked. */
  tintColor?: string;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** Id of the view with the error message. */
  messageId?: string;
  testID?: string;
}

export function CheckBox({
  ref,
  value,
  onChange,
  disabled = false,
  tintColor = COLORS.BLACK,
  accessibilityLabel,
  accessibilityHint,
  messageId,
  testID,
}: CheckBoxProps) {
  const box = useRef<View>(null);
  useFocusWithoutKeyboard(ref, box);
  const toggle = (): void => onChange(!value);

  return (
    <Pressable
      ref={box}
      style={({ pressed }) => [
        styles.box,
        { borderColor: tintColor },
        value && { backgroundColor: tintColor },
        (pressed || disabled) && styles.dimmed,
      ]}
      onPress={toggle}
      disabled={disabled}
      hitSlop={12}
      role="checkbox"
      aria-checked={value}
      aria-disabled={disabled}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      aria-describedby={messageId}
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
