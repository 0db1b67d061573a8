import type { REVIEW_SORT_PARAMS, REVIEW_SORT_TYPES } from '@/constants/reviews';

/** A customer's review of a product. */
export interface Review {
  id: string;
  /** Stars, from 1 to 5. Missing if the customer gave none. */
  rating?: number;
  title?: string;
  reviewText?: string;
  userNickname?: string;
  submitDate: string;
  /** Language of the review, such as "fr_CA". */
  locale?: string;
  verified?: boolean;
  photos?: ReviewPicture[];
  height?: { ValueLabel?: string };
  weight?: { ValueLabel?: string };
  sizeOrdered?: { Value?: string };
  /** From 1 (small) to 5 (large). */
  HowDoesItFit?: { Value?: number | string };
  /** Out of 5. */
  qualityScale?: number;
  /** True while the app shows `translatedTitle` and `translatedReview` instead of the original texts. */
  isTranslated?: boolean;
  translatedTitle?: string | null;
  translatedReview?: string | null;
}

interface ReviewPicture {
  normalUrl?: string;
  photoUrl?: string;
}

/** All customer photos of a product, and their reviews by id. */
export interface ReviewGallery {
  photos: { photoUrl: string; reviewId: string }[];
  reviews: Record<string, Review>;
}

export type ReviewOrder = (typeof REVIEW_SORT_TYPES)[keyof typeof REVIEW_SORT_TYPES];
export type ReviewDirection = (typeof REVIEW_SORT_PARAMS)[keyof typeof REVIEW_SORT_PARAMS];

/** Definition of a field in the review form, as the review service sends it. */
export interface ReviewFormField {
  Id: string;
  Type: string;
  Label?: string;
  Required?: boolean;
  RequiredLabel?: string;
  MinLength?: number;
  MaxLength?: number;
  minValue?: number;
  maxValue?: number;
  Default?: unknown;
  defaultIndex?: number;
  incrementValueApp?: number;
  steps?: number;
  Options?: { Label?: string; Value: string; Selected?: boolean }[];
  /** Sliders only: whether to show the label of each option. The values are in the order of `Options`. */
  OptionDisplay?: Record<string, boolean>;
  Message?: string;
  Hidden?: boolean;
}

/** An entry of the review form: a field, or a container of entries. */
export interface ReviewFormEntry {
  Type: string;
  Id?: string;
  /** The entry's key inside its container. */
  _id?: string;
  Label?: string;
  /**
   * In a container: its entries. In a photo entry: one element for each photo that can be added. `urlField` is the id
   * of the field for the photo's URL.
   */
  Fields?: (ReviewFormEntry & { urlField?: string })[];
  data?: ReviewFormField;
}
