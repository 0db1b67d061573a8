import { getCountry } from '@/config/country';
import type { AddressFormRecord, ShopAddress } from '@/domain/basket';
import type { SavedAddress } from '@/domain/customer';
import { LogService } from '@/runtime/LogService';
import { toAddressForm, toShopAddress } from '@/services/cart/delivery';
import { addressUpdate, readSubscriberKey, sendSubscriberKeyRequest } from '@/services/crmCustomerService';
import { withActivityIndicator } from '@/services/http/activityIndicator';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

const addressesPath = (customerId: string) => `customers/${pathSegment(customerId)}/addresses`;

const toSavedAddress = (address: ShopAddress): SavedAddress => ({
  ...toAddressForm(address),
  address_id: address.address_id ?? '',
  preferred: address.preferred ?? false,
});

/** The most that the shop gives at once; without a number it gives 10. */
const PAGE_SIZE = 200;

async function getAddresses(customerId: string, start = 0): Promise<ShopAddress[]> {
  const { data: page } = await OCAPI.get<{ data?: ShopAddress[]; total: number }>(addressesPath(customerId), {
    params: { start, count: PAGE_SIZE },
  });
  const { data: addresses = [], total } = page;
  const next = start + addresses.length;
  return addresses.length && next < total ? [...addresses, ...(await getAddresses(customerId, next))] : addresses;
}

/** The customer's address book, in the shop's order. */
export const fetchUserAddresses = async (customerId: string): Promise<SavedAddress[]> =>
  (await getAddresses(customerId)).map(toSavedAddress);

/** The address book as the older generation asks for it. */
export class UserProfileService {
  /** The addresses that have a street; unless all countries are asked for, only those of the build's. */
  static async getExistingAddresses(ofAllCountries: boolean, customerId: string): Promise<AddressFormRecord[]> {
    return (await getAddresses(customerId))
      .filter(({ address1, country_code }) => address1 && (ofAllCountries || country_code === getCountry()))
      .map(toAddressForm);
  }
}

/** What a customer has typed; without `preferred` the shop decides whether it is the preferred one. */
export type NewAddress = Omit<SavedAddress, 'address_id' | 'preferred'> & { preferred?: boolean };

/** `id`: that of the new entry. */
export async function setNewUserAddress(id: string, address: NewAddress, customerId: string): Promise<void> {
  await OCAPI.post(
    addressesPath(customerId),
    { ...toShopAddress(address), address_id: id, preferred: address.preferred },
    withActivityIndicator(),
  );
}

export async function updateUserAddress(addressId: string, address: NewAddress, customerId: string): Promise<void> {
  await OCAPI.patch(
    `${addressesPath(customerId)}/${pathSegment(addressId)}`,
    { ...toShopAddress(address), preferred: address.preferred },
    withActivityIndicator(),
  );
}

export async function deleteAddress(addressId: string, customerId: string): Promise<void> {
  await OCAPI.delete(`${addressesPath(customerId)}/${pathSegment(addressId)}`, withActivityIndicator());
}

/** Has the CRM fetch the changed address book. Never rejects. */
export async function syncServiceCloudAddress(email: string | undefined): Promise<void> {
  const key = await readSubscriberKey().catch((error: unknown) => {
    LogService.error('ProfileService', 'syncServiceCloudAddress', error);
    return null;
  });
  await sendSubscriberKeyRequest(addressUpdate(email, key?.CustomerID ?? null));
}
