import { isTovrin } from '@/config/brand';
import { toSentenceCase } from '@/utilities/texts';

/** The name as tiles write it. */
export const getProductName = (name: string | undefined): string =>
  isTovrin() ? toSentenceCase(name) : (name ?? '').toUpperCase();
