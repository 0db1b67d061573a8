import type { REVIEW_SORT_PARAMS, REVIEW_SORT_TYPES } from '@/constants/reviews';

/** What a customer says about a product. */
export interface Review {
  id: string;
  /** Stars, from 1 to 5. */
  rating: number;
  title?: string;
  reviewText?: string;
  userNickname?: string;
  submitDate: string;
  /** Such as "fr_CA": the language it is written in. */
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
  /** The translation is held only while it is shown. */
  isTranslated?: boolean;
  translatedTitle?: string | null;
  translatedReview?: string | null;
}

export interface ReviewPicture {
  normalUrl?: string;
  photoUrl?: string;
}

/** All photos that customers took of a product, and the reviews that they belong to. */
export interface ReviewGallery {
  photos: { photoUrl: string; reviewId: string }[];
  reviews: Record<string, Review>;
}

export type ReviewOrder = (typeof REVIEW_SORT_TYPES)[keyof typeof REVIEW_SORT_TYPES];
export type ReviewDirection = (typeof REVIEW_SORT_PARAMS)[keyof typeof REVIEW_SORT_PARAMS];

/** What a field of the review form is, as the review service defines it. */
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
  /** Of a slider: its values say in order which options are labelled. */
  OptionDisplay?: Record<string, boolean>;
  Message?: string;
  Hidden?: boolean;
}

/** An entry of the form in drawing order: a field, or a container of entries. */
export interface ReviewFormEntry {
  Type: string;
  Id?: string;
  /** Its key inside a container. */
  _id?: string;
  Label?: string;
  /** Of the photo entry: the field that takes each slot's address. */
  Fields?: (ReviewFormEntry & { urlField?: string })[];
  data?: ReviewFormField;
}
