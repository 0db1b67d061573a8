import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { closeInvitation } from './closeInvitation';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';
import { typeInto } from './typeInto';

type Recorded = { kind: string; email?: string; topic?: string; description?: string };

async function signIn(page: Page, email: string) {
  await signInWith(page, email);
  await expect(page).toHaveURL(/HomeScreen/);
}

test('a customer manages addresses, chats with an agent and sends the contact form', async ({ page, request }) => {
  const email = await newCustomer(request);
  await page.goto(address('kestrineCA'));
  await signIn(page, email);
  await page.getByTestId('home-scroll').evaluate((home) => home.scrollTo(0, home.scrollHeight));
  await tap(page.getByRole('tab', { name: 'Profile' }));

  await tap(page.getByTestId('AddressBookScreen'));
  const addAddress = async (street: string) => {
    await tap(page.getByTestId('profile_add_new_address'));
    await typeInto(page.getByTestId('address_form_first_name_input'), 'Élise');
    await typeInto(page.getByTestId('address_form_last_name_input'), "O'Brien");
    await typeInto(page.getByTestId('address_form_address1_input'), street);
    await tap(page.getByTestId('address-suggestion-0'));
    // The suggestion fills in the other fields after a moment.
    await expect(page.getByTestId('address_form_city_input')).not.toHaveValue('');
    await typeInto(page.getByTestId('address_form_phone_number_input'), '4165550134');
    await tap(page.getByTestId('save-address'));
  };
  const card = (position: number) => page.getByTestId(`list-item-address-list-${position}`);
  await addAddress('218 queen');
  await expect(card(0)).toContainText('Default address');
  await addAddress('1 rideau');
  await tap(page.getByTestId('list-item-address-list-1-make-default'));
  await expect(card(0)).toContainText('1 Rideau Street');
  await tap(page.getByTestId('list-item-address-list-1-delete'));
  await tap(page.getByTestId('confirm-delete-address'));
  await expect(card(1)).toHaveCount(0);
  await tap(onTop(page.getByLabel('Back')));

  await tap(page.getByTestId('HelpScreen'));
  await tap(page.getByRole('button', { name: 'Call', exact: true }));
  await tap(page.getByRole('alertdialog', { name: /^[\d-]+$/ }).getByRole('button', { name: 'Cancel' }));
  await tap(page.getByRole('button', { name: 'Chat', exact: true }));
  await typeInto(page.getByTestId('pre-chat-first-name'), 'Élise');
  await typeInto(page.getByTestId('pre-chat-last-name'), "O'Brien");
  await tap(page.getByTestId('start-agent-chat'));
  await expect(page.getByTestId('agent-chat')).toContainText('Hi Élise');
  await typeInto(page.getByTestId('agent-chat-message'), 'Where is my order?');
  await page.keyboard.press('Enter');
  // Keep typing while the message is being sent. This text must not be lost.
  await page.keyboard.type('It was');
  await expect(page.getByRole('log')).toContainText('your order number?');
  await expect(page.getByTestId('agent-chat-message')).toHaveValue('It was');
  await tap(page.getByTestId('end-agent-chat'));
  await tap(onTop(page.getByTestId('navigationbar_modal_close')));

  await tap(page.getByRole('button', { name: 'Contact Us' }));
  await typeInto(page.getByTestId('contact-firstName'), 'Élise');
  await typeInto(page.getByTestId('contact-lastName'), "O'Brien");
  await typeInto(page.getByTestId('contact-phone'), '4165550134');
  await typeInto(page.getByTestId('contact-comments'), 'The parcel was open.');
  await tap(page.getByTestId('send-contact'));
  await expect(page.getByText('This field is mandatory')).toBeVisible();
  await tap(page.getByTestId('contact-topic'));
  await tap(page.getByText('Order Issue'));
  await tap(page.getByTestId('send-contact'));
  await tap(page.getByTestId('contact-shop-now'));
  await expect(page).toHaveURL(/HomeScreen/);
  // The search field was hidden at the end of the home screen, which now starts at the top again.
  await expect(onTop(page.getByTestId('search-bar-home'))).toBeInViewport();
  const letters = (await (await request.get(`${sandboxAddress}/records?kind=contact`)).json()) as Recorded[];
  expect(letters.filter((letter) => letter.email === email)).toEqual([
    expect.objectContaining({ topic: 'order issue', description: 'The parcel was open.' }),
  ]);
});

