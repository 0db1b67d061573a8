import { expect, type Page } from '@playwright/test';

import { tap } from './tap';
import { typeInto } from './typeInto';

/** Fills in a customer's first address. The street is chosen from the suggestions. */
export async function enterAddress(page: Page, street = '218 Queen Street West', city = 'Toronto'): Promise<void> {
  // A tap on the label must focus the field, too.
  await page.getByTestId('address_form_first_name_label').tap();
  await page.keyboard.type('Élise');
  await typeInto(page.getByTestId('address_form_last_name_input'), 'Roy');
  await typeInto(page.getByTestId('address_form_address1_input'), street.slice(0, 9).toLowerCase());
  await tap(page.getByText(street));
  // The suggestion fills in the other fields after a moment.
  await expect(page.getByTestId('address_form_city_input')).toHaveValue(city);
  await typeInto(page.getByTestId('address_form_phone_number_input'), '4165550134');
}

const NEXT_DECEMBER = `12/${(new Date().getFullYear() + 1) % 100}`;

/** Fills in the card form, without pressing its button. */
export async function enterCard(page: Page, number = '4111 1111 1111 1111'): Promise<void> {
  await typeInto(page.getByTestId('card-number'), number);
  await typeInto(page.getByTestId('card-expiry'), NEXT_DECEMBER);
  await typeInto(page.getByTestId('card-code'), '123');
  await typeInto(page.getByTestId('card-holder'), 'Élise Roy');
}
