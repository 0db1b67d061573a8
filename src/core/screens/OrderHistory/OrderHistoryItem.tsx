import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { ICONS } from '@/constants/icons';
import { AppImage } from '@/core/components/pictures/AppImage';
import { storeScreenReaderPosition } from '@/core/components/text/HeadingText';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { textStyles } from '@/core/components/text/textStyles';
import type { PastOrder } from '@/domain/order';
import { mergedTranslator } from '@/localisation';
import { checkTransactionType, formatOrderId, isPickup } from '@/utilities/orders';

import { getDate, getDestination } from './receipt';

interface OrderHistoryItemProps {
  order: PastOrder;
  onPress: () => void;
}

/**
 * Whether to show destination and status. Only online orders with 764 or 765 in their number have this information.
 */
const isFollowed = ({ c_isStoreOrder, order_no }: PastOrder) => !c_isStoreOrder && /76[45]/.test(order_no);

export function OrderHistoryItem({ order, onPress }: OrderHistoryItemProps) {
  const { c_isStoreOrder: isStoreOrder, c_storeDetail: store } = order;
  const navigation = useNavigation();
  const link = useRef<View>(null);
  const date = getDate(order);
  const destination = getDestination(order);
  const storeName = `${store?.banner?.toUpperCase() ?? ''} ${store?.name ?? ''}`.trim();
  return (
    <View style={styles.row}>
      <AppImage source={ICONS.ACTIVE_RECEIPT} style={styles.icon} contentFit="contain" />
      <View style={styles.details} testID={ACCESSIBILITY_LABELS.ORDER_HISTORY_ITEM_DETAILS}>
        <Text style={styles.heading} testID={order.order_no}>
          {mergedTranslator.t(`profile.orderHistory.${isStoreOrder ? 'purchasedStore' : 'purchasedWeb'}`)}
        </Text>
        <Text style={styles.text} testID={order.order_no}>{`#${formatOrderId(order)}`}</Text>
        {!!date && (
          <Detail
            label={mergedTranslator.t('profile.orderHistory.date')}
            text={date}
            testID={ACCESSIBILITY_LABELS.ORDER_DATE}
          />
        )}
        {isFollowed(order) && (
          <>
            {!!destination && (
              <Detail
                label={mergedTranslator.t(`profile.orderHistory.${isPickup(order) ? 'pickupInStore' : 'shipTo'}`)}
                text={destination}
                testID={ACCESSIBILITY_LABELS.SHIP_TO}
              />
            )}
            <Detail
              label={mergedTranslator.t('profile.orderHistory.status')}
              text={mergedTranslator.lookup(`profile.orderHistory.${checkTransactionType(order).toLowerCase()}`)}
              testID={ACCESSIBILITY_LABELS.ORDER_STATUS}
            />
          </>
        )}
        {isStoreOrder && !!storeName && (
          <Detail
            label={mergedTranslator.t('profile.orderHistory.store')}
            text={storeName}
            testID={ACCESSIBILITY_LABELS.STORE}
          />
        )}
        <PressableLinkText
          ref={link}
          text={mergedTranslator.t('profile.orderHistory.viewMyOrder')}
          accessibilityLabel={`${mergedTranslator.t('profile.orderHistory.viewMyOrder')} #${formatOrderId(order)}`}
          onPress={() => {
            storeScreenReaderPosition(navigation, link.current);
            onPress();
          }}
          pressableContainerStyle={styles.link}
          textStyle={styles.linkText}
          testID={ACCESSIBILITY_LABELS.VIEW_MY_ORDER_BUTTON}
          textTestID={ACCESSIBILITY_LABELS.VIEW_MY_ORDER}
        />
      </View>
    </View>
  );
}

const Detail = ({ label, text, testID }: { label: string; text: string; testID: string }) => (
  <Text style={styles.text} testID={testID}>
    <Text style={styles.label}>{label}</Text>
    {` ${text}`}
  </Text>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 16, paddingHorizontal: 16, paddingVertical: 18 },
  icon: { width: 32, height: 32 },
  details: { flex: 1, gap: 4 },
  heading: { ...textStyles.bodyStrong, ...textStyles.strong, color: COLORS.BLACK },
  text: { ...textStyles.body, color: COLORS.BLACK },
  label: textStyles.strong,
  link: { alignSelf: 'flex-start', paddingVertical: 8 },
  linkText: { ...textStyles.body, ...textStyles.strong, marginBottom: 0 },
});
