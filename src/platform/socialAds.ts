import * as own from './ownServices/socialAds';
import { mayTrack } from './tracking';
import { ignoringErrors, socialAdsLibrary } from './vendors';

type Params = Record<string, string | number>;

/** The service accepts texts and numbers only. */
const plain = (params: own.Params = {}) =>
  Object.fromEntries(
    Object.entries(params).filter(([, value]) => typeof value === 'string' || typeof value === 'number'),
  ) as Params;

const ifAllowed = (log: () => void) => ignoringErrors(async () => (await mayTrack()) && log());

export function logSocialEvent(name: string, valueOrParams?: number | own.Params, params?: own.Params): void {
  const library = socialAdsLibrary();
  if (!library) return own.logSocialEvent(name, valueOrParams, params);
  ifAllowed(() =>
    typeof valueOrParams === 'number'
      ? library.logEvent(name, valueOrParams, plain(params))
      : library.logEvent(name, plain(valueOrParams)),
  );
}

export function logSocialPurchase(amount: number, currency: string, params?: own.Params): void {
  const library = socialAdsLibrary();
  if (!library) return own.logSocialPurchase(amount, currency, params);
  ifAllowed(() => library.logPurchase(amount, currency, plain(params)));
}
