import { getBuildSetting } from '@/config/buildSettings';
import { getCountry } from '@/config/country';
import { localStorage } from '@/config/localStorage';
import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import type { SubscriberKeyRecord } from '@/domain/customer';
import { getItem } from '@/platform/keyValueStore';
import { LogService } from '@/runtime/LogService';

import { brandCode, deviceName, languageName } from './authentication/identityRecords';
import { adminToken, getLoginChannelId } from './authentication/loginSettings';
import { retryWithNewAdminToken } from './http/adminToken';
import { createMeasuredClient } from './http/HttpService';

interface CrmCustomer {
  /** The subscriber key: the customer's id in the marketing cloud. */
  CustomerID?: string;
  Events?: { Brand: string; Channel: string; OptIn: boolean }[];
}

/** HTTP client of the CRM. */
export const ServiceCloud = createMeasuredClient({
  baseURL: getBuildSetting('SFID_API_URL') ?? '',
  headers: { 'Content-Type': 'application/json' },
});
ServiceCloud.interceptors.response.use(undefined, retryWithNewAdminToken);

/** Sends a customer's record to the CRM. Resolves with the response, or null on failure; never rejects. */
export async function sendSubscriberKeyRequest(record: Record<string, unknown>): Promise<CrmCustomer | null> {
  try {
    const { data } = await ServiceCloud.post<CrmCustomer>(
      `${getSetting(RemoteConfigKeys.SFID_API_URL)}/services/apexrest/sfid/customer/`,
      record,
      { headers: { Authorization: `Bearer ${adminToken()}` } },
    );
    return data;
  } catch (error) {
    LogService.error('HTTP.SFidCustomerService', 'Could not get customer ID', error);
    return null;
  }
}

// --- Records to send. `store/authentication/customerUpdate.ts` creates the record for a sign-in.

const origin = () => ({
  Device: deviceName(),
  Country: getCountry(),
  Brand: brandCode(),
  Locale: languageName(),
});

const accountUpdate = (email: string | undefined) => ({
  Email: email,
  Type: 'Update',
  Source: 'AppAccount',
  ...origin(),
  SiteID: getLoginChannelId(),
  SfccUpdate: true,
  SfccSync: true,
});

/** Record for looking up the customer's subscriber key. */
const customerLookup = (email: string | undefined) => ({
  Email: email,
  Type: 'Lookup',
  Source: 'App',
  ...origin(),
});

/** Record that subscribes the customer to the brand's e-mails, or unsubscribes them. */
export const emailPreferencesUpdate = (email: string | undefined, optIn: boolean) => ({
  ...accountUpdate(email),
  FromSfcc: true,
  CustomerAuthStatus: 'Registered',
  ContactStatus: 'Updated',
  Events: ['EmailPromotional', 'EmailPersonalized'].map((Channel) => ({
    Brand: brandCode(),
    Channel,
    OptIn: optIn,
  })),
});

/** Record that reports changed addresses. It doesn't contain the addresses: the CRM loads them from the shop. */
export const addressUpdate = (email: string | undefined, subscriberKey: string | null) => ({
  ...accountUpdate(email),
  CustomerID: subscriberKey,
});

// --- The subscriber key on this device

/** Reads the stored key. The value is JSON inside a JSON string: `localStorage` decodes only the outer string. */
export async function readSubscriberKey(): Promise<SubscriberKeyRecord | null> {
  const stored = await localStorage.getItem<string>(StorageKeys.SubscriberKey);
  return stored ? (JSON.parse(stored) as SubscriberKeyRecord) : null;
}

/** Returns the subscriber key of a buyer. If this device has none, requests the key from the CRM and stores it. */
export async function findSubscriberKey(email: string): Promise<string | null> {
  try {
    const known = await readSubscriberKey();
    if (known) return known.CustomerID;
    const customer = await getItem(StorageKeys.USER_ID);
    const { CustomerID } = (await sendSubscriberKeyRequest(customerLookup(email))) ?? {};
    if (!CustomerID) return null;
    // Don't store data of a customer who has signed out during the request.
    if ((await getItem(StorageKeys.USER_ID)) === customer) {
      const record: SubscriberKeyRecord = { CustomerID, Email: email };
      await localStorage.setItem(StorageKeys.SubscriberKey, JSON.stringify(record));
    }
    return CustomerID;
  } catch (error) {
    LogService.warn('HTTP.SFidCustomerService', 'The subscriber record could not be read or stored', error);
    return null;
  }
}
