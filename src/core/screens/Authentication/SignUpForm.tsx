import { StyleSheet, View } from 'react-native';

import { TEST_IDS } from '@/constants/testIds';
import { FormError } from '@/core/shared/FormError';
import { useFormFields } from '@/core/shared/useFormFields';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';

import { ElectronicMessageCheckBox, TermsAndConditionsCheckBox } from './consents';
import { CredentialInputs } from './CredentialInputs';
import { type SignInValues, signUpErrors, type SignUpValues } from './formRules';
import { SubmitButton } from './SubmitButton';

interface NewAccount extends SignInValues {
  termsAndConditions: boolean;
  emailSubscribe: boolean;
}

const emptyForm = (): SignUpValues => ({
  email: '',
  password: '',
  termsAndConditions: false,
  smsSubscription: false,
});

export function SignUpForm({ handleSubmit }: { handleSubmit: (account: NewAccount) => void }) {
  const error = useAppSelector(({ auth }) => auth.error);
  const form = useFormFields(emptyForm, signUpErrors);
  const submit = () =>
    form.submit(({ smsSubscription, ...account }) => handleSubmit({ ...account, emailSubscribe: smsSubscription }));

  return (
    <>
      <CredentialInputs
        form={form}
        isNewPassword
        onSubmit={submit}
        emailTestID={TEST_IDS.AUTH_SIGNUP_FORM.INPUT_EMAIL}
        passwordTestID={TEST_IDS.AUTH_SIGNUP_FORM.INPUT_PASSWORD}
      />
      <FormError text={error} />
      <View style={styles.consents}>
        <TermsAndConditionsCheckBox
          {...form.input('termsAndConditions')}
          testID={TEST_IDS.AUTH_SIGNUP_FORM.CHECKBOX_TAC}
        />
        <ElectronicMessageCheckBox {...form.input('smsSubscription')} testID={TEST_IDS.AUTH_SIGNUP_FORM.CHECKBOX_MSG} />
      </View>
      <SubmitButton label={mergedTranslator.t('authentication.signUp.actionText')} onPress={submit} />
    </>
  );
}

const styles = StyleSheet.create({ consents: { gap: 14, marginTop: 18, marginBottom: 8 } });
