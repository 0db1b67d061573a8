import { expect, type Locator, type Page, test } from '@playwright/test';

import { address } from './builds';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { PASSWORD, signInWith } from './signInWith';
import { tap } from './tap';

/** Presses Tab until the element has the focus. */
async function tabTo(target: Locator, key = 'Tab') {
  const { keyboard } = target.page();
  const isFocused = () => target.evaluate((element) => element === document.activeElement);
  for (let presses = 0; presses < 40 && !(await isFocused()); presses++) await keyboard.press(key);
  await expect(target).toBeFocused();
  await expect(target).toBeInViewport({ ratio: 0.9 });
}

async function pressWithKeyboard(target: Locator, key?: string) {
  await tabTo(target, key);
  await expect(target).toHaveCSS('outline-style', 'solid');
  await target.page().keyboard.press('Enter');
}

async function typeWithKeyboard(target: Locator, text: string) {
  await tabTo(target);
  await target.page().keyboard.type(text);
}

/** Waits until the page is open and its heading has the focus. Headings are the only elements that Tab skips. */
async function arriveAt(page: Page, name: string) {
  await expect(page).toHaveURL(new RegExp(name));
  await expect(page.locator('[tabindex="-1"]:focus')).toBeInViewport();
}

for (const build of ['kestrineCA', 'tovrinCA'] as const) {
  test(`a customer can sign in and order with the keyboard only (${build})`, async ({ page, request }) => {
    const field = (name: string) => page.getByTestId(name);
    const next = page.getByTestId('cart_checkout');
    const customer = await newCustomer(request);
    await page.goto(address(build));
    await arriveAt(page, 'AuthScreen');
    await typeWithKeyboard(field('input-email-sign-in-form'), customer);
    await typeWithKeyboard(field('input-password-sign-in-form'), `${PASSWORD}?`);
    await page.keyboard.press('Enter');
    await expect(page.getByRole('alert')).toBeVisible();
    await expect(field('input-password-sign-in-form')).toBeFocused();
    await page.keyboard.press('Backspace');
    await page.keyboard.press('Enter');

    await expect(page).toHaveURL(/HomeScreen/);
    await pressWithKeyboard(page.getByRole('tab', { name: 'Shop' }), 'Shift+Tab');
    const jeans = page.getByLabel('Shop Category - Jeans');
    await pressWithKeyboard(jeans);
    // A tip covers the first category that a customer opens.
    await pressWithKeyboard(page.getByTestId('button-backdrop-notification-plp'));
    await pressWithKeyboard(onTop(page.getByLabel('Back')));
    await pressWithKeyboard(jeans);
    await arriveAt(page, 'CategoryScreen');
    await pressWithKeyboard(page.getByLabel(/-Product$/).first());
    await arriveAt(page, 'ProductPage');
    const color = page.getByTestId(/^list-item-color-pdp-1-/);
    await pressWithKeyboard(color);
    await expect(color).toHaveAttribute('aria-pressed', 'true');
    await expect(color).toBeFocused();
    await pressWithKeyboard(page.getByTestId(/^list-item-size-pdp-\d+-available$/).first());
    await pressWithKeyboard(page.getByTestId('button-add-to-bag-or-notify-me-pdp'));
    const bag = page.getByTestId('header-button-bag-pdp');
    await expect(bag).toHaveText('1');
    await pressWithKeyboard(bag, 'Shift+Tab');
    await arriveAt(page, 'Cart');
    await pressWithKeyboard(next);

    await arriveAt(page, 'AddressScreen');
    await typeWithKeyboard(field('address_form_first_name_input'), 'Élise');
    await typeWithKeyboard(field('address_form_last_name_input'), 'Roy');
    await typeWithKeyboard(field('address_form_address1_input'), '218 queen');
    await expect(page.getByTestId('address-suggestion-0')).toBeVisible();
    await pressWithKeyboard(page.getByTestId('address-suggestion-0'));
    await expect(field('address_form_city_input')).toHaveValue('Toronto');
    const province = field('button-open-province-picker-address-form');
    await expect(province).toBeFocused();
    await page.keyboard.press('Enter');
    await expect(page.getByRole('slider')).toBeFocused();
    await page.keyboard.type('ontario');
    await pressWithKeyboard(field('button-select-province-selector-address-form'));
    await expect(province).toBeFocused();
    await expect(province).toHaveText('Ontario');
    await typeWithKeyboard(field('address_form_phone_number_input'), '4165550134');
    await pressWithKeyboard(next);

    await arriveAt(page, 'ShippingScreen');
    await pressWithKeyboard(page.getByRole('radio', { name: 'Next business day' }));
    await pressWithKeyboard(next);
    await arriveAt(page, 'PaymentScreen');
    await pressWithKeyboard(page.getByRole('radio', { name: 'Credit Card' }));
    await pressWithKeyboard(next);

    // Pressed too early, the return key leads to the first field that is still missing.
    await expect(field('card-number')).toBeFocused();
    await page.keyboard.type('4111111111111111');
    await page.keyboard.press('Enter');
    await expect(field('card-expiry')).toBeFocused();
    await expect(field('card-expiry')).toHaveAccessibleDescription(/./);
    await page.keyboard.type('1239');
    await typeWithKeyboard(field('card-code'), '123');
    await typeWithKeyboard(field('card-holder'), 'Élise Roy');
    await pressWithKeyboard(page.getByTestId('payment-sheet-pay'));
    await expect(page.getByTestId('order_has_been_placed')).toBeFocused();
  });
}

test('typing the name of a state selects the state', async ({ page, request }) => {
  await page.goto(address('kestrineUS'));
  await signInWith(page, await newCustomer(request));
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(page.getByTestId('AddressBookScreen'));
  await tap(page.getByTestId('profile_add_new_address'));
  const state = page.getByTestId('select-state');
  await state.press('Enter');
  // The list takes the focus when it has faded in.
  await page.getByRole('listbox').locator(':focus').waitFor();
  // A keyboard shortcut isn't part of the name.
  await page.keyboard.press('Control+a');
  await page.keyboard.type('new york');
  await page.keyboard.press('Enter');
  await expect(state).toHaveText('New York');
});

test('the focus ring appears only when the customer navigates with the keyboard', async ({ page }) => {
  await page.goto(address('kestrineCA'));
  await signInWith(page, 'tier1@example.com');
  const search = page.getByTestId('search-bar-home');
  await expect(search).toBeFocused();
  await expect(search).toHaveCSS('outline-style', 'none');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Shift+Tab');
  await expect(search).toHaveCSS('outline-style', 'solid');
});
