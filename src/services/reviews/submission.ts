import { getBrand } from '@/config/brand';
import { BRAND, COUNTRY } from '@/constants/app';
import type { ReviewFormEntry, ReviewFormField } from '@/domain/review';
import { getLocale } from '@/localisation/locale';
import { formData } from '@/utilities/formData';

import { ApiGo } from '../http/ApiGo';
import { withoutNulls } from '../http/responseFields';

const origin = () => ({ locale: getLocale(), country: COUNTRY, brand: getBrand() });

/** The review form that the service defines for a product. */
export interface ReviewFormDefinition {
  /** In display order. */
  formFields: ReviewFormEntry[];
  /** The input fields, by the id under which their values are submitted. */
  fields: Record<string, ReviewFormField>;
}

/** Loads the review form. Forms belong to the master product, which covers all colours. */
export async function getFormFields(masterProductId: string): Promise<ReviewFormDefinition> {
  const params = { productId: masterProductId, ...origin() };
  // Keep empty texts, which the client usually removes: they are the initial values of fields and must be sent back.
  const options = { params, parseReviver: withoutNulls, requiredField: 'fields' };
  return (await ApiGo.get<ReviewFormDefinition>('/gcf/bvGetSubmitReviewForm', options)).data;
}

export interface SubmissionResponse {
  isDuplicateSubmission?: boolean;
  hasErrors: boolean;
  /** Errors by field id. The app shows the first one. */
  formErrors?: Record<string, { Code?: string; Message?: string }>;
}

export async function postReview(
  productId: string | number,
  values: object,
  userId: string | null,
): Promise<SubmissionResponse> {
  const body = { ...values, productId: String(productId), userId, ...origin() };
  const options = { requiredField: 'hasErrors' };
  return (await ApiGo.post<SubmissionResponse>('/gcf/bvSubmitReviewForm', body, options)).data;
}

/** Whether this customer has already reviewed the product, on any device. */
export async function getDuplicationReview(productId: string, userId: string): Promise<boolean> {
  const params = { productId, userId, country: COUNTRY, brand: BRAND };
  const { data } = await ApiGo.get<{ Errors?: { Message?: string }[] }>('/gcf/bvCheckForDuplicationReview', { params });
  return data.Errors?.[0]?.Message === 'Duplicate submission';
}

interface UploadResponse {
  file: {
    HasErrors?: boolean;
    FormErrors?: { FieldErrors?: { photo?: { Message?: string } } };
    Photo?: { Sizes?: { thumbnail?: { Url?: string } } };
  };
}

/** Timeout for a photo of 10 MB on a slow connection. */
const PHOTO_LIMIT_MS = 120_000;

export async function uploadPhoto(file: Blob): Promise<UploadResponse> {
  const body = formData({ file, ...origin() });
  return (await ApiGo.post<UploadResponse>('/gcf/bvUploadPhotos', body, { timeout: PHOTO_LIMIT_MS })).data;
}
