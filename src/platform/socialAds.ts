import * as own from './ownServices/socialAds';
import { mayTrack } from './tracking';
import { hasSocialAds, ignoringErrors, socialAdsLibrary } from './vendors';

type Params = Record<string, string | number>;

/** The service accepts texts and numbers only. */
const plain = (params: own.Params = {}) =>
  Object.fromEntries(
    Object.entries(params).filter(([, value]) => typeof value === 'string' || typeof value === 'number'),
  ) as Params;

type Library = NonNullable<ReturnType<typeof socialAdsLibrary>>;

const ifAllowed = (log: (library: Library) => void) =>
  ignoringErrors(async () => {
    const library = (await mayTrack()) && socialAdsLibrary();
    if (library) log(library);
  });

export function logSocialEvent(name: string, valueOrParams?: number | own.Params, params?: own.Params): void {
  if (!hasSocialAds) return own.logSocialEvent(name, valueOrParams, params);
  ifAllowed((library) =>
    typeof valueOrParams === 'number'
      ? library.logEvent(name, valueOrParams, plain(params))
      : library.logEvent(name, plain(valueOrParams)),
  );
}

export function logSocialPurchase(amount: number, currency: string, params?: own.Params): void {
  if (!hasSocialAds) return own.logSocialPurchase(amount, currency, params);
  ifAllowed((library) => library.logPurchase(amount, currency, plain(params)));
}
