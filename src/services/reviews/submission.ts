import { getBrand } from '@/config/brand';
import { BRAND, COUNTRY } from '@/constants/app';
import { isAndroid } from '@/constants/device';
import { getLocale } from '@/localisation/locale';
import { isBrowser } from '@/platform/os';
import { formData } from '@/utilities/formData';

import { ApiGo } from '../http/ApiGo';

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
