import { addYears } from 'date-fns/addYears';
import { format } from 'date-fns/format';
import { isValid } from 'date-fns/isValid';
import { parseISO } from 'date-fns/parseISO';

import { isKestrine } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { isUSA } from '@/config/country';
import { type EligibleReward, LOYALTY_TIERS, type LoyaltyActivities, WaysToEarnPoints } from '@/domain/loyalty';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';

// --- Tiers

/** Points per year that are required for each tier. */
export const progressMarks = [0, 300, 600] as const;
export const MAXIMUM_TIER_POINTS = 600;

export const levels = [
  { number: 0, tier: LOYALTY_TIERS.TIER_1, name: 'member' },
  { number: 1, tier: LOYALTY_TIERS.TIER_2, name: 'memberPlus' },
  { number: 2, tier: LOYALTY_TIERS.TIER_3, name: 'vip' },
] as const;

/** Returns 0 (the lowest tier) for unknown tiers. */
export const getLevelNumber = (tier: string | undefined): number =>
  levels.find((level) => level.tier === tier)?.number ?? 0;

/** Names of the tiers, lowest first. */
export const getLevelNames = (): string[] =>
  levels.map(({ name }) => mergedTranslator.t(`profile.loyalty.levels.${name}`));

/** Progress towards the highest tier, in per cent. */
export const percentageOfProgress = (qualifyingPoints: number): number =>
  Math.min(100, (qualifyingPoints * 100) / MAXIMUM_TIER_POINTS);

/**
 * The next tier and the missing points. Members keep a tier for a year even if this year's points are too low for it:
 * the next tier is then the one above their current tier. Undefined for the highest tier.
 */
export function calculatePointsToNextRewards(
  levelTier: string,
  qualifyingPoints: number,
): { name: string; points: number } | undefined {
  const band = progressMarks.findLastIndex((mark) => mark <= qualifyingPoints);
  const next = Math.max(getLevelNumber(levelTier), band) + 1;
  const mark = progressMarks[next];
  return mark === undefined ? undefined : { name: getLevelNames()[next]!, points: mark - qualifyingPoints };
}

// --- Dates

export const DATE_FORMAT_SHORT_US = 'MM/dd/yyyy';
export const DATE_FORMAT_SHORT_FR = 'dd/MM/yyyy';

/** Formats a date as "12/31/2026", or as "31/12/2026" in French. */
export const formatShortDate = (date: Date): string =>
  format(date, isFrench() ? DATE_FORMAT_SHORT_FR : DATE_FORMAT_SHORT_US);

/**
 * Parses a date with any separators. `order` is one of the two formats above. Returns undefined for dates that don't
 * exist.
 */
export function readShortDate(text: string, order: string): Date | undefined {
  const [first = 0, second = 0, year = 0] = text.split(/\D+/).map(Number);
  const [month, day] = order === DATE_FORMAT_SHORT_US ? [first, second] : [second, first];
  const date = new Date(year, month - 1, day);
  return isValid(date) && date.getMonth() === month - 1 && date.getDate() === day ? date : undefined;
}

export const isValidDateString = (text: string, order: string): boolean => !!readShortDate(text, order);

const MIDNIGHT_UTC = /T00:00(:00(\.0+)?)?(Z|[+-]00:?00)$/;

/**
 * The next anniversary of the enrolment. Members must earn this year's points before that day. Reads dates at midnight
 * UTC as local dates. Otherwise, they would be a day too early in North America.
 */
export function getNextAnniversary(enrollmentDate: string | undefined, now = new Date()): Date {
  const enrolled = parseISO((enrollmentDate ?? '').replace(MIDNIGHT_UTC, ''));
  if (!isValid(enrolled)) throw new Error('EnrollmentDate must be a valid Date object.');
  if (enrolled > now) return addYears(enrolled, 1);
  const years = now.getFullYear() - enrolled.getFullYear();
  const thisYear = addYears(enrolled, years);
  return thisYear >= now ? thisYear : addYears(enrolled, years + 1);
}

// --- Ways to earn

/** Ids of the ways to earn points. */
export const WaysToEarnPointsID = {
  MakeAPurchase: WaysToEarnPoints.MAKE_A_PURCHASE,
  DownloadApp: WaysToEarnPoints.DOWNLOAD_APP,
  SubscribeToEmails: WaysToEarnPoints.SUBSCRIBE,
  PublishPhoto: WaysToEarnPoints.PUBLISH_PHOTO,
  ShopBoth: WaysToEarnPoints.SHOP_BOTH,
  EnableNotifications: WaysToEarnPoints.ENABLE_NOTIFICATIONS,
  smsOptIn: WaysToEarnPoints.SMS_OPT_IN,
} as const;
export type WaysToEarnPointsID = (typeof WaysToEarnPointsID)[keyof typeof WaysToEarnPointsID];

export interface WayToEarn {
  ID: WaysToEarnPointsID;
  contentText: string;
  /** The earned points, as a text for the customer. */
  points: string;
  isCompleted: boolean;
}

