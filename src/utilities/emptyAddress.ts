import { getCountry } from '@/config/country';
import type { AddressFormRecord } from '@/domain/basket';

/** What an address form begins with: nothing but the country of the build. */
export const emptyAddress = (): AddressFormRecord => ({
  firstName: '',
  lastName: '',
  addressOne: '',
  addressTwo: '',
  country: getCountry(),
  city: '',
  state: '',
  zipcode: '',
  phone: '',
});
