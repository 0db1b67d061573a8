/*
 * Collects a mobile number, saves it together with the consent to text messages and then opens a
 * confirmation. The field starts with the number from the user profile, and the form checks it
 * before `subscribe` sends anything. While the request runs, the button is blocked. A failure
 * shows an error above the button and keeps the customer on the page, so that the same number can
 * be sent again.
 */
import type { StackScreenProps } from '@react-navigation/stack';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { MODALS } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { QAVInputWithIcons } from '@/core/components/inputs/QAVInputWithIcons';
import { LinkText } from '@/core/components/text/LinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { FormError } from '@/core/shared/FormError';
import { useFormFields } from '@/core/shared/useFormFields';
import { CountryTrans, mergedTranslator, useCountryTranslation } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { updateUserPhone } from '@/store/authentication/AuthenticationSlice';
import { formatPhone, validatePhoneNumber } from '@/utilities/fieldRules';

import { GenericModalScreen } from './GenericModalScreen';

const TEXTS = 'profile.loyalty.waysToEarnPoints.smsOptIn';

/** Asks for a mobile number and the consent to text messages, which earns points. */
export function SmsOptInScreen({ navigation }: StackScreenProps<RouteParams, 'SmsOptInScreen'>) {
  const { t } = useCountryTranslation();
  const dispatch = useAppDispatch();
  // Undefined as long as the profile has no personal info or no phone. The form then starts with
  // an empty field.
  const knownPhone = useAppSelector(({ userProfile }) => userProfile.personalInfo?.phone);
  // The validator distinguishes three cases: an empty field asks for a number, a valid number
  // gives undefined, which means no error, and anything else gives the format message. For
  // example, '514555014' has a digit too few and is refused, while '5145550142' passes.
  const form = useFormFields(
    () => ({ phone: formatPhone(knownPhone ?? '') }),
    ({ phone }) => ({
      phone: !phone ? t('phone.requiredText') : validatePhoneNumber(phone) ? undefined : t('phone.format'),
    }),
  );
  const [isSending, setSending] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  // The button shows this text in capitals, but screen readers get it as written, since some of
  // them spell out words in capitals letter by letter.
  const caption = t(`${TEXTS}.cta`);

  // Gets values that have passed the validator. There is no checkbox for the consent: pressing the
  // button gives it, hence the fixed `consentPayload: true`.
  const subscribe = async ({ phone }: { phone: string }) => {
    setSending(true);
    // Hides the error of an earlier attempt while the new one is running.
    setFailed(false);
    // Dispatching a thunk resolves even if the request fails, so a try/catch would notice nothing
    // here. The outcome has to be read from the returned action.
    const answer = await dispatch(updateUserPhone({ profilePayload: phone, consentPayload: true }));
    setSending(false);
    // The customer may have left the page while the request was running. The focus check keeps the
    // confirmation from opening on top of another screen.
    if (updateUserPhone.rejected.match(answer)) setFailed(true);
    else if (navigation.isFocused()) navigation.navigate(MODALS.SMS_OPT_IN_SUCCESS);
  };

  const email = t(`${TEXTS}.customerServiceEmail`);
  // The key is needed because the links are passed to `CountryTrans` as elements of an array.
  const link = (name: 'terms' | 'privacy') => (
    <LinkText key={name} text={t(`${TEXTS}.${name}Text`)} url={t(`${TEXTS}.${name}Link`)} style={styles.finePrint} />
  );

  // The button is disabled for an empty field but not for a malformed number. Pressing it then
  // lets `form.submit` refuse the number, and `subscribe` isn't called.
  return (
    <GenericModalScreen
      icon="message"
      title={t(`${TEXTS}.title`)}
      text={t(`${TEXTS}.mainText`)}
      mainTextStyle={styles.mainText}
      finePrintStyle={styles.finePrint}
      finePrint={
        <CountryTrans
          text={`${TEXTS}.finePrint`}
          components={[
            link('terms'),
            link('privacy'),
            <LinkText key="email" text={email} url={`mailto:${email}`} style={styles.finePrint} />,
          ]}
        />
      }
    >
      <Text style={styles.note}>{t(`${TEXTS}.additionalFinePrint`)}</Text>
      <View style={styles.form}>
        <QAVInputWithIcons
          {...form.input('phone')}
          placeholder={t(`${TEXTS}.phoneNumberPlaceholder`)}
          testID="loyalty-sms-phone"
        />
        <FormError text={hasFailed ? mergedTranslator.t('global.error.errorMessage') : ''} />
        <Button
          variant="main"
          caption={caption.toUpperCase()}
          accessibilityLabel={caption}
          onPress={() => form.submit((values) => void subscribe(values))}
          disabled={!form.values.phone || isSending}
          isBusy={isSending}
          buttonStyles={styles.button}
          testID="loyalty-sms-subscribe"
        />
      </View>
    </GenericModalScreen>
  );
}

const styles = StyleSheet.create({
  note: { ...textStyles.small, color: COLORS.BRAND_PRIMARY_BLACK, textAlign: 'center' },
  form: { alignSelf: 'stretch' },
  button: { width: '100%' },
  mainText: textStyles.leadStrong,
  // Darker than other fine print, because the customer agrees to this text.
  finePrint: { color: COLORS.BRAND_PRIMARY_BLACK },
});
