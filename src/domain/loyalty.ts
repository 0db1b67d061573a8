/** Tier names of the loyalty programme, lowest first. */
export const LOYALTY_TIERS = { TIER_1: 'Tier 1', TIER_2: 'Tier 2', TIER_3: 'Tier 3' } as const;

export const DiscountType = { AMOUNT: 'AMOUNT', PERCENTAGE: 'PERCENTAGE' } as const;

/** Names of activities in the loyalty programme. `mapCompletedActivities` selects those that the app shows. */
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

/** Promo codes for redeemed points contain this text, in upper or lower case. */
export const CASH_OFF_PROMO_IDENTIFIER = 'cashoff';
/** Promo codes for birthday gifts contain this text, in upper or lower case. */
export const BDAY_PROMO_IDENTIFIER = 'bday';

/** A reward that the member may use now. */
export interface EligibleReward {
  /** Promo code. Also the content of the barcode that stores scan. */
  id?: string;
  /** Short description. The app derives the kind of reward from words in this text. */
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

/** Flags for a member's activities. Some exist once per brand. */
type LoyaltyActivity =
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

/** The customer's loyalty record in the shop. Any field may be missing. */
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
  /** The reason for the change of points, such as "Purchase", in the app's language. */
  name: string;
  /** Negative if points were deducted. */
  rewardPoints?: number;
  /** MM/DD/YYYY in every language. */
  date?: { formattedShortDate?: string };
}
