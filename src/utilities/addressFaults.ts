import type { Country } from '@/config/country';
import type { AddressFormRecord } from '@/domain/basket';

import { isDeliverableName, isPostalCode, validatePhoneNumber } from './fieldRules';
import { isRegionOf } from './regions';

export type AddressField = Exclude<keyof AddressFormRecord, 'address_id' | 'preferred'>;
/** Types of errors in a field. The forms use the value as the last part of the error message's key. */
export type AddressFault = 'requiredText' | 'billingAddressFormat' | 'format';
export type AddressErrors = Partial<Record<AddressField, string>>;

const REQUIRED = ['firstName', 'lastName', 'addressOne', 'city', 'state', 'zipcode', 'phone'] as const;

/** Validation of fields that aren't empty. Returns undefined for valid values. */
const faults: Partial<Record<AddressField, (value: string, country: Country) => AddressFault | undefined>> = {
  firstName: (name) => (isDeliverableName(name) ? undefined : 'billingAddressFormat'),
  lastName: (name) => (isDeliverableName(name) ? undefined : 'billingAddressFormat'),
  // After a change of the country, the field can still contain a province of the previous country.
  state: (code, country) => (isRegionOf(country, code) ? undefined : 'requiredText'),
  zipcode: (code, country) => (isPostalCode(code, country) ? undefined : 'format'),
  phone: (number) => (validatePhoneNumber(number) ? undefined : 'format'),
};

/** Validates the value of a field. Returns undefined if it is valid. */
export const addressFault = (field: AddressField, value: string, country: Country): AddressFault | undefined =>
  value.trim() ? faults[field]?.(value.trim(), country) : 'requiredText';

export const countryOf = ({ country }: Pick<AddressFormRecord, 'country'>): Country => (country === 'US' ? 'US' : 'CA');

/**
 * Whether a saved name or phone number is unchanged. The form doesn't validate unchanged values. Otherwise it would
 * reject saved phone numbers of other countries, which the services have accepted.
 */
const isKept = (field: AddressField, form: AddressFormRecord, saved?: AddressFormRecord): boolean =>
  (field === 'firstName' || field === 'lastName' || field === 'phone') &&
  form[field] !== '' &&
  form[field] === saved?.[field];

/**
 * The error messages of an address form by field. `textOf` returns the form's own texts. `saved` is the address with
 * which the form was opened.
 */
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
