import type { Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';

import { COLORS } from '@/constants/colors';

import { noFocusRing } from './browserKeys';
import type { FormInputProps } from './formInput';
import { textKind, type TextKindName } from './textKinds';

type TypingProps = Pick<
  TextInputProps,
  | 'placeholder'
  | 'keyboardType'
  | 'autoCapitalize'
  | 'autoComplete'
  | 'autoCorrect'
  | 'autoFocus'
  | 'secureTextEntry'
  | 'maxLength'
  | 'returnKeyType'
  | 'accessibilityLabel'
  | 'testID'
>;

/** What every text field of a form takes, however it is drawn. */
export interface TextFieldProps extends FormInputProps<string, undefined>, TypingProps {
  ref?: Ref<TextInput>;
  /** How the text is typed, where the field's name doesn't tell. */
  kind?: TextKindName;
  /** Gives the text its form while it is typed; that of the kind unless given. */
  format?: (text: string) => string;
  disabled?: boolean;
  /** Makes it a field of several lines. */
  numberOfLines?: number;
}

interface FormTextInputProps extends TextFieldProps {
  style?: TextInputProps['style'];
}

/** The text input inside the fields of the kit: they only draw what stands around it. */
export function FormTextInput({
  name,
  value = '',
  error,
  touched,
  onChange,
  onFocus,
  onBlur,
  onSubmitEditing,
  kind,
  format,
  disabled = false,
  numberOfLines,
  style,
  ...typing
}: FormTextInputProps) {
  const { format: formatOfKind, ...typingOfKind } = textKind(kind ?? name);

  const dropTrailingBlanks = (): void => {
    const text = value.trimEnd();
    if (text !== value) onChange(text);
  };

  return (
    <TextInput
      placeholderTextColor={COLORS.BOULDER}
      returnKeyType={numberOfLines ? 'default' : 'next'}
      {...typingOfKind}
      {...typing}
      style={[noFocusRing, style]}
      value={value}
      readOnly={disabled}
      multiline={Boolean(numberOfLines)}
      numberOfLines={numberOfLines}
      blurOnSubmit={false}
      onChangeText={(text) => onChange((format ?? formatOfKind)(text))}
      onFocus={onFocus}
      onBlur={() => {
        dropTrailingBlanks();
        onBlur?.();
      }}
      onSubmitEditing={() => {
        dropTrailingBlanks();
        onSubmitEditing?.();
      }}
      aria-invalid={Boolean(error && touched)}
    />
  );
}
