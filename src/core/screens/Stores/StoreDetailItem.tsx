import { Image, StyleSheet, Text, View } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { ICONS } from '@/constants/icons';
import { STYLES } from '@/constants/styles';
import { Button } from '@/core/components/buttons/Button';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { callStore, showDirections } from '@/core/shared/StoreParts/storeLinks';
import type { LocatorStore } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import type { Position } from '@/platform/location';
import { placeLine } from '@/utilities/addressTexts';
import { formatHours, getDistanceFromCoordinates, placeOf, sortWeekDays } from '@/utilities/stores';

import { DistanceLabel } from './DistanceLabel';

interface StoreDetailItemProps {
  store: LocatorStore;
  /** Position of the device, or null if it is unknown. */
  position: Position | null;
}

function distanceTo(store: LocatorStore, position: Position | null): number | undefined {
  const place = placeOf(store);
  if (!position || !place) return undefined;
  return getDistanceFromCoordinates(position.latitude, position.longitude, place.latitude, place.longitude);
}

export function StoreDetailItem({ store, position }: StoreDetailItemProps) {
  const distance = distanceTo(store, position);
  const name = store.mall ?? store.address1 ?? store.city;
  return (
    <View style={styles.card} testID={ACCESSIBILITY_LABELS.STORE_DETAILS}>
      <View style={styles.row}>
        <View accessible style={styles.texts}>
          <View style={styles.titleRow}>
            <Text style={styles.title}>{store.banner}</Text>
            {distance !== undefined && <DistanceLabel kilometres={distance} />}
          </View>
          {!!store.mall && <Text style={styles.text}>{store.mall}</Text>}
          {!!store.address1 && <Text style={styles.text}>{store.address1}</Text>}
          <Text style={styles.text}>{placeLine(store.city, store.state, store.country, store.postalCode)}</Text>
          {!!store.phone && <Text style={styles.text}>{store.phone}</Text>}
        </View>
        <Button
          type={STYLES.ICON_BTN}
          icon={<Image source={ICONS.CALL_STORE} resizeMode="contain" style={styles.call} />}
          onPress={() => callStore(store.phone)}
          accessibilityLabel={mergedTranslator.t('storeLocator.call', { store: name })}
          buttonStyles={styles.callButton}
        />
      </View>
      <View style={[styles.row, styles.lower]}>
        <View>
          {sortWeekDays(store.hours).map((hours) => (
            <View key={hours.day} accessible style={styles.hours}>
              <Text style={styles.day}>{hours.day}</Text>
              <Text style={styles.time}>{formatHours(hours, 'short')}</Text>
            </View>
          ))}
        </View>
        <Button
          role="link"
          caption={mergedTranslator.t('storeLocator.getDirections')}
          accessibilityLabel={`${mergedTranslator.t('storeLocator.getDirections')}: ${name}`}
          onPress={() => showDirections(store)}
          numberOfLines={2}
          buttonStyles={styles.directions}
          captionStyles={styles.directionsText}
        />
      </View>
    </View>
  );
}

const styles = BrandStyleSheet.create({
  card: { padding: 16, borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: COLORS.BLACK },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  lower: { alignItems: 'flex-end', marginTop: 12 },
  texts: { flex: 1 },
  titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10, marginBottom: 4 },
  title: { ...textStyles.subheading, color: COLORS.BLACK },
  text: { ...textStyles.body, color: COLORS.BLACK },
  callButton: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44 },
  call: { width: 28, height: 28 },
  hours: { flexDirection: 'row', gap: 10 },
  day: { ...textStyles.smallStrong, minWidth: 32, color: COLORS.BLACK },
  time: { ...textStyles.small, color: COLORS.BLACK },
  directions: { flexShrink: 1, justifyContent: 'flex-end', minHeight: 32 },
  directionsText: { textAlign: 'right', textDecorationLine: 'underline' },
});
