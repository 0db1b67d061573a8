import { StyleSheet, Text } from 'react-native';

import { PayButton, PaymentSheet, type SheetProps } from './PaymentSheet.web';
import { sheetTexts, shownAmount } from './sheetTexts.web';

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

const styles = StyleSheet.create({ merchant: { fontFamily: 'system-ui', fontSize: 16, color: '#5c687c' } });
