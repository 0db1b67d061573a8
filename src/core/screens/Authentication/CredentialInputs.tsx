import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { AutoCapitalizeTypes, InputsName, KEYBOARD_TYPES } from '@/core/components/inputs/inputTypes';
import { QAVInputWithIcons, type QAVInputWithIconsProps } from '@/core/components/inputs/QAVInputWithIcons';
import { mergedTranslator } from '@/localisation';

import { EyeIcon } from './EyeIcon';

type InputState = Pick<
  QAVInputWithIconsProps,
  'fieldName' | 'value' | 'error' | 'touched' | 'onChangeText' | 'onBlur' | 'setFieldTouched'
>;

interface CredentialInputsProps {
  input: (name: typeof InputsName.EMAIL | typeof InputsName.PASSWORD) => InputState;
  isNewPassword?: boolean;
  onSubmit: () => void;
  emailTestID: string;
  passwordTestID: string;
}

const plainTyping = { autoCapitalize: AutoCapitalizeTypes.NONE, autoCorrect: false, spellCheck: false } as const;

/** E-mail address and password. The return key leads from one to the other and then sends the form. */
export function CredentialInputs({
  input,
  isNewPassword = false,
  onSubmit,
  emailTestID,
  passwordTestID,
}: CredentialInputsProps) {
  const passwordRef = useRef<TextInput>(null);
  const [isPasswordShown, setIsPasswordShown] = useState(false);

  return (
    <View style={styles.inputs}>
      <QAVInputWithIcons
        {...input(InputsName.EMAIL)}
        {...plainTyping}
        placeholder={mergedTranslator.t('authentication.emailInput.placeholder')}
        keyboardType={KEYBOARD_TYPES.EMAIL_ADDRESS}
        autoComplete="email"
        onSubmitEditing={() => passwordRef.current?.focus()}
        testID={emailTestID}
      />
      <QAVInputWithIcons
        {...input(InputsName.PASSWORD)}
        {...plainTyping}
        inputRef={passwordRef}
        placeholder={mergedTranslator.t('authentication.passwordInput.placeholder')}
        keyboardType={KEYBOARD_TYPES.DEFAULT}
        secureTextEntry={!isPasswordShown}
        autoComplete={isNewPassword ? 'new-password' : 'current-password'}
        returnKeyType="go"
        onSubmitEditing={onSubmit}
        iconRight={{
          component: <EyeIcon isOpen={isPasswordShown} />,
          onPress: () => setIsPasswordShown(!isPasswordShown),
          accessibilityLabel: mergedTranslator.t(
            isPasswordShown ? 'authentication.passwordInput.hide' : 'authentication.passwordInput.show',
          ),
          testID: 'button-show-password',
        }}
        testID={passwordTestID}
      />
    </View>
  );
}

const styles = StyleSheet.create({ inputs: { gap: 12 } });
