import type { AddressFormRecord } from '@/domain/basket';
import { countryTranslator } from '@/localisation';
import { type AddressErrors, addressMessages, countryOf } from '@/utilities/addressFaults';

/** The messages of the checkout's address form, by field. `saved`: what it was opened with. */
export const addressErrors = (form: AddressFormRecord, saved?: AddressFormRecord): AddressErrors =>
  addressMessages(
    form,
    (field, fault) => {
      const group = field === 'zipcode' && countryOf(form) === 'CA' ? 'postalCode' : field;
      return countryTranslator.lookup(`checkout.addressScreen.errors.${group}.${fault}`);
    },
    saved,
  );

export const isCompleteAddress = (form: AddressFormRecord): boolean => Object.keys(addressErrors(form)).length === 0;
