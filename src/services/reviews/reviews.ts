import { Parser } from 'htmlparser2';

import { getBrand } from '@/config/brand';
import { BAZAARVOICE_DEFAULT_LIMIT, BRAND, COUNTRY } from '@/constants/app';
import { BAZAAR_VOICE_FEEDBACK, REVIEW_SORT_PARAMS, REVIEW_SORT_TYPES } from '@/constants/reviews';
import type { Review, ReviewDirection, ReviewGallery, ReviewOrder } from '@/domain/review';
import { getLocale, type Language } from '@/localisation/locale';

import { asNumber, asText, listOf } from '../http/answers';
import { ApiGo } from '../http/ApiGo';

// The service behind the gateway keeps reviews by brand, country and language.

/** What a review sums up to: part of the product page. */
export interface ReviewSummary {
  averageRating: number;
  averageFit: number;
  reviewCount: number;
  /** From so many reviews on the fit is shown. */
  minReviewCount: number;
  graphPercentage: number[];
}

export async function getGeneralReviewData(productId: string): Promise<{ data: Partial<ReviewSummary> }> {
  const params = { productId, country: COUNTRY, brand: BRAND };
  const { data } = await ApiGo.get<Partial<ReviewSummary>>('/gcf/bvGetGraphInfo', { params });
  const [averageRating, averageFit] = [asNumber(data.averageRating), asNumber(data.averageFit)];
  return { data: { ...data, averageRating, averageFit, reviewCount: asNumber(data.reviewCount) } };
}

const readReviews = listOf<Review>('review', { id: asText, rating: asNumber, submitDate: asText });

export const directionOf = (order: ReviewOrder): ReviewDirection =>
  order === REVIEW_SORT_TYPES.LOWEST_TO_HIGHEST ? REVIEW_SORT_PARAMS.ASCENDANT : REVIEW_SORT_PARAMS.DESCENDANT;

interface ReviewsRequest {
  productId: string;
  keyword?: string;
  order?: ReviewOrder;
  direction?: ReviewDirection;
  /** Only reviews with so many stars. */
  ratings?: readonly number[];
  limit?: number;
}

export interface ReviewsAnswer {
  /** The first ones of all that match. */
  reviews: Review[];
  totalSearchResults: number;
}

export async function getRating(request: ReviewsRequest): Promise<ReviewsAnswer> {
  const { productId, keyword = '', order = REVIEW_SORT_TYPES.MOST_RECENT, ratings = [], limit } = request;
  const { direction = directionOf(order) } = request;
  const { data } = await ApiGo.get<Partial<ReviewsAnswer>>('/gcf/bvGetRatings', {
    params: {
      productId,
      keyword,
      [order === REVIEW_SORT_TYPES.MOST_RECENT ? 'sortByDate' : 'sortByRating']: direction,
      filterRating: `[${ratings.join(',')}]`,
      limit: limit || BAZAARVOICE_DEFAULT_LIMIT,
      offset: 0,
      country: COUNTRY,
      brand: BRAND,
    },
  });
  return { reviews: readReviews(data.reviews), totalSearchResults: data.totalSearchResults ?? 0 };
}

/** Translations come as HTML, which has other signs for apostrophes and the like. */
export async function getReviewTranslation(text: string, target: Language): Promise<string> {
  if (!text) return text;
  const { data } = await ApiGo.get<unknown>('/gcf/googletranslate', { params: { text, target } });
  const words: string[] = [];
  // The client parses a translation such as "42" as a number: make it a text again.
  new Parser({ ontext: (part) => words.push(part) }).end(String(data ?? text));
  return words.join('');
}

const readPhotos = listOf<ReviewGallery['photos'][number]>('photo of a review', { photoUrl: asText, reviewId: asText });

/** An empty answer means that there are no photos. */
export async function bvGetProductPhotoGallery(productId: string): Promise<ReviewGallery> {
  const params = { productId, locale: getLocale(), brand: getBrand() };
  const { data } = await ApiGo.get<Partial<ReviewGallery> | ''>('/gcf/bvGetProductPhotoGallery', { params });
  return { photos: readPhotos(data && data.photos), reviews: (data && data.reviews) || {} };
}

const { HELPFULNESS, POSITIVE } = BAZAAR_VOICE_FEEDBACK;
export type Vote = (typeof BAZAAR_VOICE_FEEDBACK)['HELPFULNESS' | 'INAPPROPRIATE'];

export const postBazaarVoiceFeedback = (reviewId: string, vote: Vote) =>
  ApiGo.post<unknown>('/gcf/bvFeedbackReview', {
    feedbackType: vote,
    contentId: reviewId,
    vote: vote === HELPFULNESS ? POSITIVE : '',
    locale: getLocale(),
    brand: getBrand(),
  });
