import { Parser } from 'htmlparser2';

import { getBrand } from '@/config/brand';
import { BAZAARVOICE_DEFAULT_LIMIT, BAZAARVOICE_MAX_LIMIT, BRAND, COUNTRY } from '@/constants/app';
import { BAZAAR_VOICE_FEEDBACK, REVIEW_SORT_PARAMS, REVIEW_SORT_TYPES } from '@/constants/reviews';
import type { Review, ReviewDirection, ReviewGallery, ReviewOrder } from '@/domain/review';
import { getLocale, type Language } from '@/localisation/locale';

import { ApiGo } from '../http/ApiGo';
import { asNumber, asText, listOf } from '../http/responseFields';

/** Summary of a product's reviews, shown on the product page. */
export interface ReviewSummary {
  averageRating: number;
  averageFit: number;
  reviewCount: number;
  /** The fit is shown only if there are at least this many reviews. */
  minReviewCount: number;
  graphPercentage: number[];
}

export async function getGeneralReviewData(productId: string): Promise<{ data: Partial<ReviewSummary> }> {
  const params = { productId, country: COUNTRY, brand: BRAND };
  const { data } = await ApiGo.get<Partial<ReviewSummary>>('/gcf/bvGetGraphInfo', { params });
  const [averageRating, averageFit] = [asNumber(data.averageRating), asNumber(data.averageFit)];
  return { data: { ...data, averageRating, averageFit, reviewCount: asNumber(data.reviewCount) } };
}

const readEntries = listOf<Review>('review', { id: asText, submitDate: asText });
const readReviews = (sent: unknown): Review[] =>
  readEntries(sent).map((review) => ({ ...review, rating: asNumber(review.rating) }));

export const directionOf = (order: ReviewOrder): ReviewDirection =>
  order === REVIEW_SORT_TYPES.LOWEST_TO_HIGHEST ? REVIEW_SORT_PARAMS.ASCENDANT : REVIEW_SORT_PARAMS.DESCENDANT;

interface ReviewsRequest {
  productId: string;
  keyword?: string;
  order?: ReviewOrder;
  direction?: ReviewDirection;
  /** Star ratings to include. An empty list includes all. */
  ratings?: readonly number[];
  limit?: number;
}

export interface ReviewsResponse {
  /** The first matching reviews. */
  reviews: Review[];
  totalSearchResults: number;
}

export async function getRating(request: ReviewsRequest): Promise<ReviewsResponse> {
  const { productId, keyword = '', order = REVIEW_SORT_TYPES.MOST_RECENT, ratings = [], limit } = request;
  const { direction = directionOf(order) } = request;
  const { data } = await ApiGo.get<Partial<ReviewsResponse>>('/gcf/bvGetRatings', {
    params: {
      productId,
      keyword,
      [order === REVIEW_SORT_TYPES.MOST_RECENT ? 'sortByDate' : 'sortByRating']: direction,
      filterRating: `[${ratings.join(',')}]`,
      limit: Math.min(limit || BAZAARVOICE_DEFAULT_LIMIT, BAZAARVOICE_MAX_LIMIT),
      offset: 0,
      country: COUNTRY,
      brand: BRAND,
    },
  });
  return { reviews: readReviews(data.reviews), totalSearchResults: data.totalSearchResults ?? 0 };
}

/** Translates a text. The service returns HTML, so this also decodes entities such as apostrophes. */
export async function getReviewTranslation(text: string, target: Language): Promise<string> {
  if (!text) return text;
  const { data } = await ApiGo.get<unknown>('/gcf/googletranslate', { params: { text, target } });
  const words: string[] = [];
  // The HTTP client parses a response such as "42" as a number, so convert it back.
  new Parser({ ontext: (part) => words.push(part) }).end(String(data ?? text));
  return words.join('');
}

const readPhotos = listOf<ReviewGallery['photos'][number]>('photo of a review', { photoUrl: asText, reviewId: asText });

/** Loads the photos of a product's reviews. The response is empty if there are none. */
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
