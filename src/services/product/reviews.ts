import { getBrand } from '@/config/brand';
import { BAZAARVOICE_DEFAULT_LIMIT, BRAND, COUNTRY } from '@/constants/app';
import { isAndroid } from '@/constants/device';
import { getLocale } from '@/localisation/locale';
import { isBrowser } from '@/platform/os';
import { formData } from '@/utilities/formData';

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

export const getGeneralReviewData = (productId: string) =>
  ApiGo.get<ReviewSummary>('/gcf/bvGetGraphInfo', { params: { productId, country: COUNTRY, brand: BRAND } });

interface RatingsRequest {
  productId: string;
  keyword?: string;
  /** "mostRecent" sorts by date, anything else by rating. */
  sortValue?: string;
  order?: string;
  ratings?: readonly number[];
  limit?: number;
}

export async function getRating<Answer>(request: RatingsRequest): Promise<Answer> {
  const { productId, keyword = '', sortValue = '', order = '', ratings = [], limit } = request;
  const { data } = await ApiGo.get<Answer>('/gcf/bvGetRatings', {
    params: {
      productId,
      keyword,
      [sortValue === 'mostRecent' ? 'sortByDate' : 'sortByRating']: order,
      filterRating: `[${ratings.join(',')}]`,
      limit: limit || BAZAARVOICE_DEFAULT_LIMIT,
      offset: 0,
      country: COUNTRY,
      brand: BRAND,
    },
  });
  return data;
}

export const getReviewTranslation = (text: string, target: string) =>
  ApiGo.get<string>('/gcf/googletranslate', { params: { text, target } });

/** Whether the customer has reviewed the product before. */
export async function getDuplicationReview<Answer>(productId: string, userId: string): Promise<Answer> {
  const params = { productId, userId, country: COUNTRY, brand: BRAND };
  return (await ApiGo.get<Answer>('/gcf/bvCheckForDuplicationReview', { params })).data;
}

/** The form with which a product is reviewed. */
export const getFormFields = <Answer>(productId: string) =>
  ApiGo.get<Answer>('/gcf/bvGetSubmitReviewForm', {
    params: { productId, country: COUNTRY, locale: getLocale(), brand: getBrand() },
  });

export const postReview = <Answer>(productId: string | number, values: object, userId: string) =>
  ApiGo.post<Answer>('/gcf/bvSubmitReviewForm', {
    ...values,
    productId: String(productId),
    userId,
    locale: getLocale(),
    country: COUNTRY,
    brand: getBrand(),
  });

interface ReviewPhoto {
  uri: string;
  fileName: string;
  type: string;
}

async function fileOf({ uri, fileName, type }: ReviewPhoto) {
  if (isBrowser) return new File([await (await fetch(uri)).blob()], fileName, { type });
  return { uri: isAndroid() ? uri : uri.replace(/^file:\/\//, ''), name: fileName, filename: fileName, type };
}

export async function uploadPhoto<Answer>(photo: ReviewPhoto) {
  const file = await fileOf(photo);
  const body = formData({ file, brand: getBrand(), locale: getLocale(), country: COUNTRY });
  return ApiGo.post<Answer>('/gcf/bvUploadPhotos', body);
}

export const bvGetProductPhotoGallery = <Answer>(productId: string) =>
  ApiGo.get<Answer>('/gcf/bvGetProductPhotoGallery', {
    params: { productId, locale: getLocale(), brand: getBrand() },
  });

export const postBazaarVoiceFeedback = (feedbackType: string, vote: string, contentId: string) =>
  ApiGo.post<unknown>('/gcf/bvFeedbackReview', {
    feedbackType,
    contentId,
    vote,
    locale: getLocale(),
    brand: getBrand(),
  });
