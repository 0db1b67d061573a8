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

/** The largest page size that the shop allows. The default is 10. */
const PAGE_SIZE = 200;

async function getAddresses(customerId: string, start = 0): Promise<ShopAddress[]> {
  const { data: page } = await OCAPI.get<{ data?: ShopAddress[]; total: number }>(addressesPath(customerId), {
    params: { start, count: PAGE_SIZE },
  });
  const { data: addresses = [], total } = page;
  const next = start + addresses.length;
  return addresses.length && next < total ? [...addresses, ...(await getAddresses(customerId, next))] : addresses;
}

/** Loads the customer's address book, in the shop's order. */
export const fetchUserAddresses = async (customerId: string): Promise<SavedAddress[]> =>
  (await getAddresses(customerId)).map(toSavedAddress);

/** Address book requests of the older slices (`store/older/`). */
export class UserProfileService {
  /**
   * Loads the addresses that have a street. If `ofAllCountries` is false, returns only those in the build's country.
   */
  static async getExistingAddresses(ofAllCountries: boolean, customerId: string): Promise<AddressFormRecord[]> {
    return (await getAddresses(customerId))
      .filter(({ address1, country_code }) => address1 && (ofAllCountries || country_code === getCountry()))
      .map(toAddressForm);
  }
}

/** An address as typed by the customer. If `preferred` is missing, the shop decides whether to prefer the address. */
export type NewAddress = Omit<SavedAddress, 'address_id' | 'preferred'> & { preferred?: boolean };

/** Adds an address to the address book. `id` is the id for the new entry. */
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

/** Notifies the CRM that the address book has changed. Never rejects. */
export async function syncServiceCloudAddress(email: string | undefined): Promise<void> {
  const key = await readSubscriberKey().catch((error: unknown) => {
    LogService.error('ProfileService', 'syncServiceCloudAddress', error);
    return null;
  });
  await sendSubscriberKeyRequest(addressUpdate(email, key?.CustomerID ?? null));
}
