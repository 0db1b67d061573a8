import { isTovrin } from '@/config/brand';
import { toSentenceCase } from '@/utilities/texts';

/** Formats a product's name for tiles. */
export const getProductName = (name: string | undefined): string =>
  isTovrin() ? toSentenceCase(name) : (name ?? '').toUpperCase();
