import type { AddressFormRecord } from '@/domain/basket';
import { countryTranslator } from '@/localisation';
import { type AddressErrors, addressMessages, countryOf } from '@/utilities/addressFaults';

/** What is called otherwise in Canada. A bill may go to the other country. */
const CANADIAN: Partial<Record<string, string>> = { state: 'province', zipcode: 'postalCode' };

/** The messages of the checkout's address form, by field. `saved`: what it was opened with. */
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
