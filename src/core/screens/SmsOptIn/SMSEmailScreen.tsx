import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Locations, subscribeUsersToAttentive } from '@/analytics/smsMarketing';
import { isKestrine, isTovrin } from '@/config/brand';
import { FeatureFlags } from '@/config/featureFlags';
import { StorageKeys } from '@/config/storageKeys';
import { COLORS } from '@/constants/colors';
import { MODALS, STACKS } from '@/constants/navigation';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { QAVTextInput } from '@/core/components/inputs/QAVTextInput';
import { useKeyboardInset, useScrollToEditedField } from '@/core/components/inputs/useKeyboardInset';
import { AppImage } from '@/core/components/pictures/AppImage';
import { ONBOARDING_LOGO_ENGLISH, ONBOARDING_LOGO_FRENCH } from '@/core/components/pictures/brandPictures';
import { LinkText } from '@/core/components/text/LinkText';
import { FeatureFlag } from '@/core/shared/FeatureFlag';
import { QAVCheckbox } from '@/core/shared/QAVCheckbox';
import { SmsSubscriptionCheckbox } from '@/core/shared/SmsSubscriptionCheckbox';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';
import { setItem } from '@/platform/keyValueStore';
import { NavigationService } from '@/routing/NavigationService';
import type { RouteParams } from '@/routing/routeParams';
import { LogService } from '@/runtime/LogService';
import { IsEmailOptIn } from '@/services/authentication/emailConsents';
import { logged, succeeds } from '@/services/logged';
import { useAppDispatch, useAppSelector } from '@/store';
import { LoginThroughout } from '@/store/authentication/AuthenticationSlice';
import { setOptInComplete, setPersonalInfo } from '@/store/profile';
import { validatePhoneNumber } from '@/utilities/fieldRules';

/** Storage keys that mark this step as done, by sign-in method. */
const DONE_KEYS: Partial<Record<LoginThroughout, string>> = {
  [LoginThroughout.FACEBOOK]: StorageKeys.FB_SMSandEmailOptedInWasShowed,
  [LoginThroughout.APPLE]: StorageKeys.Apple_SMSandEmailOptedInWasShowed,
};

/** Asks for SMS and e-mail consent after a sign-in with Facebook. */
export function SMSEmailScreen({ route }: { route: { params: RouteParams['SMSEmailScreen'] } }) {
  const { top } = useSafeAreaInsets();
  const fields = useRef<ScrollView>(null);
  const scrolling = useScrollToEditedField(fields);
  const room = useKeyboardInset();
  const dispatch = useAppDispatch();
  const personalInfo = useAppSelector(({ userProfile }) => userProfile.personalInfo);
  const email = personalInfo?.email ?? '';
  const customerId = useAppSelector(({ userProfile }) => userProfile.customerID);
  const signedInThrough = useAppSelector(({ auth }) => auth.loginThroughout);

  const [wantsEmail, setWantsEmail] = useState(false);
  const [wantsMessages, setWantsMessages] = useState(false);
  const [phone, setPhone] = useState('');
  const [hasContinued, setHasContinued] = useState(false);
  const isPhoneMissing = wantsMessages && !validatePhoneNumber(phone);
  const hasPhoneError = hasContinued && isPhoneMissing;

  // Set this at once: otherwise the profile screen would reopen this screen when the customer goes back.
  useEffect(() => void dispatch(setOptInComplete(true)), [dispatch]);

  const subscribe = () =>
    subscribeUsersToAttentive({ email, phoneNumber: phone, subscribe: true, location: Locations.REGISTRATION });

  const saveConsents = () => {
    const consents = {
      c_email_tovrin_optedIn: isTovrin() && wantsEmail,
      c_email_kestrine_optedIn: isKestrine() && wantsEmail,
      c_email_loyalty_optedIn: wantsEmail,
      // Don't overwrite the stored phone number with an empty field.
      ...(phone && { phone_home: phone }),
    };
    return IsEmailOptIn(consents, customerId ?? '');
  };

  const goOn = async () => {
    const doneKey = DONE_KEYS[signedInThrough];
    if (doneKey) await setItem(doneKey, 'true');
    NavigationService.navigate(STACKS.LOGIN_STACK, {
      screen: MODALS.ONBOARDING_PERSONAL_INFO,
      params: { parentScreen: route.params?.parentScreen },
    });
  };

  const handleClickContinue = async () => {
    setHasContinued(true);
    if (isPhoneMissing) return;

    // Fire and forget: a failed request must not block the customer.
    if (wantsMessages) {
      // Tick the same box on the page after the next one. Saving that page with an empty box withdraws the consent.
      if (personalInfo) dispatch(setPersonalInfo({ ...personalInfo, smsSubscription: true }));
      subscribe().catch((error: unknown) =>
        LogService.error('AuthActions', 'SMS-Subscription - error subscribing user to Attentive', { error }),
      );
    }
    void succeeds(logged('SMSEmailScreen', 'The e-mail consents could not be saved', saveConsents));
    await succeeds(logged('SMSEmailScreen', 'handleClickContinue', goOn));
  };

  const consentToEmail = mergedTranslator.t('termsAndConditions.termsAndConditionsShort');

  return (
    <View style={[styles.screen, { paddingTop: top, paddingBottom: room }]}>
      <ScrollView
        ref={fields}
        {...scrolling}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
      >
        <AppImage
          source={isFrench() ? ONBOARDING_LOGO_FRENCH : ONBOARDING_LOGO_ENGLISH}
          style={styles.logo}
          contentFit="contain"
        />
        <View style={styles.group}>
          <QAVTextInput
            name="email"
            label={`${mergedTranslator.t('textsOptIn.Email')} *`}
            value={email}
            onChange={() => undefined}
            disabled
            testID="opt-in-email"
          />
          <QAVCheckbox
            name="emailConsent"
            value={wantsEmail}
            onChange={setWantsEmail}
            textSingle={
              <>
                {consentToEmail}
                <LinkText
                  text={mergedTranslator.t('termsAndConditions.privacy.text')}
                  url={mergedTranslator.t('termsAndConditions.privacy.url')}
                />
              </>
            }
            hasLinks
            accessibilityLabel={consentToEmail}
            testID="opt-in-email-consent"
          />
        </View>
        <View style={styles.group}>
          <QAVTextInput
            name="phone"
            label={mergedTranslator.t('textsOptIn.Phone')}
            value={phone}
            onChange={setPhone}
            error={hasPhoneError ? mergedTranslator.t('phone.format') : undefined}
            touched={hasPhoneError}
            testID="opt-in-phone"
          />
          <FeatureFlag
            flag={FeatureFlags.SmsSubscriptionCheckout}
            on={
              <SmsSubscriptionCheckbox
                name="smsSubscription"
                value={wantsMessages}
                onChange={setWantsMessages}
                testID="opt-in-sms-consent"
              />
            }
          />
        </View>
      </ScrollView>
      <BottomButton buttonText="CONTINUE" onPressExtra={handleClickContinue} testID="opt-in-continue" />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  content: { paddingHorizontal: 20, paddingBottom: 24 },
  logo: { width: 180, height: 110, marginVertical: 24, alignSelf: 'center' },
  group: { marginBottom: 28 },
});
