import type { FieldErrors } from '@/core/shared/useFormFields';
import { mergedTranslator, type TextKey } from '@/localisation';
import type { ContactValues } from '@/services/help/contactForm';
import { MAX_NAME_LENGTH, validateEmail, validatePhoneNumber } from '@/utilities/fieldRules';

export const LONGEST_ORDER_NUMBER = 50;

/** Returns the error message of the first rule that is broken. */
function first(...faults: [isWrong: boolean, text: TextKey][]): string | undefined {
  const fault = faults.find(([isWrong]) => isWrong);
  return fault && mergedTranslator.t(fault[1]);
}

/**
 * Validates the contact form. `knownPhone` is the customer's stored number: it is accepted even if it is a foreign one.
 */
export function contactErrors(values: ContactValues, knownPhone?: string): FieldErrors<ContactValues> {
  const { firstName, lastName, phone, email, orderNumber, helpWith, comments } = values;
  return {
    firstName: first(
      [!firstName.trim(), 'forms.firstName.requiredText'],
      [firstName.trim().length > MAX_NAME_LENGTH, 'forms.firstName.nameLength'],
    ),
    lastName: first(
      [!lastName.trim(), 'forms.lastName.requiredText'],
      [lastName.trim().length > MAX_NAME_LENGTH, 'forms.lastName.nameLength'],
    ),
    phone: first(
      [!phone, 'forms.phone.requiredText'],
      [phone !== knownPhone && !validatePhoneNumber(phone), 'forms.phone.format'],
    ),
    email: first(
      [!email, 'authentication.emailInput.required'],
      [!validateEmail(email), 'authentication.emailInput.valid'],
    ),
    orderNumber: first(
      [/\D/.test(orderNumber.trim()), 'forms.orderNumber.validationOnlyNumber'],
      [orderNumber.length > LONGEST_ORDER_NUMBER, 'forms.orderNumber.validationMaxLength'],
    ),
    helpWith: first([!helpWith, 'forms.helpWith.validationRequired']),
    comments: first([!comments.trim(), 'forms.comments.validationRequired']),
  };
}
