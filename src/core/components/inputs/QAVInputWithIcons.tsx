import { memo, type ReactNode, type Ref } from 'react';
import {
  type ImageSourcePropType,
  type KeyboardTypeOptions,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalMedium } from '@/constants/device';
import { AlertIcon } from '@/core/components/feedback/AlertIcon';
import { noFocusRing } from '@/core/components/inputs/browserKeys';
import { textWhenLeft, textWhileTyping } from '@/core/components/inputs/inputMasks';
import { AppImage } from '@/core/components/pictures/AppImage';

interface InputIcon {
  source?: ImageSourcePropType;
  component?: ReactNode;
  onPress?: () => void;
  accessibilityLabel?: string;
  testID?: string;
}

export interface QAVInputWithIconsProps {
  fieldName: string;
  value?: string;
  label?: string;
  placeholder?: string;
  error?: string | null;
  touched?: boolean;
  disabled?: boolean;
  editable?: boolean;
  keyboardType?: KeyboardTypeOptions;
  autoCapitalize?: TextInputProps['autoCapitalize'];
  autoCorrect?: boolean;
  spellCheck?: boolean;
  secureTextEntry?: boolean;
  maxLength?: number;
  /** What the device may fill in by itself. */
  autoComplete?: TextInputProps['autoComplete'];
  returnKeyType?: TextInputProps['returnKeyType'];
  onSubmitEditing?: () => void;
  inputRef?: Ref<TextInput>;
  iconLeft?: InputIcon;
  iconRight?: InputIcon;
  onChangeText: (text: string) => void;
  onBlur: (fieldName: string) => void;
  setFieldTouched: (fieldName: string, isTouched: boolean, shouldValidate: boolean) => void;
  accessible?: boolean;
  accessibilityLabel?: string;
  testID?: string;
  containerStyle?: StyleProp<ViewStyle>;
  inputContainerStyle?: StyleProp<ViewStyle>;
  labelInputStyle?: StyleProp<TextStyle>;
  textInputStyle?: StyleProp<TextStyle>;
  leftIconContainerStyle?: StyleProp<ViewStyle>;
  rightIconContainerStyle?: StyleProp<ViewStyle>;
}

function IconArea({ icon, style }: { icon: InputIcon; style: StyleProp<ViewStyle> }) {
  const content = (
    <>
      {icon.source != null && <AppImage source={icon.source} style={styles.picture} contentFit="scale-down" />}
      {icon.component}
    </>
  );
  if (!icon.onPress) return <View style={style}>{content}</View>;
  return (
    <Pressable
      style={style}
      onPress={icon.onPress}
      role="button"
      accessibilityLabel={icon.accessibilityLabel}
      testID={icon.testID}
    >
      {content}
    </Pressable>
  );
}

export const QAVInputWithIcons = memo(function QAVInputWithIcons({
  fieldName,
  value,
  label,
  placeholder,
  error,
  touched,
  disabled = false,
  editable = true,
  keyboardType,
  autoCapitalize,
  autoCorrect,
  spellCheck,
  secureTextEntry,
  maxLength,
  autoComplete,
  returnKeyType = 'next',
  onSubmitEditing,
  inputRef,
  iconLeft,
  iconRight,
  onChangeText,
  onBlur,
  setFieldTouched,
  accessible,
  accessibilityLabel,
  testID,
  containerStyle,
  inputContainerStyle,
  labelInputStyle,
  textInputStyle,
  leftIconContainerStyle,
  rightIconContainerStyle,
}: QAVInputWithIconsProps) {
  const hasShownError = Boolean(error && touched);

  const dropTrailingBlanks = (): void => {
    const text = textWhenLeft(value ?? '');
    if (text !== (value ?? '')) onChangeText(text);
  };

  return (
    <View style={[styles.container, containerStyle]}>
      <View
        style={[
          styles.row,
          label ? styles.rowWithLabel : null,
          inputContainerStyle,
          disabled && styles.disabled,
          hasShownError && styles.rowWithError,
        ]}
      >
        {iconLeft && <IconArea icon={iconLeft} style={[styles.leftIcon, leftIconContainerStyle]} />}
        <View style={styles.textArea}>
          {label ? (
            <Text style={[styles.label, labelInputStyle]} numberOfLines={1}>
              {label.toUpperCase()}
            </Text>
          ) : null}
          <TextInput
            ref={inputRef}
            style={[
              styles.input,
              { color: isTovrin() ? COLORS.BLACK : COLORS.RAISIN_BLACK },
              label ? styles.inputBelowLabel : null,
              textInputStyle,
            ]}
            value={value}
            placeholder={placeholder}
            placeholderTextColor={COLORS.BOULDER}
            editable={editable && !disabled}
            focusable={editable}
            autoComplete={autoComplete}
            keyboardType={keyboardType}
            autoCapitalize={autoCapitalize}
            autoCorrect={autoCorrect}
            spellCheck={spellCheck}
            secureTextEntry={secureTextEntry}
            maxLength={maxLength}
            returnKeyType={returnKeyType}
            blurOnSubmit={false}
            onChangeText={(text) => onChangeText(textWhileTyping(fieldName, text))}
            onSubmitEditing={() => {
              dropTrailingBlanks();
              onSubmitEditing?.();
            }}
            onFocus={() => setFieldTouched(fieldName, false, true)}
            onBlur={() => {
              dropTrailingBlanks();
              onBlur(fieldName);
              setFieldTouched(fieldName, true, true);
            }}
            accessible={accessible}
            accessibilityLabel={accessibilityLabel ?? label ?? placeholder}
            testID={testID}
          />
        </View>
        {iconRight && <IconArea icon={iconRight} style={[styles.rightIcon, rightIconContainerStyle]} />}
      </View>
      {hasShownError && (
        <View style={styles.errorRow} role="alert">
          <AlertIcon />
          <Text style={styles.error}>{error}</Text>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { width: '100%' },
  row: {
    flexDirection: 'row',
    minHeight: 45,
    borderWidth: 1,
    borderColor: COLORS.ALTO_GRAY,
    backgroundColor: COLORS.WHITE,
  },
  rowWithLabel: { minHeight: 50 },
  rowWithError: { borderColor: COLORS.FORM_ERR },
  disabled: { backgroundColor: COLORS.ALTO_GRAY },
  leftIcon: {
    width: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderRightColor: COLORS.ALTO_GRAY,
  },
  rightIcon: { width: 50, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 20, height: 20 },
  textArea: { flex: 1, justifyContent: 'center' },
  label: {
    position: 'absolute',
    top: 5,
    left: 14,
    right: 14,
    color: COLORS.GRAY,
    fontFamily: fontFamilyGlobalMedium,
    fontSize: 9,
    letterSpacing: 0.4,
  },
  input: {
    flex: 1,
    paddingHorizontal: 14,
    paddingVertical: 0,
    fontFamily: fontFamilyGlobalMedium,
    fontSize: 13,
    ...noFocusRing,
  },
  // Moves the value down by half of it.
  inputBelowLabel: { paddingTop: 12 },
  errorRow: { flexDirection: 'row', alignItems: 'center', paddingTop: 6 },
  error: {
    flex: 1,
    color: COLORS.RED,
    fontFamily: 'Azo Sans',
    fontSize: 10,
    lineHeight: 14,
    marginBottom: 6,
  },
});
