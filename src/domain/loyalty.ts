/** The tiers as the programme spells them, the lowest first. */
export const LOYALTY_TIERS = { TIER_1: 'Tier 1', TIER_2: 'Tier 2', TIER_3: 'Tier 3' } as const;

export const DiscountType = { AMOUNT: 'AMOUNT', PERCENTAGE: 'PERCENTAGE' } as const;

/** The activities of the programme, as it spells them. Not all of them earn points today. */
export const WaysToEarnPoints = {
  CREATE_ACCOUNT: 'CreateAccount',
  SUBSCRIBE: 'Subscribe',
  PUBLISH_PHOTO: 'PublishPhoto',
  DOWNLOAD_APP: 'DownloadApp',
  LEAVE_REVIEW: 'LeaveAReview',
  BIRTHDAY_GIFT: 'BirthdayGift',
  MAKE_A_PURCHASE: 'MakeAPurchase',
  SHOP_BOTH: 'ShopBoth',
  ENABLE_NOTIFICATIONS: 'EnableNotifications',
  SMS_OPT_IN: 'smsOptIn',
} as const;

// What tells codes apart, in letters of any case: those by which points pay for a part of the bag, and birthday gifts.
export const CASH_OFF_PROMO_IDENTIFIER = 'cashoff';
export const BDAY_PROMO_IDENTIFIER = 'bday';

/** A reward that the member may use now. */
export interface EligibleReward {
  /** Promo code, and what the barcode for the till holds. */
  id?: string;
  /** Short description. Words in it tell what kind of reward it is. */
  text?: string;
  desc?: string;
  discountType?: keyof typeof DiscountType;
  title?: string;
  modalTitle?: string;
  modalSubtitle?: string;
  mainTextLine1?: string;
  mainTextLine2?: string;
  finePrintLine1?: string;
  finePrintLine2?: string;
}

/** What a member has done once and for all, some of it per brand. */
export type LoyaltyActivity =
  | 'downloadedAppKST'
  | 'downloadedAppTOV'
  | 'emailSubscribedKST'
  | 'emailSubscribedTOV'
  | 'pushNotificationsKST'
  | 'pushNotificationsTOV'
  | 'shopWebOrApp'
  | 'shopStore'
  | 'birthdayInTwoWeeks';
export type LoyaltyActivities = Partial<Record<LoyaltyActivity, boolean>>;

/** The record as the shop keeps it with the customer. Any part may be missing or null. */
export interface LoyaltyRecord {
  qualifying?: { level?: string; points?: { balance?: number } };
  nonQualifying?: { points?: { balance?: number } };
  /** ISO 8601, with or without a time. */
  enrollmentDate?: string;
  eligibleRewards?: EligibleReward[];
  nonTransactionalActivities?: LoyaltyActivities;
}

/** A row of the points history. */
export interface PointsEntry {
  /** One of the programme's fixed texts, in the member's language. */
  name: string;
  /** Below 0 when points were taken. */
  rewardPoints: number;
  /** MM/DD/YYYY in every language. */
  date?: { formattedShortDate?: string };
}
