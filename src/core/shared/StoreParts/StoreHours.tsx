import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { textStyles } from '@/core/components/text/textStyles';
import type { OpeningHours } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';
import { formatHours, setStoreHours } from '@/utilities/stores';

/** The opening hours of a store, one line per day. */
export function StoreHours({ hours }: { hours: OpeningHours | undefined }) {
  const days = setStoreHours(hours);
  if (!days.length) return null;
  return (
    <View style={styles.block}>
      <Text style={styles.title} role="heading">
        {mergedTranslator.t('PDP.storeLocator.openingHoursText')}
      </Text>
      {days.map((day) => (
        <View key={day.day} accessible style={styles.row}>
          <Text style={styles.text}>{day.day}</Text>
          <Text style={styles.text}>{formatHours(day, 'full')}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 8, marginTop: 20 },
  title: { ...textStyles.bodyStrong, color: COLORS.BLACK },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    minWidth: DEVICE_WIDTH * (isFrench() ? 0.6 : 0.7),
    alignSelf: 'flex-start',
  },
  text: { ...textStyles.body, color: COLORS.BLACK },
});
