import { getBrandForDisplay } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import type { LoyaltyRecord, PointsEntry } from '@/domain/loyalty';
import { getLocaleForSalesforce } from '@/localisation/locale';
import { withShopperToken } from '@/services/authentication/commerceTokens';
import { brandCode } from '@/services/authentication/identityRecords';
import { withBasket } from '@/services/cart/baskets';
import { emailPreferencesUpdate, sendSubscriberKeyRequest } from '@/services/crmCustomerService';
import { plainClient } from '@/services/http/client';
import { cacheKey, OCAPI, uncached } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';
import { asNumber, asText, listOf, parseText } from '@/services/http/responseFields';

/** Loads the customer's loyalty record, if there is one. The request also makes the shop refresh that record. */
export async function getLoyaltyRecord(customerId: string): Promise<LoyaltyRecord | undefined> {
  const { data } = await OCAPI.get<{ c_loyaltyData?: string }>(`customers/${pathSegment(customerId)}`, {
    params: { c_loyalty_data_refresh: true, c_brand: getBrandForDisplay() },
  });
  // The text "null" is an empty record.
  return data.c_loyaltyData ? (parseText(data.c_loyaltyData) ?? {}) : undefined;
}

const readRows = listOf<PointsEntry>('row of the points history', { name: asText });
const readHistory = (sent: unknown): PointsEntry[] =>
  readRows(sent).map((row) => ({ ...row, rewardPoints: asNumber(row.rewardPoints) }));

/** Loads the history of earned and spent points, in the service's order. */
export async function getPointsHistory(): Promise<PointsEntry[]> {
  const base = getSetting(RemoteConfigKeys.OCAPI_BASE_URL, 'OCAPI_BASE_URL');
  const params = { locale: getLocaleForSalesforce(), ...(await cacheKey()), ...uncached() };
  const { data } = await withShopperToken((token) =>
    plainClient.get<{ c_transactionHistory?: string }>(`${base}${getBuildSetting('LOYALTY_HISTORY_URL')}`, {
      params,
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    }),
  );
  if (!data.c_transactionHistory) throw new Error('Empty c_transactionHistory string');
  const history = parseText<{ transactionJournal?: { listOfTransactionJournals?: unknown } }>(
    data.c_transactionHistory,
  );
  return readHistory(history?.transactionJournal?.listOfTransactionJournals);
}

/** Reports that a member uses the brand's app for the first time, which earns points. */
export async function registerLoyaltyAppDownload(customerId: string): Promise<void> {
  await OCAPI.patch(`/customers/${pathSegment(customerId)}`, {
    c_journalEntryReason: 'Customer registered through the latest version of the app',
    c_activityCategory: 'Download Open_the_App',
    c_brand: getBrandForDisplay(),
  });
}

const changeBasket = async (basketId: string, changes: Record<string, unknown>): Promise<void> => {
  await OCAPI.patch(`/baskets/${pathSegment(basketId)}`, changes, withBasket);
};

/** Spends points on the bag. Pass 0 to return spent points to the customer. */
export const spendPoints = (basketId: string, points: number) =>
  changeBasket(basketId, { c_loyaltyPointsToSpend: points });

export const updateBirthdayCouponStatus = (basketId: string, isApplied: boolean) =>
  changeBasket(basketId, { c_applyBirthdayVoucher: isApplied });

/**
 * Subscribes the customer to the brand's e-mails, or unsubscribes them. Resolves with the setting that the CRM has
 * stored.
 */
export async function updateEmailPreferences(optIn: boolean, email: string | undefined): Promise<boolean> {
  const customer = await sendSubscriberKeyRequest(emailPreferencesUpdate(email, optIn));
  const kept = customer?.Events?.find(({ Brand, Channel }) => Brand === brandCode() && Channel === 'EmailPromotional');
  if (!kept) throw new Error('The CRM did not confirm the e-mail preferences.');
  return kept.OptIn;
}
