import type { StackNavigationProp } from '@react-navigation/stack';
import { Pressable, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { KEYS } from '@/constants/navigation';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { mapCompletedActivities, type WaysToEarnPointsID } from '@/utilities/loyalty';

import { LineIcon, type LineIconName } from './LineIcon';

const WAYS = {
  MakeAPurchase: { icon: 'bag', route: KEYS.MAKE_A_PURCHASE },
  DownloadApp: { icon: 'phone', route: KEYS.GET_THE_APP },
  Subscribe: { icon: 'mail', route: KEYS.SUBSCRIBE_TO_OUR_EMAIL },
  ShopBoth: { icon: 'phoneAndStore', route: KEYS.SHOP_TWO_WAYS },
  EnableNotifications: { icon: 'bell', route: KEYS.ACTIVATE_APP_NOTIFICATIONS },
} as const satisfies Record<WaysToEarnPointsID, { icon: LineIconName; route: keyof RouteParams }>;

/** What earns points. For members each way leads to its page until it has been gone. */
export function WaysToEarnSection({ navigation }: { navigation: StackNavigationProp<RouteParams> }) {
  const isSignedIn = useAppSelector(loggedIn);
  const activities = useAppSelector(({ loyaltyCore }) => loyaltyCore.nonTransactionalActivities);
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.title}>
        {mergedTranslator.t('profile.loyalty.waysToEarnPoints.waysToEarnTitle')}
      </Text>
      <View style={styles.grid}>
        {mapCompletedActivities(activities).map(({ ID, contentText, points, isCompleted }) => {
          const isDone = isSignedIn && isCompleted;
          const canOpen = isSignedIn && !isCompleted;
          return (
            <Pressable
              key={ID}
              role={canOpen ? 'button' : undefined}
              disabled={!canOpen}
              onPress={() => navigation.navigate(WAYS[ID].route)}
              style={dimWhilePressed(styles.tile)}
              testID={`way-to-earn-${ID}`}
            >
              <View style={[styles.content, isDone && styles.done]}>
                <LineIcon name={WAYS[ID].icon} />
                <Text style={[styles.name, isSignedIn && styles.link]}>{contentText}</Text>
                <Text style={styles.points}>{points}</Text>
              </View>
              {/* Keeps its place where nothing is done, so that neighbours line up. */}
              <Text style={[styles.mark, !isDone && styles.unmarked]}>
                {isDone ? mergedTranslator.t('profile.loyalty.waysToEarnPoints.completed') : ' '}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const ink = { color: COLORS.BRAND_PRIMARY_BLACK, textAlign: 'center' } as const;

const styles = BrandStyleSheet.create({
  section: { alignSelf: 'stretch', paddingHorizontal: DEVICE_WIDTH * 0.05, paddingVertical: DEVICE_HEIGHT * 0.05 },
  title: { ...textStyles.headline, ...ink, marginBottom: 12, tovrin: { textTransform: 'uppercase' } },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  tile: { width: '48%', alignItems: 'center', gap: 10, paddingHorizontal: 6, paddingVertical: 16 },
  content: { flexGrow: 1, alignItems: 'center', gap: 8 },
  done: { opacity: 0.5 },
  name: { ...textStyles.bodyStrong, ...ink },
  link: { textDecorationLine: 'underline' },
  // Along the lower edge, as in the tile beside it.
  points: { ...textStyles.small, ...ink, marginTop: 'auto' },
  mark: {
    ...textStyles.small,
    paddingHorizontal: 16,
    paddingVertical: 5,
    borderRadius: 14,
    overflow: 'hidden',
    color: COLORS.WHITE,
    backgroundColor: COLORS.RAISIN_BLACK,
    tovrin: { backgroundColor: COLORS.BLACK },
  },
  unmarked: { opacity: 0 },
});
