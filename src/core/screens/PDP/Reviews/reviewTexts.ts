import { format } from 'date-fns/format';
import { isValid } from 'date-fns/isValid';

import type { Review } from '@/domain/review';
import { mergedTranslator } from '@/localisation';
import { getLanguage, isFrench } from '@/localisation/locale';

/** Formats the date in the device's time zone. French dates ignore `day`. */
export function getReviewDate({ submitDate }: Pick<Review, 'submitDate'>, day: '2-digit' | 'numeric'): string {
  const date = new Date(submitDate);
  if (!isValid(date)) return '';
  if (isFrench()) return format(date, 'd MMMM yyyy');
  return format(date, day === '2-digit' ? 'MMMM dd, yyyy' : 'MMMM d, yyyy');
}

/** Lines such as "Height: 5'4"", for the values that the reviewer has given. */
export const getBuild = ({ height, weight }: Review): string[] => [
  ...(height?.ValueLabel ? [`${mergedTranslator.t('PDP.reviews.height')}: ${height.ValueLabel}`] : []),
  ...(weight?.ValueLabel ? [`${mergedTranslator.t('PDP.reviews.weight')}: ${weight.ValueLabel}`] : []),
];

export const getSizeOrdered = ({ sizeOrdered }: Review): string | undefined =>
  sizeOrdered?.Value && `${mergedTranslator.t('PDP.reviews.sizeOrdered')}: ${sizeOrdered.Value}`;

export const isForeign = ({ locale, reviewText }: Review): boolean =>
  !!reviewText && !!locale && locale.split('_')[0] !== getLanguage();

export const getShownTitle = (review: Review) => (review.isTranslated ? review.translatedTitle : review.title);
export const getShownText = (review: Review) => (review.isTranslated ? review.translatedReview : review.reviewText);

/** Formats a number of reviews, such as "1 review" or "12 reviews". */
export const countReviews = (count: number): string =>
  `${count} ${mergedTranslator.t('PDP.reviews.total')}${count > 1 ? 's' : ''}`;

/** Formats an average rating, such as "4.3", or "4,3" in French. */
export const getAverage = (rating: number): string => rating.toFixed(1).replace('.', isFrench() ? ',' : '.');
