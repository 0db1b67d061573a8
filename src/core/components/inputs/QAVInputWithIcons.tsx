import { useId } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, useWindowDimensions } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { typedText } from '@/core/components/text/textStyles';

import { FieldFrame, type FieldFrameProps, LABEL } from './FieldFrame';
import { shownError } from './formInput';
import { FormTextInput, type TextFieldProps } from './FormTextInput';

interface QAVInputWithIconsProps extends TextFieldProps, FieldFrameProps {
  textInputStyle?: StyleProp<TextStyle>;
}

/** The text field of the sign-in screens and of short forms. */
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
  const valueStyle = useValueStyle(label);
  const messageId = useId();
  return (
    <FieldFrame
      label={label}
      disabled={field.disabled}
      message={shownError(field)}
      messageId={messageId}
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
        messageId={messageId}
        accessibilityLabel={accessibilityLabel ?? label ?? field.placeholder}
        style={[styles.input, valueStyle, textInputStyle]}
      />
    </FieldFrame>
  );
}

/** Style of the value inside a `FieldFrame`. Leaves room for the label, which grows with the device's text size. */
export function useValueStyle(label: string | undefined): StyleProp<TextStyle> {
  const { fontScale } = useWindowDimensions();
  return [
    styles.value,
    label ? { paddingTop: LABEL.top + LABEL.lineHeight * fontScale, paddingBottom: LABEL.top } : null,
  ];
}

const styles = StyleSheet.create({
  input: { flex: 1 },
  value: {
    paddingHorizontal: 14,
    paddingVertical: 0,
    color: isTovrin() ? COLORS.BLACK : COLORS.RAISIN_BLACK,
    ...typedText,
  },
});
