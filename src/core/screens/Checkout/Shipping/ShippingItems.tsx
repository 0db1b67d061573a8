import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { isSameDay, ShippingMethods } from '@/constants/shipping';
import { RadioRow } from '@/core/components/inputs/RadioRow';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { textStyles } from '@/core/components/text/textStyles';
import type { ShippingMethod } from '@/domain/basket';
import { countryTranslator } from '@/localisation';
import { useAppSelector } from '@/store';
import { formatItemPrice } from '@/utilities/prices';

const priceOf = ({ price }: ShippingMethod): string =>
  price ? formatItemPrice(price) : countryTranslator.t('checkout.bopis.free');

function arrivalOf({ id, c_estimatedArrivalTime: arrival, c_sameDayThresholdTime: timeThreshold }: ShippingMethod) {
  return arrival && timeThreshold && isSameDay(id)
    ? countryTranslator.t('checkout.bopis.uber.label', { timeThreshold })
    : arrival;
}

interface ShippingItemsProps {
  method: ShippingMethod;
  isSelected: boolean;
  onPress: () => void;
  testID: string;
}

export function ShippingItems({ method, isSelected, onPress, testID }: ShippingItemsProps) {
  const { initialAvailableStores, selectedBopisStore: store } = useAppSelector(({ cart }) => cart.bopis);
  const isPickup = method.id === ShippingMethods.PickUpInStore;
  const storeName = isPickup ? store.storeName : '';
  // If the store doesn't have all items, the order is shipped to the store first.
  const isSentToStore =
    isPickup &&
    (storeName
      ? store.shippingMethodId === ShippingMethods.ShipToStore
      : !initialAvailableStores.some(({ pickUpInStore }) => pickUpInStore));
  const arrival = isSentToStore ? countryTranslator.t('checkout.bopis.availabilityTextShipToStore') : arrivalOf(method);
  return (
    <View style={styles.frame}>
      <RadioRow
        isSelected={isSelected}
        onPress={onPress}
        lineHeight={textStyles.leadStrong.lineHeight}
        style={styles.row}
        testID={testID}
      >
        <View style={styles.words}>
          <Text style={styles.name}>{method.name}</Text>
          {!!arrival && <Text style={styles.arrival}>{arrival}</Text>}
          {!!storeName && (
            <Text style={styles.store}>{`${countryTranslator.t('checkout.bopis.store')}: ${storeName}`}</Text>
          )}
        </View>
        <Text style={styles.name}>{priceOf(method)}</Text>
      </RadioRow>
      {!!storeName && (
        <PressableLinkText
          text={countryTranslator.t('checkout.bopis.changeStore')}
          onPress={onPress}
          textStyle={textStyles.body}
          pressableContainerStyle={styles.change}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: COLORS.ALTO },
  row: { minHeight: 44, paddingVertical: 16 },
  words: { flex: 1, gap: 4 },
  name: { ...textStyles.leadStrong, color: COLORS.BLACK },
  arrival: { ...textStyles.body, color: COLORS.BOULDER },
  store: { ...textStyles.body, color: COLORS.BLACK },
  change: { alignSelf: 'flex-start', marginLeft: 32, paddingBottom: 16 },
});
