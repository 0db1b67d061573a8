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
import { createMeasuredClient } from './http/HttpService';

interface CrmCustomer {
  /** The subscriber key, by which the marketing cloud knows the customer. */
  CustomerID?: string;
  Events?: { Brand: string; Channel: string; OptIn: boolean }[];
}

/** The client of the CRM. */
export const ServiceCloud = createMeasuredClient({
  baseURL: getBuildSetting('SFID_API_URL') ?? '',
  headers: { 'Content-Type': 'application/json' },
});

/** Sends a customer's record to the CRM. Resolves with its response, or null on failure; never rejects. */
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

// --- Records to send. The one for a sign-in is made in `store/authentication/customerUpdate.ts`.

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

/** Asks for the key of a customer who has none on this device. */
const customerLookup = (email: string | undefined) => ({
  Email: email,
  Type: 'Lookup',
  Source: 'App',
  ...origin(),
});

/** The customer wants the brand's e-mails, or wants no more of them. */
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

/** After a change of the saved addresses the CRM fetches them from the shop. */
export const addressUpdate = (email: string | undefined, subscriberKey: string | null) => ({
  ...accountUpdate(email),
  CustomerID: subscriberKey,
});

// --- The key on this device

/** The value is a text that holds JSON, so it is decoded twice. */
export async function readSubscriberKey(): Promise<SubscriberKeyRecord | null> {
  const stored = await localStorage.getItem<string>(StorageKeys.SubscriberKey);
  return stored ? (JSON.parse(stored) as SubscriberKeyRecord) : null;
}

/** The buyer's subscriber key. When this device has none, the CRM is asked by the address, and its answer kept. */
export async function findSubscriberKey(email: string): Promise<string | null> {
  try {
    const known = await readSubscriberKey();
    if (known) return known.CustomerID;
    const customer = await getItem(StorageKeys.USER_ID);
    const { CustomerID } = (await sendSubscriberKeyRequest(customerLookup(email))) ?? {};
    if (!CustomerID) return null;
    // Nothing of a customer who has left meanwhile may get back onto the device.
    if ((await getItem(StorageKeys.USER_ID)) === customer) {
      const record: SubscriberKeyRecord = { CustomerID, Email: email };
      await localStorage.setItem(StorageKeys.SubscriberKey, JSON.stringify(record));
    }
    return CustomerID;
  } catch (error) {
    LogService.warn('HTTP.SFidCustomerService', 'The subscriber record could not be read or kept', error);
    return null;
  }
}
