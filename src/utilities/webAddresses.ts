import { isTovrin } from '@/config/brand';
import { getCountry, isCanada } from '@/config/country';
import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import {
  FAQ,
  MOBILE_STORE_KESTRINE,
  MOBILE_STORE_TOVRIN,
  PRIVACY_POLICY,
  RETURN_POLICY,
  SHIPPING_POLICY,
  TERMS_AND_CONDITIONS,
} from '@/constants/app';
import { URLS } from '@/constants/urls';
import { getLocale, getLocaleForSalesforce, isFrench } from '@/localisation/locale';
import { os } from '@/platform/os';

const POLICY_FILES = {
  [FAQ]: 'FAQ.html',
  [TERMS_AND_CONDITIONS]: 'terms-condition.html',
  [PRIVACY_POLICY]: 'privacy-policy.html',
  [RETURN_POLICY]: 'return-policy.html',
  [SHIPPING_POLICY]: 'shipping-policy.html',
} as const;

/** Appends query parameters. `address` may already have a query. */
export const withQuery = (address: string, query: Record<string, string>): string =>
  `${address}${address.includes('?') ? '&' : '?'}${new URLSearchParams(query)}`;

const brandPrefix = () => (isTovrin() ? 'tov' : 'kst');

/** URL of a policy or help page in the brand's web store. */
export function getExternalLink(page: keyof typeof POLICY_FILES): string {
  // `WEB_ROOT` contains "ca" even in builds for the United States, but their policy pages are below "us".
  const root = (URLS.WEB_ROOT ?? '').replace('/fr-ca', '').replace('/ca', '').replace('/us', '');
  const segment = isFrench() && isCanada() ? 'fr-ca' : getCountry().toLowerCase();
  return `${root}/${segment}/${brandPrefix()}-${POLICY_FILES[page]}`;
}

/** URL of a page in the brand's web store. `page` is the file name without the brand's prefix. */
export function getWebURL(page: string): string {
  const host = (isTovrin() ? MOBILE_STORE_TOVRIN : MOBILE_STORE_KESTRINE)?.replace('/{locale}', '');
  const country = getCountry().toLowerCase();
  return `${host}/${isFrench() ? `fr-${country}` : country}/${brandPrefix()}-${page}`;
}

/** URL of this app in the App Store or on Google Play. */
export function getAppStoreURL(): string {
  return URLS.LINK_MAP[os][isCanada() ? 'ca' : 'us'][isTovrin() ? 'tov' : 'kst'];
}

export const getProductURL = (productId: string): string => `${URLS.WEB_ROOT}/p/${encodeURIComponent(productId)}.html`;

export function getShopHomeContentURL(): string {
  return (isTovrin() ? URLS.WAGTAIL_SHOPHOME_TOVRIN : URLS.WAGTAIL_SHOPHOME_KESTRINE) + getLocale().toUpperCase();
}

export function getCategoryContentURL(): string {
  return (isTovrin() ? URLS.WAGTAIL_CATEGORY_TOVRIN : URLS.WAGTAIL_CATEGORY_KESTRINE) + getLocale().toUpperCase();
}

export const getSyteContentURL = (): string => (isTovrin() ? URLS.WAGTAIL_SYTE_TOVRIN : URLS.WAGTAIL_SYTE_KESTRINE);

export function getCategoryStoriesURL(): string {
  const root = getSetting(RemoteConfigKeys.BRAND_PUBLIC_API).replace('{locale}', getLocaleForSalesforce());
  return `${root}/Stories-Show`;
}