/** The available ways to earn points, in display order. */
export function mapCompletedActivities(done: LoyaltyActivities): WayToEarn[] {
  const brand = isKestrine() ? 'KST' : 'TOV';
  const isCompleted: Record<WaysToEarnPointsID, boolean | undefined> = {
    // Members can repeat this activity, so it is never completed.
    MakeAPurchase: false,
    DownloadApp: done[`downloadedApp${brand}`],
    Subscribe: done[`emailSubscribed${brand}`],
    PublishPhoto: done.shopStore,
    ShopBoth: done.shopWebOrApp && done.shopStore,
    EnableNotifications: done[`pushNotifications${brand}`],
    smsOptIn: false,
  };
  const points = (count: number) => mergedTranslator.t('profile.loyalty.waysToEarnPoints.points', { points: count });
  const way = (
    ID: WaysToEarnPointsID,
    texts: 'makeAPurchase' | 'getTheApp' | 'subscribeToEmail' | 'shopTwoWays' | 'getAppNotification',
    earned: string,
  ): WayToEarn => ({
    ID,
    contentText: mergedTranslator.t(`profile.loyalty.waysToEarnPoints.${texts}.buttonTitle`),
    points: earned,
    isCompleted: !!isCompleted[ID],
  });
  return [
    way('MakeAPurchase', 'makeAPurchase', mergedTranslator.t('profile.loyalty.waysToEarnPoints.pointsPerDollar')),
    way('DownloadApp', 'getTheApp', points(10)),
    way('Subscribe', 'subscribeToEmail', points(10)),
    way('ShopBoth', 'shopTwoWays', points(20)),
    way('EnableNotifications', 'getAppNotification', points(10)),
  ];
}

// --- Rewards

export type RewardKind = 'birthday' | 'shipping' | 'redeem' | 'double';

// The first match counts.
const REWARD_WORDS: [RewardKind, { en: string; fr: string }][] = [
  ['birthday', { en: 'birthday', fr: 'cadeau' }],
  ['shipping', { en: 'shipping', fr: 'livraison' }],
  ['redeem', { en: 'redeem', fr: 'échange' }],
  ['double', { en: 'double', fr: 'double' }],
];

/** Derives the kind of a reward from a word in its text, because the programme doesn't send the kind. */
export function getRewardKind({ text = '' }: EligibleReward): RewardKind | undefined {
  const language = isFrench() ? 'fr' : 'en';
  return REWARD_WORDS.find(([, words]) => text.toLowerCase().includes(words[language]))?.[0];
}

/** Discounts that can be paid with points, highest first. */
const REWARDS = [
  { points: 600, dollars: 20 },
  { points: 450, dollars: 15 },
  { points: 300, dollars: 10 },
  { points: 150, dollars: 5 },
];
export type RedeemableReward = (typeof REWARDS)[number];

export const findRewardWorth = (dollars: number): RedeemableReward | undefined =>
  REWARDS.find((reward) => reward.dollars === dollars);

/** Members can redeem the reward only if the total of the bag is higher than this amount, in dollars. */
export const minThresholdExpend = ({ dollars }: RedeemableReward): number => dollars + 1;

/** The only reward that the member can redeem: the highest one for which the points are sufficient. */
export const getRedeemableReward = (points: number): RedeemableReward | undefined =>
  REWARDS.find((reward) => reward.points <= points);

// --- Points history

const HISTORY_NAMES = {
  manualPointsAdjustment: {
    en: 'Customer Service Manual Points Adjustment',
    fr: 'Ajustement manuel des points à des fins de service à la clientèle',
  },
  pointsExpiration: {
    en: 'Point Expiration for 12 Months Inactivity',
    fr: "Expiration des points après 12 mois d'inactivité",
  },
  qualifyingPointsReset: {
    en: 'Yearly Qualifying Points Reset',
    fr: 'Réinitialisation annuelle des points admissibles',
  },
  engagementActivity: { en: 'Non-Transactional Activity', fr: 'Activité non transactionnelle' },
  purchase: { en: 'Purchase', fr: 'Achat' },
  redemptionAgainstVoucher: { en: 'Points Redemption Against Voucher', fr: 'Échange des points contre un coupon' },
  pointsRemovalForItemsReturned: {
    en: 'Points Removal for Items Returned',
    fr: "Retrait des points après le retour d'un article",
  },
  redemptionReversal: {
    en: 'Points Reversal due to Voucher Cancellation',
    fr: "Restitution de points suite à l'annulation d'un coupon",
  },
  subscribeActivityKst: { en: 'Subscribed to Kestrine Emails', fr: "S'abonner aux courriels de Kestrine" },
  subscribeActivityTov: { en: 'Subscribed to Tovrin Emails', fr: "S'abonner aux courriels de Tovrin" },
  downloadActivityKst: { en: 'Downloaded the Kestrine App', fr: "Télécharger l'application Kestrine" },
  downloadActivityTov: { en: 'Downloaded the Tovrin App', fr: "Télécharger l'application Tovrin" },
  notificationsActivityKst: {
    en: 'Enabled Kestrine Push Notifications',
    fr: 'Activer les notifications poussées de Kestrine',
  },
  notificationsActivityTov: {
    en: 'Enabled Tovrin Push Notifications',
    fr: 'Activer les notifications poussées de Tovrin',
  },
  shoppedActivity: { en: 'Shopped Online & In-Store', fr: 'Acheter en ligne et en magasin' },
};
export type HistoryKind = keyof typeof HISTORY_NAMES;

/** Finds the kind of a history entry by its name. The programme sends fixed names in the app's language. */
export function getTransactionKeys(name: string): HistoryKind | undefined {
  const language = isFrench() ? 'fr' : 'en';
  return (Object.keys(HISTORY_NAMES) as HistoryKind[]).find((kind) => HISTORY_NAMES[kind][language] === name);
}

/** Phone number of the loyalty programme's customer service. */
export const getLoyaltyPhoneNumber = (): string =>
  getBuildSetting(isUSA() ? 'LOYALTY_PHONE_US' : 'LOYALTY_PHONE_CA') ?? '';
