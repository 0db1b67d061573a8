import { getBrandForDisplay } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import type { LoyaltyRecord, PointsEntry } from '@/domain/loyalty';
import { getLocaleForSalesforce } from '@/localisation/locale';
import { withShopperToken } from '@/services/authentication/commerceTokens';
import { brandCode } from '@/services/authentication/identityRecords';
import { emailPreferencesUpdate, sendSubscriberKeyRequest } from '@/services/crmCustomerService';
import { asNumber, asText, listOf, parseText } from '@/services/http/answers';
import { plainClient } from '@/services/http/client';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

/** The programme's record of a customer, if there is one. The shop brings it up to date with the request. */
export async function getLoyaltyRecord(customerId: string): Promise<LoyaltyRecord | undefined> {
  const { data } = await OCAPI.get<{ c_loyaltyData?: string }>(`customers/${pathSegment(customerId)}`, {
    params: { c_loyalty_data_refresh: true, c_brand: getBrandForDisplay() },
  });
  return data.c_loyaltyData ? parseText(data.c_loyaltyData) : undefined;
}

const readHistory = listOf<PointsEntry>('row of the points history', { name: asText, rewardPoints: asNumber });

/** What the member has earned and spent, in the programme's order. */
export async function getPointsHistory(): Promise<PointsEntry[]> {
  const base = getSetting(RemoteConfigKeys.OCAPI_BASE_URL, 'OCAPI_BASE_URL');
  const { data } = await withShopperToken((token) =>
    plainClient.get<{ c_transactionHistory?: string }>(`${base}${getBuildSetting('LOYALTY_HISTORY_URL')}`, {
      params: { locale: getLocaleForSalesforce() },
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    }),
  );
  if (!data.c_transactionHistory) throw new Error('Empty c_transactionHistory string');
  const history = parseText<{ transactionJournal?: { listOfTransactionJournals?: unknown } }>(
    data.c_transactionHistory,
  );
  return readHistory(history?.transactionJournal?.listOfTransactionJournals);
}

/** Members get points for the first time that they open the brand's app. */
export async function registerLoyaltyAppDownload(customerId: string): Promise<void> {
  await OCAPI.patch(`/customers/${pathSegment(customerId)}`, {
    c_journalEntryReason: 'Customer registered through the latest version of the app',
    c_activityCategory: 'Download Open_the_App',
    c_brand: getBrandForDisplay(),
  });
}

const changeBasket = async (basketId: string, changes: Record<string, unknown>): Promise<void> => {
  await OCAPI.patch(`/baskets/${pathSegment(basketId)}`, changes);
};

/** Points pay for a part of the bag; 0 gives them back. */
export const spendPoints = (basketId: string, points: number) =>
  changeBasket(basketId, { c_loyaltyPointsToSpend: points });

export const updateBirthdayCouponStatus = (basketId: string, isApplied: boolean) =>
  changeBasket(basketId, { c_applyBirthdayVoucher: isApplied });

/** Subscribes to the brand's e-mails, or ends that. Resolves with what the CRM has kept. */
export async function updateEmailPreferences(optIn: boolean, email: string | undefined): Promise<boolean> {
  const customer = await sendSubscriberKeyRequest(emailPreferencesUpdate(email, optIn));
  const kept = customer?.Events?.find(({ Brand, Channel }) => Brand === brandCode() && Channel === 'EmailPromotional');
  if (!kept) throw new Error('The CRM has not taken the e-mail preferences.');
  return kept.OptIn;
}
