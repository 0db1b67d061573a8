import { type StyleProp, StyleSheet, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobal } from '@/constants/device';
import { QAV_DIMENSIONS } from '@/constants/dimensions';
import { noFocusRing } from '@/core/components/inputs/browserKeys';

export type TextField2Props = Pick<
  TextInputProps,
  | 'value'
  | 'placeholder'
  | 'onChangeText'
  | 'secureTextEntry'
  | 'autoFocus'
  | 'autoCorrect'
  | 'autoCapitalize'
  | 'editable'
  | 'keyboardType'
  | 'accessibilityLabel'
  | 'testID'
> & {
  onFocus?: () => void;
  onBlur?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** A bare text input that fills its area. */
export function TextField2({ style, onFocus, onBlur, placeholder, accessibilityLabel, ...input }: TextField2Props) {
  return (
    <View style={[styles.area, style]}>
      <TextInput
        style={styles.input}
        placeholder={placeholder}
        placeholderTextColor={COLORS.BOULDER}
        accessibilityLabel={accessibilityLabel ?? placeholder}
        onFocus={() => onFocus?.()}
        onBlur={() => onBlur?.()}
        {...input}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  input: {
    flex: 1,
    padding: 0,
    color: COLORS.BLACK,
    fontFamily: fontFamilyGlobal,
    fontSize: QAV_DIMENSIONS.fontsize_14,
    ...noFocusRing,
  },
});
