import * as own from './ownServices/socialAds';
import { socialAdsLibrary } from './vendors';

type Params = Record<string, string | number>;

/** The service takes texts and numbers only. */
const plain = (params: own.Params = {}) =>
  Object.fromEntries(
    Object.entries(params).filter(([, value]) => typeof value === 'string' || typeof value === 'number'),
  ) as Params;

export function logSocialEvent(name: string, valueOrParams?: number | own.Params, params?: own.Params): void {
  const library = socialAdsLibrary();
  if (!library) return own.logSocialEvent(name, valueOrParams, params);
  if (typeof valueOrParams === 'number') library.logEvent(name, valueOrParams, plain(params));
  else library.logEvent(name, plain(valueOrParams));
}

export function logSocialPurchase(amount: number, currency: string, params?: own.Params): void {
  const library = socialAdsLibrary();
  if (library) library.logPurchase(amount, currency, plain(params));
  else own.logSocialPurchase(amount, currency, params);
}
