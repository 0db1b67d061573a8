import { StorageKeys } from '@/config/storageKeys';
import { multiGet, multiRemove, setItem } from '@/platform/keyValueStore';

import { AuthType } from './AuthorizationService';
import type { SessionOwner } from './commerceTokens';

/** Does what a full phone has refused when the customers changed. If it still does, this holds until the app ends. */
async function replaceFormerCustomer({ customerId, userId }: SessionOwner): Promise<void> {
  await multiRemove([
    StorageKeys.UID,
    StorageKeys.Profile,
    StorageKeys.LoyaltyStatus,
    StorageKeys.CONTACT_ID,
    StorageKeys.CONTACT_PREF_ID,
    StorageKeys.SubscriberKey,
    StorageKeys.BazaarVoiceFeedbackData,
  ]);
  await setItem(StorageKeys.USER_ID, userId);
  await setItem(StorageKeys.OCAPICustomerId, customerId);
}

/**
 * Whether the device holds the session of a customer, whole. The kind of session is stored last and removed first, so
 * what an end of the app in between or a full phone has left over doesn't count. The next start clears it away.
 * Where the device still knows an earlier customer, the one whose tokens it holds takes their place.
 */
export async function hasCustomerSession(): Promise<boolean> {
  const [kind, note, customerId, userId, profile, ...tokens] = (
    await multiGet([
      StorageKeys.AuthTokenType,
      StorageKeys.SessionOwner,
      StorageKeys.OCAPICustomerId,
      StorageKeys.USER_ID,
      StorageKeys.Profile,
      StorageKeys.ExchangeAccessToken,
      StorageKeys.OCAPIAuthorizationToken,
    ])
  ).map(([, value]) => value);
  if (kind !== AuthType.Credentials || !customerId || !tokens.every(Boolean)) return false;
  // Of a session that an older version of the app has opened.
  if (!note) return true;
  const owner = JSON.parse(note) as SessionOwner | 'nobody';
  if (owner === 'nobody') return false;
  // The app may have ended when only some of it had been replaced. A profile names its user.
  const isKnown = owner.customerId === customerId && owner.userId === userId;
  if (!isKnown || (profile && !profile.includes(userId))) await replaceFormerCustomer(owner);
  return true;
}

/** The shop's id of the customer who is signed in on the device, "" for a guest. Nothing while the session changes. */
export async function storedCustomerId(): Promise<string | undefined> {
  const [kind, note] = (await multiGet([StorageKeys.AuthTokenType, StorageKeys.SessionOwner])).map(
    ([, value]) => value,
  );
  if (kind !== AuthType.Credentials) return note ? undefined : '';
  const owner = JSON.parse(note ?? '"nobody"') as SessionOwner | 'nobody';
  return owner === 'nobody' ? undefined : owner.customerId;
}
