import { isTovrin } from '@/config/brand';

export const toSentenceCase = (text: string | undefined): string =>
  text ? text.charAt(0).toUpperCase() + text.slice(1).toLowerCase() : '';

/** The name as tiles write it. */
export const getProductName = (name: string | undefined): string =>
  isTovrin() ? toSentenceCase(name) : (name ?? '').toUpperCase();
