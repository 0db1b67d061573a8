import { mergedTranslator } from '@/localisation';

/** Describes the reviewers' average fit, from 1 (small) to 5 (large). Returns undefined for other values. */
export function getFitVerdict(averageFit: number): string | undefined {
  if (!(averageFit >= 1 && averageFit <= 5)) return undefined;
  if (averageFit < 2) return mergedTranslator.t('PDP.sizeAndFit.small');
  if (averageFit < 2.8) return mergedTranslator.t('PDP.sizeAndFit.smallSlightly');
  if (averageFit <= 3.2) return mergedTranslator.t('PDP.sizeAndFit.trueToSize');
  if (averageFit <= 4) return mergedTranslator.t('PDP.sizeAndFit.largeSlightly');
  return mergedTranslator.t('PDP.sizeAndFit.large');
}
