import type { AddressFormRecord } from '@/domain/basket';
import { countryTranslator } from '@/localisation';
import { type AddressErrors, addressMessages, countryOf } from '@/utilities/addressFaults';

/**
 * Keys of the error messages for Canadian addresses, where they differ from the field names. The US builds need these
 * keys, too, because they accept Canadian billing addresses.
 */
const CANADIAN: Partial<Record<string, string>> = { state: 'province', zipcode: 'postalCode' };

/**
 * Returns the error messages of checkout's address form, by field. `saved` is the address with which the form was
 * opened.
 */
export const addressErrors = (form: AddressFormRecord, saved?: AddressFormRecord): AddressErrors =>
  addressMessages(
    form,
    (field, fault) => {
      const group = (countryOf(form) === 'CA' && CANADIAN[field]) || field;
      return countryTranslator.lookup(`checkout.addressScreen.errors.${group}.${fault}`);
    },
    saved,
  );

export const isCompleteAddress = (form: AddressFormRecord): boolean => Object.keys(addressErrors(form)).length === 0;
