import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

import { NAV } from '@/constants/navigation';
import { TEST_IDS } from '@/constants/testIds';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { FormError } from '@/core/shared/FormError';
import { useFormFields } from '@/core/shared/useFormFields';
import { mergedTranslator } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import { useAppDispatch } from '@/store';
import { clearAuthError } from '@/store/authentication/AuthenticationSlice';

import { CredentialInputs } from './CredentialInputs';
import { signInErrors, type SignInValues } from './formRules';
import { SubmitButton } from './SubmitButton';

interface SignInFormProps {
  handleSubmit: (values: SignInValues) => void;
  error: string | null;
}

const emptyForm = (): SignInValues => ({ email: '', password: '' });

const openForgotPassword = () =>
  NavigationService.navigate(NAV.STACKS.LOGIN_STACK, { screen: NAV.KEYS.FORGOT_PASSWORD });

export function SignInForm({ handleSubmit, error }: SignInFormProps) {
  const dispatch = useAppDispatch();
  const form = useFormFields(emptyForm, signInErrors);
  const submit = () => form.submit(handleSubmit);
  // Without a password, the error comes from another way to sign in.
  const focusPassword = useEffectEvent(() => form.values.password && form.leadTo('password'));
  useEffect(() => {
    if (error) focusPassword();
  }, [error]);

  return (
    <>
      <CredentialInputs
        form={form}
        onBlur={() => {
          if (error) dispatch(clearAuthError());
        }}
        onSubmit={submit}
        emailTestID={TEST_IDS.AUTH_SIGNIN_FORM.INPUT_EMAIL}
        passwordTestID={TEST_IDS.AUTH_SIGNIN_FORM.INPUT_PASSWORD}
      />
      <FormError text={error} />
      <PressableLinkText
        text={mergedTranslator.t('landing.signin.forgotPassword')}
        onPress={openForgotPassword}
        pressableContainerStyle={styles.forgotPassword}
        testID={TEST_IDS.AUTH_SIGNIN_FORM.FORGOT_PASSWORD_LINK}
      />
      <SubmitButton label={mergedTranslator.t('authentication.primaryButton.label')} onPress={submit} />
    </>
  );
}

const styles = StyleSheet.create({
  forgotPassword: { alignSelf: 'flex-end', marginTop: 12, marginBottom: 6 },
});
