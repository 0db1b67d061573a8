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

/** Points of the year with which each tier begins. */
export const progressMarks = [0, 300, 600] as const;
export const MAXIMUM_TIER_POINTS = 600;

export const levels = [
  { number: 0, tier: LOYALTY_TIERS.TIER_1, name: 'member' },
  { number: 1, tier: LOYALTY_TIERS.TIER_2, name: 'memberPlus' },
  { number: 2, tier: LOYALTY_TIERS.TIER_3, name: 'vip' },
] as const;

/** An unknown tier counts as the first. */
export const getLevelNumber = (tier: string | undefined): number =>
  levels.find((level) => level.tier === tier)?.number ?? 0;

/** The names of the tiers, the lowest first. */
export const getLevelNames = (): string[] =>
  levels.map(({ name }) => mergedTranslator.t(`profile.loyalty.levels.${name}`));

/** Of the way to the highest tier, in per cent. */
export const percentageOfProgress = (qualifyingPoints: number): number =>
  Math.min(100, (qualifyingPoints * 100) / MAXIMUM_TIER_POINTS);

/**
 * The tier that the member reaches next, and what is missing. A tier is kept for a year, so the points may be
 * behind it: then the next one is still the one above the tier. Undefined for the highest.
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

/** For example "12/31/2026", or "31/12/2026" in French. */
export const formatShortDate = (date: Date): string =>
  format(date, isFrench() ? DATE_FORMAT_SHORT_FR : DATE_FORMAT_SHORT_US);

/** The day that a text names in this order, with any signs between the numbers; undefined when there is no such day. */
export function readShortDate(text: string, order: string): Date | undefined {
  const [first = 0, second = 0, year = 0] = text.split(/\D+/).map(Number);
  const [month, day] = order === DATE_FORMAT_SHORT_US ? [first, second] : [second, first];
  const date = new Date(year, month - 1, day);
  return isValid(date) && date.getMonth() === month - 1 && date.getDate() === day ? date : undefined;
}

export const isValidDateString = (text: string, order: string): boolean => !!readShortDate(text, order);

const MIDNIGHT_UTC = /T00:00(:00(\.0+)?)?(Z|[+-]00:?00)$/;

/**
 * The day by which points have to be earned: that of joining, in the year to come. A date without time is a local day,
 * and so is one at midnight UTC: in the evening the programme counts the next day already.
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

/** The activities whose completion the record of a member tells. */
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
  /** What it earns, as a text. */
  points: string;
  isCompleted: boolean;
}

/** The ways that are offered, in the order in which they are shown. */
export function mapCompletedActivities(done: LoyaltyActivities): WayToEarn[] {
  const brand = isKestrine() ? 'KST' : 'TOV';
  const isCompleted: Record<WaysToEarnPointsID, boolean | undefined> = {
    // Can be made again and again.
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

// The first that fits counts.
const REWARD_WORDS: [RewardKind, { en: string; fr: string }][] = [
  ['birthday', { en: 'birthday', fr: 'cadeau' }],
  ['shipping', { en: 'shipping', fr: 'livraison' }],
  ['redeem', { en: 'redeem', fr: 'échange' }],
  ['double', { en: 'double', fr: 'double' }],
];

/** The programme doesn't name the kind of a reward: a word in its text does. */
export function getRewardKind({ text = '' }: EligibleReward): RewardKind | undefined {
  const language = isFrench() ? 'fr' : 'en';
  return REWARD_WORDS.find(([, words]) => text.toLowerCase().includes(words[language]))?.[0];
}

/** What points buy in the bag, the best first. */
const REWARDS = [
  { points: 600, dollars: 20 },
  { points: 450, dollars: 15 },
  { points: 300, dollars: 10 },
  { points: 150, dollars: 5 },
];
export type RedeemableReward = (typeof REWARDS)[number];

export const findRewardWorth = (dollars: number): RedeemableReward | undefined =>
  REWARDS.find((reward) => reward.dollars === dollars);

/** A reward is for orders above this, in dollars. */
export const minThresholdExpend = ({ dollars }: RedeemableReward): number => dollars + 1;

/** Only the best that the points pay for can be had. */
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

/** The programme names the kind of an entry by a fixed text in the app's language. */
export function getTransactionKeys(name: string): HistoryKind | undefined {
  const language = isFrench() ? 'fr' : 'en';
  return (Object.keys(HISTORY_NAMES) as HistoryKind[]).find((kind) => HISTORY_NAMES[kind][language] === name);
}

/** The number of the programme's own service. */
export const getLoyaltyPhoneNumber = (): string =>
  getBuildSetting(isUSA() ? 'LOYALTY_PHONE_US' : 'LOYALTY_PHONE_CA') ?? '';
