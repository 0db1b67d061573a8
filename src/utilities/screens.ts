import { getBuildSetting } from '@/config/buildSettings';
import { Countries } from '@/config/country';
import { PriceType } from '@/constants/app';
import { isiOS } from '@/constants/device';
import { thresholdHeartCount } from '@/constants/styles';
import { mergedTranslator } from '@/localisation';
import { startAttribution } from '@/platform/attribution';
import { LogService } from '@/runtime/LogService';

import { isPrice, writePrice } from './prices';

export { getWebURL } from './addresses';
export { generateBarcodeImage } from './barcode';
export { compareHelper } from './compareHelper';

// --- Prices. "$12.50", in French "12,50$" without a blank; `general.ts` writes it with one.

export function formatPrice(value?: unknown): string | undefined {
  const amount = value ?? 0;
  return isPrice(amount) ? writePrice(amount, '$') : undefined;
}

export function formatPriceWithZeroSubstitute(value: unknown, substitute: string): string | undefined {
  return value === 0 ? substitute : formatPrice(value);
}

interface PriceItem {
  promotionPrice?: number;
  c_promotionalPrice?: number;
  salePrice?: number;
  listPrice?: number;
  finalPrice?: number;
}

/** The price that holds for an item. */
export function getItemPrice(item: PriceItem): number | undefined {
  return item.promotionPrice ?? item.c_promotionalPrice ?? item.salePrice ?? item.listPrice;
}

export function minPrice({ salePrice, listPrice, promotionPrice, finalPrice }: PriceItem): number {
  const prices = [salePrice, listPrice, promotionPrice, finalPrice].filter((price) => typeof price === 'number');
  return prices.length ? Math.min(...prices) : 0;
}

/** The amount in a price text; "free" and "gratuit" are 0. */
export function parsePrice(text: string): number {
  const isFree = Object.values<string>(PriceType).includes(text.toLowerCase());
  return isFree ? 0 : Number.parseFloat(text.replace(/[^\d.]/g, '')) || 0;
}

// --- Texts

/** 1K, 1.2K+, 10K+. Below a thousand the fallback: what was shown so far. */
export function getWishlistCountDisplayValue<Fallback>(count: number, fallback: Fallback): string | Fallback {
  const { ONE_THOUSANDS, TEN_K, TEN_K_PLUS, K, K_PLUS } = thresholdHeartCount;
  if (count < ONE_THOUSANDS) return fallback;
  if (count >= 10 * ONE_THOUSANDS) return count > 10 * ONE_THOUSANDS ? TEN_K_PLUS : TEN_K;
  return `${Math.floor(count / 100) / 10}${count % 100 ? K_PLUS : K}`;
}

/** A postal code as it is typed. */
export function handleZipCode(text: string, country: string): string | undefined {
  if (country === Countries.USA) {
    const code = text.replace(/[^\d-]/g, '');
    const isOpen = code.length > 5 && !code.includes('-');
    return (isOpen ? `${code.slice(0, 5)}-${code.slice(5)}` : code).slice(0, 10);
  }
  if (country === Countries.Canada) {
    const code = text.toUpperCase().replace(/[^A-Z\d]/g, '');
    return code.length > 3 ? `${code.slice(0, 3)} ${code.slice(3)}` : code;
  }
  return undefined;
}

export function getFilterButtonText(count: number): string {
  if (!(count > 0)) return mergedTranslator.t('PLP.filter.inactiveButton');
  return `${mergedTranslator.t('PLP.filter.view')}${count}${mergedTranslator.t('PLP.filter.items')}`;
}

// --- Requests

/** Tries again at once after a failure, and fails with the last one. */
export async function executeWithRetry<Result>(operation: () => Promise<Result>, tries = 3): Promise<Result> {
  let failure: unknown;
  for (let attempt = 0; attempt < tries; attempt += 1) {
    try {
      return await operation();
    } catch (error) {
      failure = error;
    }
  }
  throw failure;
}

/** A multipart body with the entries that hold something. */
export function formData(fields: Readonly<Record<string, unknown>>): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    // A phone also takes {uri, name, type} for a file, which the type of a browser doesn't know.
    if (value) body.append(name, value as string | Blob);
  }
  return body;
}

/** Starts attribution. The app goes on without it. */
export function initializeAppsflyer(): void {
  const setting = (name: string) => getBuildSetting(name) ?? '';
  try {
    startAttribution({
      devKey: setting(isiOS() ? 'APPS_FLYER_IOS_DEV_KEY' : 'APPS_FLYER_ANDROID_DEV_KEY'),
      appId: setting(isiOS() ? 'APPS_FLYER_IOS_APP_ID' : 'APP_ID'),
      isDebug: false,
      onInstallConversionDataListener: true,
      onDeepLinkListener: true,
      timeToWaitForATTUserAuthorization: 10,
    });
  } catch (error) {
    LogService.error('AppsFlyer', 'Error while initializing  AppsFlyer', error);
  }
}

// --- Lists, dates, navigation

/** Whether the start, by default now, is at or after the end. */
export function compareDates({ startDate, endDate }: { startDate?: Date; endDate: Date }): boolean {
  return (startDate ?? new Date()).getTime() >= endDate.getTime();
}

interface ProductWithVariants {
  variants?: readonly { variation_values?: { size?: string } }[];
}

export function getSizeIfOneVariant({ variants = [] }: ProductWithVariants): string | null | undefined {
  return variants.length === 1 ? variants[0]?.variation_values?.size : null;
}

/** A key for a row of a list, not an id of anything. */
export const keyGenerator = (): string => `_${Math.random().toString(36).slice(2, 11)}`;

interface BackNavigation {
  canGoBack: () => boolean;
  goBack: () => void;
}

export function goBackMultipleTimes(navigation: BackNavigation, count: number): void {
  for (let step = 0; step < count && navigation.canGoBack(); step += 1) navigation.goBack();
}

export function mapArrayToObject<Item>(list: readonly Item[], prefix: string): Record<string, Item> {
  return Object.fromEntries(list.map((item, index) => [`${prefix}${index}`, item]));
}
