/*
 * Shows the ways to earn points as a grid of tiles and leads members to the page that explains or
 * completes each of them. The section merges the activities in the store into the list of ways and
 * draws one tile for each. A tile combines three facts: whether the customer is signed in, whether
 * the way is completed and whether `PAGES` has an entry for it. They decide if it can be pressed
 * and if it carries the completed mark.
 */
import type { StackNavigationProp } from '@react-navigation/stack';
import { Pressable, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { KEYS } from '@/constants/navigation';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { WaysToEarnPoints } from '@/domain/loyalty';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { mapCompletedActivities, type WaysToEarnPointsID, type WayToEarn } from '@/utilities/loyalty';

import { LineIcon, type LineIconName } from './LineIcon';

interface WayPage {
  icon: LineIconName;
  /**
   * Restricted to routes that can be opened without parameters, since the tile calls `navigate`
   * with nothing but the name.
   */
  route:
    | 'MakeAPurchase'
    | 'GetTheApp'
    | 'SubscribeToOurEmail'
    | 'ShopTwoWays'
    | 'ActivateAppNotifications'
    | 'SmsOptInScreen';
}

/**
 * Partial, because a way may exist without a page. Such a way is still listed with its text and
 * points, but it has no icon and can't be pressed.
 */
const PAGES: Partial<Record<WaysToEarnPointsID, WayPage>> = {
  [WaysToEarnPoints.MAKE_A_PURCHASE]: { icon: 'bag', route: KEYS.MAKE_A_PURCHASE },
  [WaysToEarnPoints.DOWNLOAD_APP]: { icon: 'phone', route: KEYS.GET_THE_APP },
  [WaysToEarnPoints.SUBSCRIBE]: { icon: 'mail', route: KEYS.SUBSCRIBE_TO_OUR_EMAIL },
  [WaysToEarnPoints.SHOP_BOTH]: { icon: 'phoneAndStore', route: KEYS.SHOP_TWO_WAYS },
  [WaysToEarnPoints.ENABLE_NOTIFICATIONS]: { icon: 'bell', route: KEYS.ACTIVATE_APP_NOTIFICATIONS },
  [WaysToEarnPoints.SMS_OPT_IN]: { icon: 'message', route: KEYS.SMS_OPT_IN },
};

/** Lists the ways to earn points. For members, each one opens a page until it is completed. */
export function WaysToEarnSection({ navigation }: { navigation: StackNavigationProp<RouteParams> }) {
  // Selects just this part of the loyalty state, so that changes elsewhere in it don't render the
  // whole grid again.
  const activities = useAppSelector(({ loyaltyCore }) => loyaltyCore.nonTransactionalActivities);
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.title}>
        {mergedTranslator.t('profile.loyalty.waysToEarnPoints.waysToEarnTitle')}
      </Text>
      <View style={styles.grid}>
        {mapCompletedActivities(activities).map((way) => (
          <WaysToEarn key={way.ID} way={way} navigation={navigation} />
        ))}
      </View>
    </View>
  );
}

interface WaysToEarnProps {
  way: WayToEarn;
  navigation: StackNavigationProp<RouteParams>;
}

/**
 * For a member, an uncompleted way with a page is a button. Once completed, the same tile is
 * dimmed, marked and no longer pressable. For a guest, `isDone` and `canOpen` are both false, so
 * each tile is plain information.
 */
function WaysToEarn({ way: { ID, contentText, points, isCompleted }, navigation }: WaysToEarnProps) {
  const isSignedIn = useAppSelector(loggedIn);
  const page = PAGES[ID];
  // The sign-in check comes first, so a guest sees no completed mark, whatever `isCompleted` says.
  const isDone = isSignedIn && isCompleted;
  const canOpen = isSignedIn && !isCompleted && !!page;
  // The tile is disabled whenever `page` is missing. The check of `page` in `onPress` is still
  // needed, because TypeScript can't conclude this from `canOpen`. The role is left out for tiles
  // that can't be opened, so that screen readers don't announce them as buttons.
  return (
    <Pressable
      role={canOpen ? 'button' : undefined}
      disabled={!canOpen}
      onPress={() => page && navigation.navigate(page.route)}
      style={dimWhilePressed(styles.tile)}
      testID={`way-to-earn-${ID}`}
    >
      <View style={[styles.content, isDone && styles.done]}>
        {page && <LineIcon name={page.icon} />}
        <Text style={[styles.name, isSignedIn && styles.link]}>{contentText}</Text>
        <Text style={styles.points}>{points}</Text>
      </View>
      {/* Takes up space even while it is invisible, so that neighbouring tiles line up. */}
      <Text style={[styles.mark, !isDone && styles.unmarked]}>
        {isDone ? mergedTranslator.t('profile.loyalty.waysToEarnPoints.completed') : ' '}
      </Text>
    </Pressable>
  );
}

const ink = { color: COLORS.BRAND_PRIMARY_BLACK, textAlign: 'center' } as const;

/**
 * Two tiles of 48% fit into a row and a third one wraps, while `justifyContent` centres a single
 * last tile. `done` is applied to the content and not to the whole tile, so that the completed
 * mark keeps its full contrast.
 */
const styles = BrandStyleSheet.create({
  section: { alignSelf: 'stretch', paddingHorizontal: DEVICE_WIDTH * 0.05, paddingVertical: DEVICE_HEIGHT * 0.05 },
  title: { ...textStyles.headline, ...ink, marginBottom: 12, tovrin: { textTransform: 'uppercase' } },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  tile: { width: '48%', alignItems: 'center', gap: 10, paddingHorizontal: 6, paddingVertical: 16 },
  content: { flexGrow: 1, alignItems: 'center', gap: 8 },
  done: { opacity: 0.5 },
  name: { ...textStyles.bodyStrong, ...ink },
  link: { textDecorationLine: 'underline' },
  // Pushed to the lower edge, so that the points of neighbouring tiles line up.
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
