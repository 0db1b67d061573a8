import { useFocusEffect } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';
import { useCallback, useEffect, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { isiOS } from '@/constants/device';
import { KEYS, MODALS, STACKS } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { textKind } from '@/core/components/inputs/textKinds';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { textStyles } from '@/core/components/text/textStyles';
import { FormPage } from '@/core/shared/FormPage';
import { QAVCheckbox } from '@/core/shared/QAVCheckbox';
import { type FieldErrors, useFormFields } from '@/core/shared/useFormFields';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { mergedTranslator } from '@/localisation';
import { canScanCards } from '@/platform/CardCamera';
import type { ScannedCard } from '@/platform/cardCameraTypes';
import { askForCamera } from '@/platform/TagCamera';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { resetCreditCardForm, setCreditCardForm } from '@/store/profile';
import { type CardEntry, encryptCardEntry } from '@/store/profile/cardEntry';
import { formatCardNumber, isCreditCardValid, mod10Check } from '@/utilities/cardNumbers';

import { CardScanner } from './CardScanner';
import { ExpiryDate } from './ExpiryDate';
import { FormInput } from './FormInput';
import { months } from './months';

/** Minimum length of the formatted card number, including spaces. */
const SHORTEST_NUMBER = 13;

function thisMonth() {
  const now = new Date();
  return { month: months[now.getMonth()]!, year: String(now.getFullYear()) };
}

function errorsOf({ userName, cardNumber, month, year }: CardEntry): FieldErrors<CardEntry> {
  const now = thisMonth();
  const isNumber = isCreditCardValid(cardNumber) && cardNumber.length >= SHORTEST_NUMBER && mod10Check(cardNumber);
  return {
    userName: userName.trim() ? undefined : mergedTranslator.t('forms.fullName.requiredText'),
    cardNumber: !cardNumber
      ? mergedTranslator.t('forms.creditcard.requiredText')
      : isNumber
        ? undefined
        : mergedTranslator.t('forms.creditcard.invalidCreditCard'),
    month: year === now.year && month < now.month ? mergedTranslator.t('forms.monthYear.invalid') : undefined,
  };
}

/** The first of two pages for adding a card. The typed card number never leaves this page unencrypted. */
export function AddPaymentScreen({ navigation }: StackScreenProps<RouteParams, 'AddPaymentScreen'>) {
  const dispatch = useAppDispatch();
  const customer = useAppSelector(({ userProfile }) => userProfile.personalInfo);
  const form = useFormFields<CardEntry>(() => ({ userName: '', cardNumber: '', ...thisMonth() }), errorsOf);
  const { isBusy, run } = useOneAtATime();
  const [isScanning, setIsScanning] = useState(false);
  useRemoveBottomMenu()(navigation);

  // Remove the encrypted card from the store when the customer returns to this page or closes it.
  const forget = useCallback(() => void dispatch(resetCreditCardForm()), [dispatch]);
  useFocusEffect(forget);
  useEffect(() => forget, [forget]);

  const nameKind = textKind('nameOnCard');
  const accountName = nameKind
    .format([customer?.firstName, customer?.lastName].filter(Boolean).join(' '))
    .slice(0, nameKind.maxLength)
    .trim();

  const goOn = async (entry: CardEntry) => {
    const card = await dispatch(encryptCardEntry(entry));
    // The customer may have left the page during the encryption.
    if (!card || !navigation.isFocused()) return;
    dispatch(setCreditCardForm(card));
    navigation.navigate(KEYS.ADD_BILLING_ADDRESS);
  };

  const openScanner = async () => {
    const answer = await askForCamera();
    if (!navigation.isFocused()) return;
    if (answer === 'granted') setIsScanning(true);
    else if (isiOS()) navigation.navigate(STACKS.MODALS_STACK, { screen: MODALS.ACCESS_DENIED_MODAL });
  };
  const takeOver = ({ number, expiry, holder }: ScannedCard) => {
    setIsScanning(false);
    form.setValue('cardNumber', formatCardNumber(number));
    if (holder) form.setValue('userName', nameKind.format(holder));
    if (!expiry) return;
    form.setValue('month', expiry.month);
    form.setValue('year', expiry.year);
  };

  return (
    <FormPage
      title={mergedTranslator.t('profile.paymentInfo.addPaymentNormal')}
      buttonText={mergedTranslator.t('profile.actionButtons.next')}
      onPressExtra={() => form.submit((entry) => void run(() => goOn(entry)))}
      isLoading={isBusy}
      testID="add-card-next"
    >
      {canScanCards && (
        <>
          <Button
            variant="outline"
            caption={mergedTranslator.t('profile.paymentInfo.scanCard')}
            onPress={() => void openScanner()}
            buttonStyles={styles.scan}
            testID="add-card-scan"
          />
          <View style={styles.separator}>
            <View style={styles.line} />
            <Text style={styles.or}>{mergedTranslator.t('profile.paymentInfo.or')}</Text>
            <View style={styles.line} />
          </View>
          <CardScanner isVisible={isScanning} onRead={takeOver} onClose={() => setIsScanning(false)} />
        </>
      )}
      <View style={styles.accountName}>
        <QAVCheckbox
          name="useName"
          value={accountName !== '' && form.values.userName === accountName}
          onChange={(isChosen) => form.setValue('userName', isChosen ? accountName : '')}
          disabled={accountName === ''}
          textSingle={mergedTranslator.t('profile.paymentInfo.useName')}
          accessibilityLabel={mergedTranslator.t('profile.paymentInfo.useName')}
          testID="add-card-use-name"
        />
      </View>
      <FormInput
        {...form.input('userName', 'cardNumber')}
        label="name"
        placeholder={mergedTranslator.t('profile.paymentInfo.nameOnCard')}
      />
      <FormInput
        {...form.input('cardNumber')}
        onSubmitEditing={Keyboard.dismiss}
        returnKeyType="done"
        label="card"
        placeholder={mergedTranslator.t('profile.paymentInfo.cardNumber')}
      />
      <ExpiryDate month={form.input('month')} year={form.input('year')} />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  scan: { width: '100%', minHeight: 48, marginTop: 0 },
  separator: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 10, marginBottom: 20 },
  line: { flex: 1, height: 1, backgroundColor: COLORS.ALTO_GRAY },
  or: { ...textStyles.small, color: COLORS.SCORPION_GRAY },
  accountName: { marginBottom: 14 },
});
