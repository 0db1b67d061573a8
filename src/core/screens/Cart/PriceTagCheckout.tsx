import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { struckPriceLabel } from '@/core/shared/PriceTag/priceLines';
import type { ProductPrices } from '@/domain/product';
import { formatItemPrice } from '@/utilities/prices';

/** The order in which prices are shown. Prices that aren't listed here come first. */
const ORDER = ['memberPrice', 'listPrice', 'basePrice', 'actualPrice'];

/** The price of an item in the bag, with the struck-through prices that it replaces. */
export function PriceTagCheckout({ prices }: { prices: ProductPrices }) {
  const shown = Object.entries(prices)
    .flatMap(([kind, price]) => (price?.visible && typeof price.value === 'number' ? [{ kind, ...price }] : []))
    .sort((one, other) => ORDER.indexOf(one.kind) - ORDER.indexOf(other.kind));
  return (
    <View style={styles.row}>
      {shown.map(({ kind, value, applied }) => (
        <Text
          key={kind}
          style={[
            applied ? styles.applied : styles.struck,
            shown.length === 1 && kind === 'actualPrice' && styles.regular,
          ]}
          numberOfLines={1}
          adjustsFontSizeToFit
          accessibilityLabel={applied ? undefined : struckPriceLabel(formatItemPrice(value))}
        >
          {formatItemPrice(value)}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  applied: { ...textStyles.leadStrong, color: COLORS.JAZZBERRY_JAM },
  struck: { ...textStyles.lead, color: COLORS.BLACK, textDecorationLine: 'line-through' },
  regular: { ...textStyles.lead, color: COLORS.BLACK },
});