test('a product that the chatbot recommends opens in the app', async ({ page, request }) => {
  await page.route('**/salesforceDataFeatureFlags', async (route) => {
    const response = await route.fetch();
    const flags = { ...(await response.json()), FF_SERVICE_CLOUD_CHAT: false, FF_CHATBOT: true };
    await route.fulfill({ response, json: flags });
  });
  await page.goto(address('kestrineUS'));
  const email = await newCustomer(request);
  await signIn(page, email);
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(page.getByRole('button', { name: 'Chat with us' }));
  // The app ignores taps until the page has opened. Playwright can't detect this for links inside the iframe, so wait
  // until the close button can be clicked.
  await expect(page).toHaveURL(/ChatbotScreen/);
  await onTop(page.getByTestId('navigationbar_modal_close')).click({ trial: true });
  const chat = page.frameLocator('iframe');
  await expect(chat.getByText(email)).toBeVisible();
  await tap(chat.getByRole('link', { name: 'Show me a bestseller' }));
  await expect(page).toHaveURL(/ProductPage/);
  await expect(page.getByTestId('button-select-size-pdp')).toBeInViewport();
});

test('returning customers are asked for feedback, and again if it could not be sent', async ({ page }) => {
  // Shortens waits of two minutes or more. Don't use a fake clock, which would also affect animations.
  await page.addInitScript(() => {
    const wait = window.setTimeout;
    const setTimeout = (run: TimerHandler, time = 0, ...values: unknown[]) =>
      wait(run, time < 120_000 ? time : time / 1000, ...values);
    Object.assign(window, { setTimeout });
  });
  await closeInvitation(page);
  await page.goto(address('tovrinUS'));
  // While the sheet slides in, a click can miss its close button. Repeat the click until the sheet has closed.
  const close = page.getByTestId('button-close');
  await close.waitFor();
  await expect(async () => {
    if (await close.isVisible()) await close.click();
    await expect(close).toBeHidden({ timeout: 1000 });
  }).toPass();
  /** Simulates two minutes on the shop tab. */
  const lookAround = async () => {
    await tap(page.getByRole('tab', { name: 'Shop' }));
    await expect(page).toHaveURL(/ShopCategories/);
    await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 125_000)));
  };
  const comeBack = async () => {
    await page.goto(address('tovrinUS'));
    await lookAround();
  };
  const prompt = page.getByTestId('feedback');
  await lookAround();
  await expect(prompt).toHaveCount(0);

  const sending = page.waitForRequest('**/customer-service/feedback');
  await page.route('**/customer-service/feedback', (route) => route.abort());
  await comeBack();
  // The keyboard must not reach the page behind the prompt.
  await expect(page.getByRole('dialog', { name: 'Enjoying the Tovrin app?' })).toBeVisible();
  await expect(page.getByTestId('close-feedback')).toBeFocused();
  await tap(page.getByTestId('feedback-sad'));
  await tap(page.getByTestId('feedback-write'));
  await typeInto(page.getByTestId('feedback-note'), 'Prompt me less');
  await page.keyboard.press('Enter');
  await expect(prompt).toContainText('Uh oh.');
  expect((await sending).postData()).toContain('Prompt me less');
  await tap(page.getByTestId('close-feedback'));

  await comeBack();
  await tap(page.getByTestId('feedback-happy'));
  await tap(page.getByTestId('feedback-rate'));
  const rating = page.waitForRequest((sent) => !!sent.postData()?.includes('store-rating'));
  await tap(page.getByText('★★★★', { exact: true }));
  await expect(prompt).toContainText('Thank you!');
  expect((await rating).postDataJSON()).toContainEqual(expect.objectContaining({ kind: 'store-rating', stars: 4 }));
  await tap(page.getByTestId('close-feedback'));
  await comeBack();
  await expect(prompt).toHaveCount(0);
});
