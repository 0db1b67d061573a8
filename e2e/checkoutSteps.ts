import { expect, type Page } from '@playwright/test';

/** Fills in the first address of a customer; the street comes from a suggestion. */
export async function enterAddress(page: Page, street = '218 Queen Street West', city = 'Toronto'): Promise<void> {
  await page.getByTestId('address_form_first_name_input').fill('Élise');
  await page.getByTestId('address_form_last_name_input').fill('Roy');
  await page.getByTestId('address_form_address1_input').pressSequentially(street.slice(0, 9).toLowerCase());
  await page.getByText(street).click();
  // It fills in the rest a moment later.
  await expect(page.getByTestId('address_form_city_input')).toHaveValue(city);
  await page.getByTestId('address_form_phone_number_input').fill('4165550134');
}

const NEXT_DECEMBER = `12/${(new Date().getFullYear() + 1) % 100}`;

/** Fills in the sheet of the card payment, up to its button. */
export async function enterCard(page: Page, number = '4111 1111 1111 1111'): Promise<void> {
  await page.getByTestId('card-number').fill(number);
  await page.getByTestId('card-expiry').fill(NEXT_DECEMBER);
  await page.getByTestId('card-code').fill('123');
  await page.getByTestId('card-holder').fill('Élise Roy');
}
