import { getBrand } from '@/config/brand';
import { BRAND, COUNTRY } from '@/constants/app';
import type { ReviewFormEntry, ReviewFormField } from '@/domain/review';
import { getLocale } from '@/localisation/locale';
import { formData } from '@/utilities/formData';

import { withoutNulls } from '../http/answers';
import { ApiGo } from '../http/ApiGo';

const origin = () => ({ locale: getLocale(), country: COUNTRY, brand: getBrand() });

/** A form as the review service defines it for a product. */
export interface ReviewFormDefinition {
  /** In drawing order. */
  formFields: ReviewFormEntry[];
  /** By id; each is a value of the review. */
  fields: Record<string, ReviewFormField>;
}

/** Forms go by the product of all colours. */
export async function getFormFields(masterProductId: string): Promise<ReviewFormDefinition> {
  const params = { productId: masterProductId, ...origin() };
  // Fields begin with an empty text, and go back with it. So does a choice that hasn't been made.
  const options = { params, parseReviver: withoutNulls };
  return (await ApiGo.get<ReviewFormDefinition>('/gcf/bvGetSubmitReviewForm', options)).data;
}

export interface SubmissionAnswer {
  isDuplicateSubmission?: boolean;
  hasErrors?: boolean;
  /** By field, the first one first. */
  formErrors?: Record<string, { Code?: string; Message?: string }>;
}

export async function postReview(
  productId: string | number,
  values: object,
  userId: string | null,
): Promise<SubmissionAnswer> {
  const body = { ...values, productId: String(productId), userId, ...origin() };
  return (await ApiGo.post<SubmissionAnswer>('/gcf/bvSubmitReviewForm', body)).data;
}

/** Whether the service has a review of the product by this customer, also one from another device. */
export async function getDuplicationReview(productId: string, userId: string): Promise<boolean> {
  const params = { productId, userId, country: COUNTRY, brand: BRAND };
  const { data } = await ApiGo.get<{ Errors?: { Message?: string }[] }>('/gcf/bvCheckForDuplicationReview', { params });
  return data.Errors?.[0]?.Message === 'Duplicate submission';
}

interface UploadAnswer {
  file: {
    HasErrors?: boolean;
    FormErrors?: { FieldErrors?: { photo?: { Message?: string } } };
    Photo?: { Sizes?: { thumbnail?: { Url?: string } } };
  };
}

/** Up to 10 MB over a slow connection. */
const PHOTO_LIMIT_MS = 120_000;

export async function uploadPhoto(file: Blob): Promise<UploadAnswer> {
  const body = formData({ file, ...origin() });
  return (await ApiGo.post<UploadAnswer>('/gcf/bvUploadPhotos', body, { timeout: PHOTO_LIMIT_MS })).data;
}
