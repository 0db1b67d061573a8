import type { StackScreenProps } from '@react-navigation/stack';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator, mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

import { ConfirmationModal, GenericModalScreen } from './GenericModalScreen';
import type { LineIconName } from './LineIcon';

const text = mergedTranslator.t.bind(mergedTranslator);

/** Ways to earn points whose pages contain only text. */
const WAYS = {
  GetTheApp: { icon: 'phone', texts: 'getTheApp' },
  ShopTwoWays: { icon: 'phoneAndStore', texts: 'shopTwoWays' },
  ActivateAppNotifications: { icon: 'bell', texts: 'getAppNotification' },
  MakeAPurchase: { icon: 'bag', texts: 'makeAPurchase' },
} as const satisfies Partial<Record<keyof RouteParams, { icon: LineIconName; texts: string }>>;

export function WayToEarnScreen({ route }: StackScreenProps<RouteParams, keyof typeof WAYS>) {
  const { icon, texts } = WAYS[route.name];
  return (
    <GenericModalScreen
      icon={icon}
      title={text(`profile.loyalty.waysToEarnPoints.${texts}.title`)}
      text={text(`profile.loyalty.waysToEarnPoints.${texts}.mainText`)}
      finePrint={text(`profile.loyalty.waysToEarnPoints.${texts}.finePrint`)}
    >
      {texts === 'makeAPurchase' && <WhenPointsCome />}
    </GenericModalScreen>
  );
}

const WhenPointsCome = () => (
  <View style={styles.list}>
    <Text style={styles.listTitle}>{text('profile.loyalty.waysToEarnPoints.makeAPurchase.bulletPointsTitle')}</Text>
    {([1, 2, 3, 4] as const).map((number) => (
      <View key={number} style={styles.row}>
        <Text style={styles.item}>•</Text>
        <Text style={[styles.item, styles.itemText]}>
          {text(`profile.loyalty.waysToEarnPoints.makeAPurchase.bulletPoint${number}`)}
        </Text>
      </View>
    ))}
  </View>
);

/** Explains how a member reaches a higher tier. */
export const EarnBeforeScreen = () => (
  <GenericModalScreen
    title={text('profile.loyalty.earnBefore.title')}
    text={text('profile.loyalty.earnBefore.mainText').trim()}
  />
);

export const SubscribeEmailSuccess = () => (
  <ConfirmationModal
    icon="mail"
    message={countryTranslator.t('profile.loyalty.waysToEarnPoints.subscribeToEmail.successMessage')}
  />
);

export const SubscribeSmsOptInSuccess = () => (
  <ConfirmationModal
    icon="message"
    message={countryTranslator.t('profile.loyalty.waysToEarnPoints.smsOptIn.successMessage')}
  />
);

const ink = { color: COLORS.BRAND_PRIMARY_BLACK } as const;

const styles = StyleSheet.create({
  list: { gap: 8 },
  listTitle: { ...textStyles.bodyStrong, ...ink, textAlign: 'center' },
  row: { flexDirection: 'row', gap: 8 },
  item: { ...textStyles.body, ...ink },
  itemText: { flexShrink: 1 },
});
