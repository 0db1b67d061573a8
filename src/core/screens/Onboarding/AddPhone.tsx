/*
 * Lets a new customer add a mobile number and agree to text messages before entering the shop. The
 * number and the consent form one set of values, which `save` sends in a single update. Saving
 * successfully, skipping and closing all end in `moveOn`, so each way out raises the e-mail popup
 * and opens the main tabs. A failed update keeps the customer on this step with an error.
 */
import type { StackScreenProps } from '@react-navigation/stack';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FeatureFlags } from '@/config/featureFlags';
import { NAV } from '@/constants/navigation';
import { QAVInputWithIcons } from '@/core/components/inputs/QAVInputWithIcons';
import { FeatureFlag } from '@/core/shared/FeatureFlag';
import { SmsSubscriptionCheckbox } from '@/core/shared/SmsSubscriptionCheckbox';
import { type FieldErrors, useFormFields } from '@/core/shared/useFormFields';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { logged, succeeds } from '@/services/logged';
import { useAppDispatch, useAppSelector } from '@/store';
import { updateUserPhone } from '@/store/authentication/AuthenticationSlice';
import { raiseConfirmEmailPopup } from '@/store/authentication/raiseConfirmEmailPopup';
import { validatePhoneNumber } from '@/utilities/fieldRules';

import { OnboardingStep } from './OnboardingStep';

interface PhoneValues {
  phone: string;
  smsSubscription: boolean;
}

/**
 * Distinguishes an empty field from a malformed number, so that each gets its own message. An
 * undefined `phone` in the result means that there is no error.
 */
function phoneErrors({ phone }: PhoneValues): FieldErrors<PhoneValues> {
  if (!phone) return { phone: mergedTranslator.t('phone.requiredText') };
  return { phone: validatePhoneNumber(phone) ? undefined : mergedTranslator.t('phone.format') };
}

/** The last step after a registration. Asks for a mobile number and the consent to text messages. */
export function AddPhone({ navigation }: StackScreenProps<RouteParams, 'AddPhone'>) {
  const dispatch = useAppDispatch();
  const personalInfo = useAppSelector(({ userProfile }) => userProfile.personalInfo);
  // Keeps the number from the first render. A successful save may change the profile in the store,
  // but comparisons must still refer to what the customer started with.
  const [storedPhone] = useState(personalInfo?.phone ?? '');
  const form = useFormFields<PhoneValues>(
    () => ({ phone: storedPhone, smsSubscription: personalInfo?.smsSubscription ?? false }),
    phoneErrors,
  );
  const [error, setError] = useState('');

  // The popup is requested before the navigation, so the request is already in the store when the
  // main tabs open.
  const moveOn = () => {
    dispatch(raiseConfirmEmailPopup());
    navigation.navigate(NAV.STACKS.MAIN_TAB_STACK);
  };

  const save = async ({ phone, smsSubscription }: PhoneValues) => {
    // Without a new number or a consent, there is nothing to send. A ticked box alone is enough:
    // the known number is then sent again, together with the consent.
    if (phone === storedPhone && !smsSubscription) return;
    // `unwrap` turns a rejected thunk into an exception. Without it, the dispatch would resolve in
    // any case and a failed update would count as saved.
    const isSaved = await succeeds(
      logged('ADD PHONE SCREEN', 'Error onSubmit adding phone to Attentive or updating profile', () =>
        dispatch(updateUserPhone({ profilePayload: phone, consentPayload: smsSubscription })).unwrap(),
      ),
    );
    if (isSaved) moveOn();
    else setError(mergedTranslator.t('global.error.errorMessage'));
  };

  // The condition for `isPale` doesn't look at the consent box. It must not decide whether saving
  // is possible, because an unchanged number with a ticked box is worth saving. If the feature
  // flag hides the box, `smsSubscription` keeps the value from the profile.
  return (
    <OnboardingStep
      title={mergedTranslator.t('onboarding.phoneForm.title')}
      description={mergedTranslator.t('onboarding.phoneForm.description')}
      continueText={mergedTranslator.t('onboarding.phoneForm.continue')}
      onContinue={() => form.submit((values) => void save(values))}
      isPale={form.values.phone === storedPhone || !form.isValid}
      continueTestID="button-save-phone"
      error={error}
      skipText={mergedTranslator.t('onboarding.phoneForm.skip')}
      onSkip={moveOn}
      skipTestID="skip-phone"
      onClose={moveOn}
    >
      <View style={styles.fields}>
        <QAVInputWithIcons
          {...form.input('phone')}
          placeholder={mergedTranslator.t('onboarding.phoneForm.placeholder')}
          accessibilityLabel={mergedTranslator.t('textsOptIn.Phone')}
          testID="input-phone-onboarding"
        />
        <FeatureFlag
          flag={FeatureFlags.SmsSubscriptionSignUp}
          on={<SmsSubscriptionCheckbox {...form.input('smsSubscription')} testID="checkbox-sms-onboarding" />}
        />
      </View>
    </OnboardingStep>
  );
}

const styles = StyleSheet.create({ fields: { gap: 18 } });
