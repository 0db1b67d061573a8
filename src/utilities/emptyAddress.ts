import { getCountry } from '@/config/country';
import type { AddressFormRecord } from '@/domain/basket';

/** Initial values of an address form. Only the country is set, to that of the build. */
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
