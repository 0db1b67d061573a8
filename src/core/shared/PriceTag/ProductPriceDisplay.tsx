import { type ReactNode, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator } from '@/localisation';

import { formatToCustomDate, type PriceConfig, PriceType, struckPriceLabel } from './priceLines';

interface ProductPriceDisplayProps {
  priceConfigs: readonly PriceConfig[];
  listPriceDate?: string;
  isCartItem?: boolean;
}

/**
 * Shows prices for the United States: the price to pay is highlighted, and the reference price is struck through. A
 * press on the reference price shows its date.
 */
export function ProductPriceDisplay({ priceConfigs, listPriceDate, isCartItem = false }: ProductPriceDisplayProps) {
  const textOf = (type: PriceType) => priceConfigs.find(({ priceType }) => priceType === type)?.text;
  const list = textOf(PriceType.List);
  const sale = textOf(PriceType.Sale);
  const promotion = textOf(PriceType.Promo);

  const reference = promotion === undefined ? (sale === undefined ? undefined : list) : (list ?? sale);
  if (reference === undefined) {
    const single = list ?? sale ?? promotion ?? '';
    return <Text style={isCartItem ? styles.singleInBag : styles.single}>{single}</Text>;
  }
  const paid = promotion ?? sale;
  if (isCartItem) {
    return (
      <ReferencePrice price={reference} listPriceDate={listPriceDate} isCartItem>
        <Text style={styles.paidInBag}>{paid}</Text>
      </ReferencePrice>
    );
  }
  return (
    <View>
      <Text style={styles.paid}>{paid}</Text>
      <ReferencePrice price={reference} listPriceDate={listPriceDate} />
    </View>
  );
}

interface ReferencePriceProps {
  price: string;
  listPriceDate?: string;
  isCartItem?: boolean;
  children?: ReactNode;
}

/** The struck-through reference price. While it is pressed, a tooltip shows the date of the price, if known. */
function ReferencePrice({ price, listPriceDate, isCartItem = false, children }: ReferencePriceProps) {
  const [isTooltipVisible, setTooltipVisible] = useState(false);
  const date = formatToCustomDate(listPriceDate);
  return (
    <Pressable
      accessible={false}
      disabled={!date}
      onPressIn={() => setTooltipVisible(true)}
      onPressOut={() => setTooltipVisible(false)}
      style={[styles.reference, isTooltipVisible && styles.inFront]}
    >
      <Text style={isCartItem ? styles.struckInBag : styles.struck} accessibilityLabel={struckPriceLabel(price)}>
        {price}
      </Text>
      {!!date && <InfoIcon />}
      {!!date && isTooltipVisible && <TooltipContent date={date} isCartItem={isCartItem} />}
      {children}
    </Pressable>
  );
}

/** Wraps the date to two lines if the tooltip would exceed the window's right edge, as in a list's right column. */
function TooltipContent({ date, isCartItem }: { date: string; isCartItem: boolean }) {
  const box = useRef<View>(null);
  const [width, setWidth] = useState<number>();
  const fitIntoWindow = () =>
    box.current?.measureInWindow((left, _top, wanted) => {
      const room = DEVICE_WIDTH - WINDOW_MARGIN - left;
      if (wanted > room) setWidth(Math.max(room, NARROWEST_BOX));
    });
  return (
    <View style={isCartItem ? styles.tooltipInBag : styles.tooltip} pointerEvents="none">
      {!isCartItem && <View style={styles.arrowLeft} />}
      <View ref={box} onLayout={fitIntoWindow} style={[styles.box, { width }]}>
        <Text style={styles.tooltipText} numberOfLines={width ? 2 : 1}>
          {`${countryTranslator.t('PDP.toolTipText')} ${date}`}
        </Text>
      </View>
      {isCartItem && <View style={styles.arrowDown} />}
    </View>
  );
}

const WINDOW_MARGIN = 4;
const NARROWEST_BOX = 80;

const InfoIcon = () => (
  <Svg width={11} height={11} viewBox="0 0 11 11" fill="none">
    <Circle cx={5.5} cy={5.5} r={4.9} stroke={COLORS.BOULDER} strokeWidth={0.9} />
    <Path d="M5.5 4.9v3M5.5 2.9v.9" stroke={COLORS.BOULDER} strokeWidth={1.1} />
  </Svg>
);

const shadow = {
  shadowColor: COLORS.BLACK,
  shadowOffset: { width: 0, height: 1 },
  shadowOpacity: 0.2,
  shadowRadius: 5,
  elevation: 4,
} as const;

const struck = { color: COLORS.BLACK, textDecorationLine: 'line-through' } as const;
const arrow = { width: 0, height: 0, borderColor: COLORS.TRANSPARENT } as const;

const styles = StyleSheet.create({
  single: { ...textStyles.price, color: COLORS.BLACK },
  singleInBag: { ...textStyles.body, color: COLORS.BLACK, marginTop: DEVICE_HEIGHT * 0.01 },
  paid: { ...textStyles.priceStrong, color: COLORS.PROMO_RED_COLOR },
  paidInBag: { ...textStyles.bodyStrong, color: COLORS.RED },
  reference: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    paddingBottom: DEVICE_HEIGHT * 0.01,
  },
  inFront: { zIndex: 1 },
  struck: { ...struck, ...textStyles.small },
  struckInBag: { ...struck, ...textStyles.bodyStrong },
  // Absolutely positioned to avoid a layout shift.
  tooltip: {
    position: 'absolute',
    left: '100%',
    top: -9,
    height: 31,
    flexDirection: 'row',
    alignItems: 'center',
  },
  tooltipInBag: { position: 'absolute', left: -DEVICE_WIDTH * 0.02, bottom: '100%', alignItems: 'center' },
  arrowLeft: { ...arrow, borderWidth: 5, borderLeftWidth: 0, borderRightWidth: 6, borderRightColor: COLORS.WHITE },
  arrowDown: { ...arrow, borderWidth: 5, borderBottomWidth: 0, borderTopWidth: 6, borderTopColor: COLORS.WHITE },
  box: {
    ...shadow,
    maxWidth: 250,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderRadius: 5,
    backgroundColor: COLORS.WHITE,
  },
  tooltipText: { ...textStyles.small, color: COLORS.BLACK },
});
