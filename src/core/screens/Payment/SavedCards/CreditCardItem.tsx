import type { Ref } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { StorageKeys } from '@/config/storageKeys';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { textStyles } from '@/core/components/text/textStyles';
import { SwipeToDelete } from '@/core/shared/SwipeToDelete';
import type { SavedPaymentInstrument } from '@/domain/customer';
import { mergedTranslator } from '@/localisation';

import { describeCard } from './savedCard';

interface CreditCardItemProps {
  instrument: SavedPaymentInstrument;
  isFirst: boolean;
  onDelete: () => void;
  ref?: Ref<View>;
}

export function CreditCardItem({ instrument, isFirst, onDelete, ref }: CreditCardItemProps) {
  const { brand, lastDigits, holder, expiry, isExpired } = describeCard(instrument);
  return (
    <SwipeToDelete
      title={mergedTranslator.t('swipeToDelete.payment.title')}
      message={mergedTranslator.t('swipeToDelete.payment.message')}
      storageKey={isFirst ? StorageKeys.SwipeableWasShowedOnPaymentPage : undefined}
      onDelete={onDelete}
    >
      <View ref={ref} accessible style={[styles.row, isExpired && styles.expiredRow]} testID="saved-card">
        <Text style={styles.title}>
          {mergedTranslator.t('profile.paymentInfo.creditCard', { card: brand, lastDigits })}
        </Text>
        {holder !== '' && <Text style={styles.text}>{holder}</Text>}
        <Text style={[styles.text, isExpired && styles.expired]}>
          {mergedTranslator.t(isExpired ? 'profile.paymentInfo.expiredCard' : 'profile.paymentInfo.expiryDate', {
            date: expiry,
          })}
        </Text>
      </View>
    </SwipeToDelete>
  );
}

const styles = StyleSheet.create({
  row: {
    gap: 4,
    paddingVertical: 16,
    paddingLeft: DEVICE_WIDTH * 0.04,
    // Leaves room for the menu button of `SwipeToDelete`.
    paddingRight: 60,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.ALTO_GRAY,
    backgroundColor: COLORS.WHITE,
  },
  expiredRow: { backgroundColor: COLORS.ALABASTER },
  title: { ...textStyles.leadStrong, color: COLORS.BLACK },
  text: { ...textStyles.body, color: COLORS.SCORPION_GRAY },
  expired: { color: COLORS.ORANGE },
});
