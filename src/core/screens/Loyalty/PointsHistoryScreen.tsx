import { Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { FittingText } from '@/core/components/text/FittingText';
import { HeadingText } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { LoadFailure } from '@/core/shared/LoadFailure';
import { LongList } from '@/core/shared/LongList/LongList';
import { useLoadOnFocus } from '@/core/shared/useLoadOnFocus';
import type { PointsEntry } from '@/domain/loyalty';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';
import { readLoyaltyHistory } from '@/store/loyalty/member';
import {
  DATE_FORMAT_SHORT_US,
  formatShortDate,
  getTransactionKeys,
  type HistoryKind,
  readShortDate,
} from '@/utilities/loyalty';

import { LineIcon, type LineIconName } from './LineIcon';

const ICONS: Record<HistoryKind, LineIconName> = {
  manualPointsAdjustment: 'eraser',
  pointsExpiration: 'minusDisc',
  qualifyingPointsReset: 'arrowsRound',
  engagementActivity: 'bolt',
  purchase: 'bag',
  redemptionAgainstVoucher: 'percentDisc',
  pointsRemovalForItemsReturned: 'boxBack',
  redemptionReversal: 'arrowRound',
  subscribeActivityKst: 'plusDisc',
  subscribeActivityTov: 'plusDisc',
  downloadActivityKst: 'plusDisc',
  downloadActivityTov: 'plusDisc',
  notificationsActivityKst: 'plusDisc',
  notificationsActivityTov: 'plusDisc',
  shoppedActivity: 'plusDisc',
};

/** Lists what has added or removed points, in the order of the response. */
export function PointsHistoryScreen() {
  const history = useAppSelector(({ loyaltyCore }) => loyaltyCore.history);
  const { reading, load } = useLoadOnFocus(readLoyaltyHistory);

  return (
    <LongList
      data={history}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item, index }) => <HistoryRow entry={item} before={history[index - 1]} />}
      ListHeaderComponent={
        <HeadingText style={styles.title}>{mergedTranslator.t('profile.loyalty.pointsHistory')}</HeadingText>
      }
      ListEmptyComponent={
        reading === 'failed' ? <LoadFailure onRetry={() => void load()} style={styles.failure} /> : null
      }
      contentContainerStyle={styles.list}
    />
  );
}

function HistoryRow({ entry: { name, rewardPoints, date }, before }: { entry: PointsEntry; before?: PointsEntry }) {
  const kind = getTransactionKeys(name);
  const day = date?.formattedShortDate;
  const heading = day !== before?.date?.formattedShortDate && formatDay(day);
  return (
    <>
      {heading ? <Text style={styles.date}>{heading}</Text> : null}
      <View accessible style={styles.row}>
        <LineIcon name={kind ? ICONS[kind] : 'clip'} size={28} />
        <Text style={styles.name}>{name}</Text>
        <View style={styles.points}>
          <FittingText style={styles.number}>{formatPoints(rewardPoints)}</FittingText>
        </View>
      </View>
    </>
  );
}

/** Formats a day. The service sends month, day and year in this order in every language. */
export function formatDay(text = ''): string {
  const day = readShortDate(text, DATE_FORMAT_SHORT_US);
  return day ? formatShortDate(day) : '';
}

/** Formats a change of points. Gains of 10,000 points or more are shortened, such as "+ 12k pts"; losses aren't. */
export function formatPoints(points: unknown): string {
  if (typeof points !== 'number' || !Number.isFinite(points)) return '';
  if (points === 0) return '0 pt';
  if (points >= 10_000) return `+ ${Math.round(points / 1000)}k pts`;
  const amount = Math.abs(points);
  return `${points > 0 ? '+' : '-'} ${amount} ${amount === 1 ? 'pt' : 'pts'}`;
}

const ink = { color: COLORS.BRAND_PRIMARY_BLACK } as const;

const styles = BrandStyleSheet.create({
  list: { paddingHorizontal: DEVICE_WIDTH * 0.05, paddingBottom: DEVICE_HEIGHT * 0.06 },
  title: { ...textStyles.headline, ...ink, marginVertical: 16, tovrin: { textTransform: 'uppercase' } },
  failure: { marginTop: DEVICE_HEIGHT * 0.1 },
  date: { ...textStyles.small, marginTop: 12, marginBottom: 8, color: COLORS.DEVILS_GREY },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    marginBottom: 8,
    paddingHorizontal: 14,
    paddingVertical: 16,
    backgroundColor: COLORS.WHITE,
    tovrin: { backgroundColor: COLORS.TITAN_WHITE },
  },
  name: { ...textStyles.body, ...ink, flex: 1 },
  points: { width: '24%', alignItems: 'flex-end' },
  number: { ...textStyles.bodyStrong, ...ink },
});
