import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import { COUNTRY } from '@/constants/app';
import type { SubscriberKeyRecord } from '@/domain/customer';
import { getItem } from '@/platform/keyValueStore';
import { isPushEnabled, setAttribute, setContactKey } from '@/platform/marketingPush';
import { os } from '@/platform/os';
import { requestNotificationPermission } from '@/platform/push';
import { getLoginChannelId, type IdentityUserInfo } from '@/services/authentication/AuthorizationService';
import { brandCode, deviceName, languageName } from '@/services/authentication/identityRecords';
import { sendSubscriberKeyRequest } from '@/services/crmCustomerService';
import { logged, succeeds } from '@/services/logged';

const CATEGORY = 'serviceCloudCustomerUpdate';

export async function getPushOptIn(): Promise<boolean | undefined> {
  const isEnabled = await isPushEnabled().catch(() => undefined);
  if (os !== 'android') return isEnabled;
  // A failed permission request must not make the sign-in fail. Return the current setting instead.
  return logged(CATEGORY, 'Requesting the notification permission failed', requestNotificationPermission).catch(
    () => isEnabled,
  );
}

/** Links this device's push messages to the customer. */
export function setMarketingContact({ Id, Email }: Pick<IdentityUserInfo, 'Id' | 'Email'>): void {
  setContactKey(Id);
  setAttribute('Email', Email ?? '');
}

/** Sends the customer's data and the push opt-in to the CRM. Never rejects. */
export async function serviceCloudCustomerUpdate(identity: IdentityUserInfo): Promise<void> {
  const optIn = await getPushOptIn();
  const update = async () => {
    const { profile, Id, Email } = identity;
    const answer = await sendSubscriberKeyRequest({
      FirstName: profile.firstName,
      LastName: profile.lastName,
      Email: profile.email,
      Type: 'Update',
      Device: deviceName(),
      Country: COUNTRY,
      Source: 'AppAccount',
      Brand: brandCode(),
      Locale: languageName(),
      PreferredLanguage: languageName(),
      ContactStatus: 'Updated',
      SiteID: getLoginChannelId(),
      CustomerID: Id,
      Events: [{ Channel: 'AppPush', OptIn: optIn }],
    });
    // Don't store data of a customer who has signed out during the request.
    if (!answer?.CustomerID || (await getItem(StorageKeys.USER_ID)) !== identity.UID) return;
    const record: SubscriberKeyRecord = { CustomerID: answer.CustomerID, Email, isPushEnabled: optIn };
    // The value is encoded twice, here and by `localStorage`. `readSubscriberKey` also decodes it twice.
    await localStorage.setItem(StorageKeys.SubscriberKey, JSON.stringify(record));
    setMarketingContact(identity);
  };
  await succeeds(logged(CATEGORY, 'APIerror', update));
}
