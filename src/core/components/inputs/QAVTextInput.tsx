import type { Ref, RefObject } from 'react';
import {
  type KeyboardTypeOptions,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalMedium } from '@/constants/device';
import { formConstants } from '@/constants/forms';
import { noFocusRing } from '@/core/components/inputs/browserKeys';
import { maskName, maskPhone, textWhenLeft } from '@/core/components/inputs/inputMasks';
import { responsiveFontSize } from '@/core/components/text/responsiveFontSize';
import { baseTranslator } from '@/localisation';

interface QAVTextInputProps {
  /** The inner text input. */
  ref?: Ref<TextInput>;
  name: string;
  /** Also chooses the mask: the labels of the phone and the name fields have one each. */
  label: string;
  value?: string;
  error?: string | null;
  touched?: boolean;
  disabled?: boolean;
  keyboardType?: KeyboardTypeOptions;
  autoCorrect?: boolean;
  /** Makes it a field of several lines. */
  numberOfLines?: number;
  maxLength?: number;
  onChangeText?: (text: string) => void;
  onBlur?: (name: string) => void;
  setFieldTouched: (name: string, isTouched: boolean, shouldValidate: boolean) => void;
  /** The field that the return key leads to. */
  nextRef?: RefObject<{ focus: () => void } | null>;
  accessibilityLabel?: string;
  testID?: string;
  outerContainerStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  labelInputStyle?: StyleProp<TextStyle>;
  textInputStyle?: StyleProp<TextStyle>;
}

const isNameLabel = (label: string): boolean =>
  label === baseTranslator.t('forms.firstName.label') || label === baseTranslator.t('forms.lastName.label');

function maskByLabel(label: string, text: string): string {
  if (label === baseTranslator.t('forms.phone.label')) return maskPhone(text);
  return isNameLabel(label) ? maskName(text) : text;
}

export function QAVTextInput({
  ref,
  name,
  label,
  value,
  error,
  touched,
  disabled = false,
  keyboardType,
  autoCorrect,
  numberOfLines,
  maxLength,
  onChangeText,
  onBlur,
  setFieldTouched,
  nextRef,
  accessibilityLabel,
  testID,
  outerContainerStyle,
  containerStyle,
  labelInputStyle,
  textInputStyle,
}: QAVTextInputProps) {
  const isPhone = name === 'phone';
  const isMultiline = Boolean(numberOfLines);
  const hasShownError = Boolean(error && touched);
  const usualLength = isMultiline ? formConstants.LONG_TEXT_MAX_CHARACTERS : formConstants.MAX_CHARACTERS;

  const dropTrailingBlanks = (): void => {
    const text = isNameLabel(label) ? textWhenLeft(value ?? '') : (value ?? '');
    if (text !== (value ?? '')) onChangeText?.(text);
  };

  return (
    <View style={[styles.outerContainer, outerContainerStyle]}>
      <View
        style={[
          styles.box,
          containerStyle,
          touched && styles.touched,
          disabled && styles.disabled,
          hasShownError && styles.boxWithError,
        ]}
      >
        <Text style={[styles.label, labelInputStyle]} numberOfLines={1}>
          {label.toUpperCase()}
        </Text>
        <TextInput
          ref={ref}
          style={[
            styles.input,
            isMultiline && { minHeight: 22 * (numberOfLines ?? 1), textAlignVertical: 'top' },
            disabled && styles.disabledText,
            textInputStyle,
          ]}
          value={value}
          editable={!disabled}
          keyboardType={isPhone ? 'numeric' : keyboardType}
          autoCorrect={autoCorrect}
          multiline={isMultiline}
          numberOfLines={numberOfLines}
          maxLength={isPhone ? 13 : maxLength || usualLength}
          returnKeyType="next"
          blurOnSubmit={false}
          onChangeText={(text) => onChangeText?.(maskByLabel(label, text))}
          onSubmitEditing={() => {
            dropTrailingBlanks();
            nextRef?.current?.focus();
          }}
          onFocus={() => setFieldTouched(name, false, true)}
          onBlur={() => {
            dropTrailingBlanks();
            onBlur?.(name);
            setFieldTouched(name, true, true);
          }}
          accessibilityLabel={accessibilityLabel ?? label}
          testID={testID}
        />
      </View>
      {hasShownError && (
        <Text style={styles.error} role="alert">
          {error}
        </Text>
      )}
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
    fontFamily: fontFamilyGlobalMedium,
    fontSize: responsiveFontSize(10),
    letterSpacing: 0.4,
  },
  input: {
    flexGrow: 1,
    paddingVertical: 2,
    paddingHorizontal: 0,
    color: COLORS.BLACK,
    fontFamily: fontFamilyGlobalMedium,
    fontSize: responsiveFontSize(13),
    ...noFocusRing,
  },
  disabledText: { color: COLORS.GRAY },
  error: {
    marginTop: 5,
    color: COLORS.RED,
    fontFamily: fontFamilyGlobalMedium,
    fontSize: responsiveFontSize(10),
  },
});
