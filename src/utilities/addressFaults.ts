import type { Country } from '@/config/country';
import type { AddressFormRecord } from '@/domain/basket';

import { isDeliverableName, isPostalCode, validatePhoneNumber } from './fieldRules';
import { isRegionOf } from './regions';

export type AddressField = Exclude<keyof AddressFormRecord, 'address_id' | 'preferred'>;
/** What can be wrong with a field. Each is the last part of the key of its message. */
export type AddressFault = 'requiredText' | 'billingAddressFormat' | 'format';
export type AddressErrors = Partial<Record<AddressField, string>>;

const REQUIRED = ['firstName', 'lastName', 'addressOne', 'city', 'state', 'zipcode', 'phone'] as const;

/** What a filled field has against it; undefined when it is fine. */
const faults: Partial<Record<AddressField, (value: string, country: Country) => AddressFault | undefined>> = {
  firstName: (name) => (isDeliverableName(name) ? undefined : 'billingAddressFormat'),
  lastName: (name) => (isDeliverableName(name) ? undefined : 'billingAddressFormat'),
  // The code of a province may still stand there when the country has changed.
  state: (code, country) => (isRegionOf(country, code) ? undefined : 'requiredText'),
  zipcode: (code, country) => (isPostalCode(code, country) ? undefined : 'format'),
  phone: (number) => (validatePhoneNumber(number) ? undefined : 'format'),
};

/** What an address field has against its value; undefined when it is fine. */
export const addressFault = (field: AddressField, value: string, country: Country): AddressFault | undefined =>
  value.trim() ? faults[field]?.(value.trim(), country) : 'requiredText';

export const countryOf = ({ country }: Pick<AddressFormRecord, 'country'>): Country => (country === 'US' ? 'US' : 'CA');

/** Only the services decide about names and numbers that they have taken, such as those of other countries. */
const isKept = (field: AddressField, form: AddressFormRecord, saved?: AddressFormRecord): boolean =>
  (field === 'firstName' || field === 'lastName' || field === 'phone') &&
  form[field] !== '' &&
  form[field] === saved?.[field];

/** The messages of an address form, by field. Each form has its own texts. `saved`: what it was opened with. */
export function addressMessages(
  form: AddressFormRecord,
  textOf: (field: (typeof REQUIRED)[number], fault: AddressFault) => string,
  saved?: AddressFormRecord,
): AddressErrors {
  const country = countryOf(form);
  const errors: AddressErrors = {};
  for (const field of REQUIRED) {
    const fault = isKept(field, form, saved) ? undefined : addressFault(field, form[field], country);
    if (fault) errors[field] = textOf(field, fault);
  }
  return errors;
}
