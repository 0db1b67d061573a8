import type { AddressFormRecord } from '@/domain/basket';
import { countryTranslator } from '@/localisation';
import { type AddressErrors, addressMessages, countryOf } from '@/utilities/addressFaults';

/** The messages of the checkout's address form, by field. */
export const addressErrors = (form: AddressFormRecord): AddressErrors =>
  addressMessages(form, (field, fault) => {
    const group = field === 'zipcode' && countryOf(form) === 'CA' ? 'postalCode' : field;
    return countryTranslator.lookup(`checkout.addressScreen.errors.${group}.${fault}`);
  });

export const isCompleteAddress = (form: AddressFormRecord): boolean => Object.keys(addressErrors(form)).length === 0;
