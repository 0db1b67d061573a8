import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { typedText } from '@/core/components/text/textStyles';

import { FieldFrame, type FieldFrameProps } from './FieldFrame';
import { shownError } from './formInput';
import { FormTextInput, type TextFieldProps } from './FormTextInput';

interface QAVInputWithIconsProps extends TextFieldProps, FieldFrameProps {
  textInputStyle?: StyleProp<TextStyle>;
}

/** The text field of the sign-in stack and of short forms. */
export function QAVInputWithIcons({
  label,
  iconLeft,
  iconRight,
  containerStyle,
  inputContainerStyle,
  labelInputStyle,
  leftIconContainerStyle,
  rightIconContainerStyle,
  textInputStyle,
  accessibilityLabel,
  ...field
}: QAVInputWithIconsProps) {
  return (
    <FieldFrame
      label={label}
      disabled={field.disabled}
      message={shownError(field)}
      iconLeft={iconLeft}
      iconRight={iconRight}
      containerStyle={containerStyle}
      inputContainerStyle={inputContainerStyle}
      labelInputStyle={labelInputStyle}
      leftIconContainerStyle={leftIconContainerStyle}
      rightIconContainerStyle={rightIconContainerStyle}
    >
      <FormTextInput
        {...field}
        accessibilityLabel={accessibilityLabel ?? label ?? field.placeholder}
        style={[styles.input, fieldTextStyles.value, label ? fieldTextStyles.valueBelowLabel : null, textInputStyle]}
      />
    </FieldFrame>
  );
}

const styles = StyleSheet.create({ input: { flex: 1 } });

export const fieldTextStyles = StyleSheet.create({
  value: {
    paddingHorizontal: 14,
    paddingVertical: 0,
    color: isTovrin() ? COLORS.BLACK : COLORS.RAISIN_BLACK,
    ...typedText,
  },
  // Moves the value down by half of it.
  valueBelowLabel: { paddingTop: 12 },
});
