import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { typedText } from '@/core/components/text/textStyles';

import { FormTextInput, type TextFieldProps } from './FormTextInput';

export interface TextField2Props extends TextFieldProps {
  /** Id of the view with the error message. */
  messageId?: string;
  style?: StyleProp<ViewStyle>;
}

/** A bare text input that fills its area. */
export function TextField2({ style, ...field }: TextField2Props) {
  return (
    <View style={[styles.area, style]}>
      <FormTextInput accessibilityLabel={field.placeholder} {...field} style={styles.input} />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  input: {
    flex: 1,
    padding: 0,
    color: COLORS.BLACK,
    ...typedText,
  },
});
