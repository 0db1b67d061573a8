import type { Country } from '@/config/country';
import type { AddressForm } from '@/domain/basket';
import { countryTranslator } from '@/localisation';
import { isDeliverableName, isPhoneNumber, isPostalCode } from '@/utilities/fieldRules';
import { isRegionOf } from '@/utilities/regions';

export type AddressField = Exclude<keyof AddressForm, 'address_id' | 'preferred'>;
export type AddressErrors = Partial<Record<AddressField, string>>;

const REQUIRED = ['firstName', 'lastName', 'addressOne', 'city', 'state', 'zipcode', 'phone'] as const;

/** What a filled field has against it; undefined when it is fine. */
const faults: Partial<Record<AddressField, (value: string, country: Country) => string | undefined>> = {
  firstName: (name) => (isDeliverableName(name) ? undefined : 'billingAddressFormat'),
  lastName: (name) => (isDeliverableName(name) ? undefined : 'billingAddressFormat'),
  // The code of a province may still stand there when the country has changed.
  state: (code, country) => (isRegionOf(country, code) ? undefined : 'requiredText'),
  zipcode: (code, country) => (isPostalCode(code, country) ? undefined : 'format'),
  phone: (number) => (isPhoneNumber(number) ? undefined : 'format'),
};

export const countryOf = ({ country }: Pick<AddressForm, 'country'>): Country => (country === 'US' ? 'US' : 'CA');

/** The messages of an address form, by field. */
export function addressErrors(form: AddressForm): AddressErrors {
  const country = countryOf(form);
  const errors: AddressErrors = {};
  for (const field of REQUIRED) {
    const value = form[field].trim();
    const fault = value ? faults[field]?.(value, country) : 'requiredText';
    const group = field === 'zipcode' && country === 'CA' ? 'postalCode' : field;
    if (fault) errors[field] = countryTranslator.lookup(`checkout.addressScreen.errors.${group}.${fault}`);
  }
  return errors;
}

export const isCompleteAddress = (form: AddressForm): boolean => Object.keys(addressErrors(form)).length === 0;
