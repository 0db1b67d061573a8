import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles, typedText } from '@/core/components/text/textStyles';

import { FieldMessage } from './FieldMessage';
import { shownError } from './formInput';
import { FormTextInput, type TextFieldProps } from './FormTextInput';

interface QAVTextInputProps extends TextFieldProps {
  /** In small capitals above the value. */
  label: string;
  outerContainerStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  labelInputStyle?: StyleProp<TextStyle>;
  textInputStyle?: StyleProp<TextStyle>;
}

const LONGEST_TEXT = 250;
const LINE_HEIGHT = 22;

/** The text field of the longer forms: its label stands inside the box. */
export function QAVTextInput({
  label,
  outerContainerStyle,
  containerStyle,
  labelInputStyle,
  textInputStyle,
  ...field
}: QAVTextInputProps) {
  const { numberOfLines, disabled, touched } = field;
  const message = shownError(field);

  return (
    <View style={[styles.outerContainer, outerContainerStyle]}>
      <View
        style={[
          styles.box,
          containerStyle,
          touched && styles.touched,
          disabled && styles.disabled,
          message ? styles.boxWithError : null,
        ]}
      >
        <Text style={[styles.label, labelInputStyle]} numberOfLines={1}>
          {label.toUpperCase()}
        </Text>
        <FormTextInput
          accessibilityLabel={label}
          {...(numberOfLines && { maxLength: LONGEST_TEXT })}
          {...field}
          style={[
            styles.input,
            numberOfLines ? { minHeight: LINE_HEIGHT * numberOfLines, textAlignVertical: 'top' } : null,
            disabled && styles.disabledText,
            textInputStyle,
          ]}
        />
      </View>
      <FieldMessage text={message} />
    </View>
  );
}

const styles = StyleSheet.create({
  outerContainer: { width: '100%', marginBottom: 14 },
  box: {
    minHeight: 56,
    paddingHorizontal: 14,
    paddingTop: 9,
    paddingBottom: 7,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: COLORS.ALTO_GRAY,
    backgroundColor: COLORS.WHITE,
  },
  touched: { borderColor: COLORS.PALLADIUM },
  disabled: { backgroundColor: COLORS.ALTO_GRAY },
  boxWithError: {
    borderWidth: 0.5,
    borderColor: COLORS.FORM_ERR,
    backgroundColor: COLORS.FORM_ERR_BCKGRD,
  },
  label: {
    color: COLORS.GRAY,
    ...textStyles.tinyStrong,
  },
  input: {
    flexGrow: 1,
    paddingVertical: 2,
    paddingHorizontal: 0,
    color: COLORS.BLACK,
    ...typedText,
  },
  disabledText: { color: COLORS.GRAY },
});
