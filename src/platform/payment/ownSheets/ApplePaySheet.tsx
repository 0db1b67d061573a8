import { StyleSheet, Text } from 'react-native';

import { PayButton, PaymentSheet, type SheetProps } from './PaymentSheet';
import { sheetTexts, shownAmount } from './sheetTexts';

export function ApplePaySheet({ request, isBusy, onSubmit, onClose }: SheetProps) {
  const { amount, applepay, locale } = request.configuration;
  return (
    <PaymentSheet title="Apple Pay" locale={locale} isBusy={isBusy} onClose={onClose}>
      <Text style={styles.merchant}>{applepay?.merchantName}</Text>
      <PayButton
        text={sheetTexts(locale).pay(shownAmount(amount, locale))}
        isBusy={isBusy}
        onPress={() => onSubmit({ type: 'applepay', applePayToken: 'test_token' })}
      />
    </PaymentSheet>
  );
}

const styles = StyleSheet.create({ merchant: { fontFamily: 'System', fontSize: 16, color: '#5c687c' } });
