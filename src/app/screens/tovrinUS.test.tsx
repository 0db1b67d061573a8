import '../testing/tovrinUS';

import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Linking, Share } from 'react-native';

import { openOwnLink } from '@/links/linking';
import { WebPage } from '@/platform/WebPage';
import { NavigationService } from '@/routing/NavigationService';
import { createBFFClient } from '@/services/content/client';
import { store } from '@/store';
import { emailSignIn, signOut } from '@/store/authentication/AuthenticationSlice';
import { addProductToCart } from '@/store/cart';

import {
  button,
  drawingsOf,
  leave,
  open,
  originsIn,
  press,
  pressOn,
  read,
  readAll,
  setUpMemberApp,
  textsFrom,
  textsOf,
  typeInto,
} from '../testing/openedApp';

// The build of Tovrin for the United States: what customers see, and what the services receive.

const mockOpenPage = jest.fn().mockRejectedValue(new Error('CANCELED'));
jest.mock('@/platform/oauth', () => ({
  ...jest.requireActual('@/platform/oauth'),
  openSignInPage: (address: string) => mockOpenPage(address),
}));
jest.mock('expo-location', () => ({
  Accuracy: {},
  getForegroundPermissionsAsync: async () => ({ granted: true, status: 'granted' }),
  // The location is in New York.
  getCurrentPositionAsync: async () => ({ coords: { latitude: 40.72, longitude: -74 } }),
}));

const { app, member } = setUpMemberApp('tier3@example.com');
// The checkout needs this client, since the content backend also validates addresses.
beforeAll(() => createBFFClient());
const openUrl = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);

const SWEATSHIRT = '20214033000';
const PANTS = '20344028000';

const goOn = async () => press(await button('SAVE & CONTINUE'));
const openedPages = () => openUrl.mock.calls.splice(0).map(([address]) => address.replace(/^http.*\/web\//, ''));

it('sells products with the prices, address formats and shipping methods of the United States', async () => {
  // An address in Canada. The checkout must not offer it, since the shop for the United States doesn't deliver there.
  const abroad = app.sandbox.world.customers.list.flatMap(({ addresses }) => addresses)[0]!;
  member().addresses = [abroad];
  open('MainTabNavigator', 'HomeStack', 'SearchStack', 'SearchScreen');
  await typeInto('search-input-search', 'half-zip');
  await pressOn(`suggestion-${SWEATSHIRT.slice(0, -3)}`);
  await screen.findAllByTestId('review');
  expect(textsFrom('Half-Zip Sweatshirt', 'Product Details')).toEqual([
    ...['Half-Zip Sweatshirt', '$29.99', '$39.90', 'Actual Fit: Runs slightly small', 'Size Chart', 'XXS', 'XS'],
    ...['S', 'M', 'L', 'XL'],
  ]);
  await press(await button('Size XXS'));
  await pressOn('button-find-store-pdp');
  await typeInto('input-postal-code-pdp', '10012-1234');
  await act(async () => void fireEvent(screen.getByTestId('input-postal-code-pdp'), 'submitEditing'));
  await screen.findAllByTestId('store-with-stock');
  expect(readAll('store-with-stock')).toEqual([['Atlantic Yard', '3 Mi', '8 available']]);
  screen.unmount();

  await store.dispatch(addProductToCart({ productId: SWEATSHIRT, quantity: 2 }));
  await store.dispatch(addProductToCart({ productId: PANTS }));
  open('CartStack');
  await button('APPLY $20 off (600 points)');
  expect(textsFrom('SHOPPING BAG', 'Wishlist')).toEqual([
    ...['SHOPPING BAG', 'Half-Zip Sweatshirt', 'Color: Cobalt', 'Size: XXS', '$39.90', '$29.99'],
    ...['25% off this week', '2', 'Wide Sweatpants', 'Color: Lilac', 'Size: XXS', '$35.90', '$17.99'],
    ...['Final Sale*', '1', '*No returns or exchanges', 'Coupon & Code', 'Redeem Your Tovrin Halcyra Points'],
    ...['Points to use: 680', '$20 off (600 points)', 'APPLY', 'Promo code', 'APPLY'],
  ]);

  await press(await button('CHECKOUT'));
  await typeInto('address_form_first_name_input', 'Priya');
  await typeInto('address_form_last_name_input', 'Raman');
  await typeInto('address_form_address1_input', '8');
  await typeInto('address_form_address1_input', '80 pine');
  await press(await screen.findByText(/^80 Pine Street/));
  await typeInto('address_form_phone_number_input', '2065550134');
  await typeInto('address_form_postal_code_input', '9812');
  await leave('address_form_postal_code_input');
  expect(textsFrom('Shipping Address', 'Summary')).toEqual([
    ...['Shipping Address', 'FIRST NAME*', 'LAST NAME*', 'ADDRESS*', 'APARTMENT', 'United States', 'Washington'],
    ...['CITY*', 'ZIP CODE*', 'Please enter zip code in the correct format (xxxxx)', 'PHONE NUMBER*'],
    ...['Example: 9234567890', 'Billing Address', 'Same as shipping address'],
    'By checking this box, you agree to receive recurring automated marketing text messages (e.g. cart reminders) from Tovrin at the cell number used when signing up. Consent is not a condition of any purchase. Reply STOP to cancel. Read more',
  ]);
  await typeInto('address_form_postal_code_input', '98122');
  await pressOn('sms-consent');
  await goOn();
  await screen.findByText('Shipping Methods');
  expect(member().addresses).toMatchObject([
    abroad,
    { address1: '80 Pine Street', city: 'Seattle', state_code: 'WA', postal_code: '98122', country_code: 'US' },
  ]);
  expect(readAll(/^list-item-shipping-method/)).toEqual([
    ['Pick up in store', 'Available in 2-5 business days', 'Free'],
    ['Standard', '5 to 8 business days', 'Free'],
  ]);
  // Pick-up comes first but isn't selected, since the customer has to choose a store.
  expect(screen.getAllByRole('radio', { checked: true }).map((way) => read(way)[0])).toEqual(['Standard']);
  await press(await screen.findByRole('radio', { name: /^Pick up in store/ }));
  await typeInto('store-chooser-postal-code', '10012-1234');
  await screen.findByText(/results for 10012/);
  expect(app.sentTo('StoreAvailability').at(-1)!.body).toContain('"postalCode":"10012",');
  expect(readAll(/^store-chooser-store-/)).toEqual([
    ['Atlantic Yard', '3.036 Mi', 'Available in 2 hours.'],
    ['Hudson Row', '0.000 Mi', 'Available in 2-5 business days'],
  ]);
  await press(await button('SAVE'));
  await press(await screen.findByRole('radio', { name: /^Standard/ }));
  await goOn();
  await screen.findByText('Secure Payment Options');
  expect(textsFrom('Secure Payment Options', 'SELECT OPTION')).toEqual([
    ...['Secure Payment Options', 'Credit Card', 'PayPal', 'Klarna.', '4 installments', 'Add Gift Card'],
    'Note: Gift cards are not eligible for checkout with Klarna and they cannot be used to purchase a new gift card.',
    ...['CARD NUMBER', 'PIN', 'APPLY', 'Check Balance', 'Privacy Policy', 'Shipping Policy', 'Return Policy'],
    ...['Summary', '$83.04 (3 items)'],
  ]);
  for (const name of ['Privacy Policy', 'Shipping Policy', 'Return Policy']) await press(screen.getByText(name));
  expect(openedPages()).toEqual([
    ...['tovrin/us/tov-privacy-policy.html', 'tovrin/us/tov-shipping-policy.html'],
    'tovrin/us/tov-return-policy.html',
  ]);
  await press(screen.getByRole('radio', { name: 'Credit Card' }));
  await press(await button('PAY WITH CREDIT CARD'));
  await typeInto('card-number', '4111111111111111');
  await typeInto('card-expiry', `12${(new Date().getFullYear() + 1) % 100}`);
  await typeInto('card-code', '123');
  await typeInto('card-holder', 'P. Raman');
  expect(screen.getByTestId('payment-sheet-pay')).toHaveTextContent('Pay $83.04');
  await pressOn('payment-sheet-pay');
  expect(read(await screen.findByTestId('order-confirmation'))).toEqual([
    ...['Order placed', 'Estimated delivery', '5 to 8 business days', 'Order #76400001', '78 points'],
    ...['You will soon receive an email confirmation at this address: tier3@example.com', 'SHOP'],
    'SEE MY REWARDS',
  ]);

  await waitFor(() =>
    expect(originsIn(app.requests)).toEqual([
      ...['Brand TVR', 'Country US', 'Deep_Link tovrin', 'EventDefinitionKey Add_To_Cart_App_TVR-US-PROD'],
      ...['EventDefinitionKey Purchase_Product_App_TVR-US-PROD', 'EventDefinitionKey View_Product_App_TVR-US-PROD'],
      ...['Language en', 'Locale English', 'PreferredLanguage English', 'SiteID KestrineTovrinUS', 'brand Tovrin'],
      ...['brand tovrin', 'brand visa', 'brandId tovrin', 'brandid Tovrin', 'c_brand Tovrin'],
      ...['channel_id KestrineTovrinUS', 'country US', 'country us', 'countryCode US', 'countryCode USA'],
      ...['country_code US', 'currency USD', 'feed tovrin', 'getCountry US', 'locale en-US', 'locale en_US'],
      'returnUrl qavtovrin',
    ]),
  );
  const { records } = app.sandbox.world;
  await waitFor(() => expect(records.map(({ name }) => name)).toContain('af_purchase'));
  await waitFor(() =>
    expect(originsIn(records)).toEqual([
      ...['Country US', 'Deep_Link tovrin', 'EventDefinitionKey Add_To_Cart_App_TVR-US-PROD'],
      ...['EventDefinitionKey Purchase_Product_App_TVR-US-PROD', 'EventDefinitionKey View_Product_App_TVR-US-PROD'],
      ...['Language en', 'af_currency USD', 'brand Tovrin', 'brand tovrin', 'country US', 'currency USD'],
      ...['item_brand Tovrin', 'locale en_US'],
    ]),
  );
});

it('shows the texts of Tovrin, and the web pages, stores and phone numbers for the United States', async () => {
  member().consents.TVR.email = false;
  member().gender = 2;
  open('MainTabNavigator', 'LoyaltyStack');
  const page = await screen.findByTestId('loyalty-page');
  await screen.findByText('Double points days');
  await screen.findAllByText('Slinky Midi Dress');
  expect(textsOf(page)).toEqual([
    ...['Hey, Danielle', 'Your ID Code', 'Rewards', 'Earn Points', 'Benefits'],
    ...['Redeemable points earned since first joining the Halcyra', '680', 'Points history'],
    ...['Halcyra status based on your purchases over the last year', 'Legend', 'Spark', 'Star', 'Legend'],
    ...['Enjoy Your\nExclusive Rewards', 'Birthday Gift', 'Birthday gift', 'Redeem Your Points'],
    ...['Redeem your points', 'Free Shipping', 'Free shipping', 'Thank you', '15% off your order'],
    ...['Double Points Day', 'Double points days', 'EARLY ACCESS TO\nNEW COLLECTION!', 'See all'],
    ...['Slinky Midi Dress', '$44.90', 'Halter Knit Top', '$23.90', 'Unisex Skate Hoodie', '$51.90'],
    ...['Slinky Midi Dress', '$44.90', 'Boyfriend Blazer', '$64.90', 'Tovrin Halcyra Benefits', 'Spark'],
    ...['Free to join', 'Star', '300 points', 'Legend', '600 points', 'The Perks'],
    'A special birthday gift from us',
    ...['Available both in-store and online with a minimum purchase of $50+ on regular priced items!', '$5'],
    ...['$15', '$25', 'Early access to latest collections'],
    'Tovrin Halcyra members get early access to our big drops throughout the year.',
    'Free shipping on online orders',
    'Halcyra members are eligible for free shipping on their orders depending on their tier. Just be sure to Sign In to your account to take advantage!',
    ...['$50+', '$40+', '$10+', 'The Points', 'The Extras', 'Ways to Earn', 'Start Shopping', '1 point per $1'],
    ...['Get the App', '10 points', 'Completed', 'Subscribe to our Newsletter', '10 points'],
    ...['Shop online & in-store', '20 points', 'Completed', 'Get App Notifications', '10 points', 'FAQ'],
    ...['Got Questions?\nWe’ve got answers!', 'What is the Tovrin & Kestrine Halcyra?', 'How do I sign up?'],
    ...['Does it cost anything to join?', 'What benefits do I get as a member?', 'How do I earn points?'],
    ...['Why can’t I see my points yet?', 'How long does my tier status last?'],
    'I was a Tovrin Parvela member. Do I keep my account?',
    ...['What happened to my Tovrin Parvela coupons and offers?', 'Do I earn points on past purchases?'],
    'Read all loyalty FAQs',
    'For any other inquiries, please check out our Terms and Conditions or contact our Customer Experience Department at 1‑800‑555‑0142 (Canada) and 1‑800‑555‑0187 (USA).',
  ]);
  await press(screen.getByRole('link', { name: 'See all' }));
  await screen.findAllByLabelText(/-Product$/);
  expect(app.sentTo('tvr_early_access').length).toBeGreaterThan(1);
  const go = (tab: string, name: string) =>
    act(async () => NavigationService.navigate(tab as never, { screen: name } as never));
  await go('ProfileStack', 'AccountSettingsScreen');
  await screen.findByText('Male');
  expect(textsFrom('Account settings', 'Home')).toEqual([
    ...['Account settings', 'Danielle Whitaker', '(206)555-0119', 'tier3@example.com', '12-30-1979', 'Male'],
    ...['63900000000004', 'DELETE ACCOUNT', 'Communications preference', 'English', 'French'],
    'EDIT PERSONAL INFO',
  ]);
  expect(screen.getByRole('radio', { name: 'English' })).toBeChecked();
  await go('ProfileStack', 'AddressForm');
  await typeInto('address_form_postal_code_input', '9812');
  await pressOn('save-address');
  expect(textsFrom('FIRST NAME', 'Home')).toEqual([
    ...['FIRST NAME', 'Enter a valid first name (min 2 characters, a-z, 0-9)'],
    ...['LAST NAME', 'Enter a valid last name (min 2 characters, a-z, 0-9)'],
    ...['ADDRESS', 'Address Line 1 empty', 'Add apartment info', 'CITY', 'Please enter the city'],
    ...['State', 'Please select a province/state', 'ZIP CODE', 'Please enter zip code in the correct format (xxxxx)'],
    ...['PHONE NUMBER', 'Please enter information in this format (xxx) xxx-xxxx', 'ADD'],
  ]);
  const abroad = app.sandbox.world.customers.list.flatMap(({ addresses }) => addresses)[0]!;
  const home = {
    address_id: 'home',
    address1: '80 Pine Street',
    city: 'Seattle',
    state_code: 'WA',
    country_code: 'US',
  };
  member().addresses = [abroad, { ...abroad, ...home, postal_code: '98122' }];
  await go('ProfileStack', 'AddressBookScreen');
  await button('Edit: 80 Pine Street');
  expect(readAll(/^list-item-address-list-\d$/)).toHaveLength(1);
  await go('HomeStack', 'Giftcard');
  await press(await screen.findByRole('radio', { name: '$50.00' }));
  expect(textsFrom('GIFT CARD', 'ADD TO BAG')).toEqual([
    ...['GIFT CARD', '0', 'PHYSICAL CARD', 'E-GIFT CARD'],
    'Purchase a gift card for someone special and have it shipped right to their door. Can be used online or in-store.',
    ...['$25.00', '$50.00', '$100.00'],
  ]);
  await pressOn('add_gift_card_to_bag');
  await button('ADDED');
  expect(app.sandbox.world.baskets[0]!.lines).toMatchObject([{ sku: 'TOVGIFTCARDUS-CGC-50' }]);

  await go('ProfileStack', 'HelpScreen');
  await press(await button('Call'));
  expect(openedPages()).toEqual(['telprompt:1-800-555-0187']);
  await press(await button('FAQ'));
  expect(NavigationService.getCurrentRoute()?.params).toMatchObject({
    url: expect.stringMatching(/\/tovrin\/us\/tov-FAQ\.html$/),
  });
  await act(async () => NavigationService.goBack());
  await go('LoyaltyStack', 'SmsOptInScreen');
  await press(await screen.findByRole('link', { name: /^terms$/i }));
  await press(await screen.findByRole('link', { name: /^privacy$/i }));
  expect(openedPages()).toEqual(['tovrin/us/tov-terms-condition.html', 'tovrin/us/tov-privacy-policy.html']);
  await go('ShopStack', 'SizeChart');
  await screen.findByText('BOTTOMS');
  // Only Kestrine's size chart has this title.
  expect(screen.queryByText('TOPS 00 - 14')).toBeNull();
  await go('LoyaltyStack', 'SubscribeToOurEmail');
  await pressOn('loyalty-email-consent');
  await pressOn('loyalty-email-subscribe');
  await screen.findByText(/officially subscribed/);
  expect(member().consents.TVR.email).toBe(true);
  await go('ModalsStack', 'ChatbotScreen');
  expect(screen.UNSAFE_getByType(WebPage).props.url).toContain('country=US&brand=tovrin&lang=en&');
  await go('StoreLocatorStack', 'StoreFinderScreen');
  expect((await screen.findAllByTestId('store_details')).map((card) => textsOf(card).slice(0, 6))).toEqual([
    ['Tovrin', '0 MI', 'Hudson Row', '412 W Broadway', 'New York, NY, US, 10012', '212-555-0110'],
    ['Tovrin', '2 MI', 'Atlantic Yard', '620 Atlantic Ave.', 'Brooklyn, NY, US, 11217', '718-555-0132'],
    ['Tovrin', '3 MI', 'Fifth & Fiftieth', '620 Fifth Ave.', 'New York, NY, US, 10020', '212-555-0131'],
  ]);
});

it('registers a customer in the United States with consents for Tovrin', async () => {
  await act(async () => void (await store.dispatch(signOut())));
  open('MainTabNavigator', 'LoyaltyStack');
  const page = await screen.findByTestId('loyalty-page');
  await screen.findByTestId('loyalty-join');
  expect(textsOf(page).slice(0, 14)).toEqual([
    ...['Join our Halcyra', 'Sign In', 'How it Works', 'Earn Points'],
    ...['Earn points by shopping in-store & online, downloading our app, & more!', 'Unlock More Benefits'],
    'The more points you earn, the higher up in the ranks you’ll be, which means even more benefits.',
    ...['Redeem Your Points', 'Redeem your points to save cash on your purchases in-store and online!'],
    ...['Earn Points', '$1 spent = 1 point', 'Redeem Points', '150 pts = $5 off', 'Tovrin Halcyra Benefits'],
  ]);
  expect(drawingsOf(page)).toEqual([
    ...['loyalty/loyalty_tov_img', 'loyalty/halcyraLogo', 'loyalty/paper_texture'],
    ...['loyalty/tovrin-join-community', 'loyalty/tovrin-sign-in'],
  ]);
  await act(async () => NavigationService.navigate('LoginStack', { screen: 'AuthScreen' }));
  await press(await button('Or sign in with Google'));
  await waitFor(() => expect(mockOpenPage).toHaveBeenCalled());
  expect(Object.fromEntries(new URL(mockOpenPage.mock.lastCall[0]).searchParams)).toMatchObject({
    ...{ sso_provider: 'Tovrin_Google', device: 'Mobile', app: 'TVR' },
  });
  await pressOn('sign_in_button');
  await typeInto('input-email-register-form', 'mary@example.com');
  await typeInto('input-password-register-form', 'Sandbox1!');
  await pressOn('checkbox-tac-register-form');
  await pressOn('checkbox-msg-register-form');
  await pressOn('regular_sign_in_up_button');
  await typeInto('input-first-name-onboarding-form', 'Mary');
  await typeInto('input-last-name-onboarding-form', 'Lee');
  fireEvent.changeText(await screen.findByLabelText('Zip Code'), '1001');
  await leave('input-zipcode-postalcode-onboarding-form');
  await screen.findByText('Please enter zip code in the correct format (xxxxx)');
  await typeInto('input-zipcode-postalcode-onboarding-form', '10012');
  await pressOn('button-save-onboarding-form');
  await typeInto('input-phone-onboarding', '2065550142');
  expect(textsFrom('Profile').slice(1)).toEqual([
    'Become a Tovrin Halcyra Member',
    'Join the Tovrin Halcyra to get early access, exclusive offers & more!',
    'By checking this box, you will certify that you are 14 years or older and that you are acknowledging and agreeing to the Terms & Conditions of the Loyalty Program. Privacy Policy of the website.',
    'Yes, I would like to receive commercial electronic messages, including a weekly newsletter and discount notifications & earn 10 points. I understand I can unsubscribe at any time.',
    ...['JOIN OUR HALCYRA', 'Or sign in with', 'Already have an account? Sign in!'],
    'By clicking Sign up with Facebook, Google or Apple, you are acknowledging and agreeing to the Terms & Conditions of the Loyalty Program. Privacy Policy',
    'Want more from the Tovrin Halcyra?',
    'Enter your information so we can give you the best experience possible, tailored to your needs!',
    ...['Birthday', 'CONTINUE', 'Skip', 'Add your phone number'],
    'Get notifications about your exclusives perks, our latest drops and more!',
    'By checking this box, you agree to receive recurring automated marketing text messages (e.g. cart reminders) from Tovrin at the cell number used when signing up. Consent is not a condition of any purchase. Reply STOP to cancel. Read More',
    ...['ACCEPT & CONTINUE', 'Skip'],
  ]);
  await pressOn('checkbox-sms-onboarding');
  await pressOn('button-save-phone');
  await press(await button('BACK TO HOME PAGE'));
  expect(originsIn(app.requests)).toContain('loyaltyRegistrationBrand Tovrin');
  expect(app.sandbox.world.customers.list.at(-1)).toMatchObject({
    ...{ country: 'US', locale: 'en_US', postalCode: '10012', phone: '(206)555-0142' },
    consents: { KST: { email: false, sms: false }, TVR: { email: true, sms: true } },
  });
});

it('shows products of Tovrin, and sends the brand with likes, shares and reviews', async () => {
  open('MainTabNavigator', 'HomeStack', 'HomeScreen');
  await screen.findByText('Puffer season');
  for (const link of screen.getAllByRole('link')) await press(link);
  expect(openedPages()).toEqual([
    ...['https://www.instagram.com/tovrin', 'https://www.tiktok.com/@tovrin', 'https://www.facebook.com/tovrin'],
    ...['tovrin/us/tov-FAQ.html', 'tovrin/us/tov-shipping-policy.html', 'tovrin/us/tov-return-policy.html'],
    ...['tovrin/us/tov-privacy-policy.html', 'tovrin/us/tov-terms-condition.html'],
  ]);
  expect(textsFrom('TOVRIN', 'Fresh picks')).toEqual([
    ...['TOVRIN', '0', 'Members only', 'You get it first', 'Early access is open until Sunday.', 'Let me in'],
    ...['Winter, but louder', 'Shop new', 'Yours alone: Member Prices'],
  ]);
  expect(textsFrom('SHOP JEANS', 'Everyone’s wearing')).toEqual([
    ...['SHOP JEANS', 'Puffer season', 'Big coat\nenergy', 'SHOP JACKETS', 'An extra 30% off', 'Sale'],
  ]);

  await press(screen.getByRole('tab', { name: 'Shop' }));
  await press(await button('Shop Category - Sweats & Knits'));
  await pressOn('button-backdrop-notification-plp');
  await screen.findByTestId('list-item-product-pdp-0');
  const tiles = screen.getAllByTestId(/^list-item-product-pdp-[5-8]/).map((tile) =>
    within(tile)
      .getAllByText(/\S/, { includeHiddenElements: true })
      .map(({ props }) => [props.children].flat().join('')),
  );
  expect(tiles).toEqual([
    ['276', 'Half-zip sweatshirt', '$29.99', '$39.90'],
    ['176', 'Ribbed turtleneck', '$24.90'],
    ['Bestseller', '1K+', 'Fuzzy crop cardigan', '$35.90'],
    ['120', 'Checker knit vest', '$25.59', '$31.90'],
  ]);
  await press(screen.getAllByTestId('add_to_wish_list_button')[0]!);
  await waitFor(() => expect(member().productLists[0]!.items).toHaveLength(1));
  const awaited = [...app.sandbox.world.catalogue.variantBySku.values()].find(
    ({ product, variant }) => product.style.brand === 'tovrin' && !variant.stock && variant.isRestock,
  )!;
  member().productLists[0]!.items.push({ id: 'awaited', product_id: awaited.variant.sku });
  await press(screen.getByTestId('list-item-product-pdp-7'));
  await screen.findAllByTestId('review');
  // The page starts with the first picture.
  expect(textsOf(screen.root).join()).toMatch(/,Bestseller,1\/\d/);
  await press(screen.getAllByRole('button', { name: 'Report' })[0]!);
  await press(screen.getAllByTestId('helpful')[1]!);
  await screen.findByText('Reported');
  await press(screen.getAllByRole('button', { name: 'Translate with Google' })[0]!);
  await pressOn('submitReview');
  await pressOn('review-rating-4');
  await typeInto('review-title', 'Soft');
  await typeInto('review-reviewtext', 'Soft, light and warm, and it has kept its colour through the whole winter.');
  await typeInto('review-usernickname', 'Mina22');
  await pressOn('review-rating_Quality-2');
  await pressOn('review-agreedtotermsandconditions');
  await pressOn('submit-review');
  await screen.findByText('Your review was submitted successfully!');
  await pressOn('continue-shopping');

  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: Share.sharedAction });
  // Open the wishlist by a link, as a push message does.
  await act(async () => void (await store.dispatch(openOwnLink('tovrin://screen/WishlistScreen'))));
  await pressOn('button-share-wishlist');
  await pressOn('button-make-wishlist-public');
  await waitFor(() => expect(share).toHaveBeenCalled());
  const { url } = share.mock.calls[0]![0] as { url: string };
  expect(url).toContain('/tovrin/us/Wishlist-ShowOthers?locale=en_US&id=');
  expect((await fetch(url)).status).toBe(200);
  await press(within(await screen.findByTestId(`wishlist-item-${awaited.variant.sku}`)).getAllByRole('button')[0]!);
  await press(await button('NOTIFY ME'));
  await screen.findByText(/first to know/);
  await waitFor(() =>
    expect(originsIn(app.requests)).toEqual([
      ...['Brand TVR', 'Country US', 'Deep_Link tovrin', 'EventDefinitionKey View_Product_App_TVR-US-PROD'],
      ...['Language en', 'Locale English', 'PreferredLanguage English', 'SiteID KestrineTovrinUS', 'brand Tovrin'],
      ...['brand tovrin', 'brandId tovrin', 'brandid Tovrin', 'c_brand Tovrin', 'channel_id KestrineTovrinUS'],
      ...[
        'country US',
        'currency USD',
        'feed tovrin',
        'language EN',
        'locale en-US',
        'locale en_US',
        'storefront Tovrin',
      ],
    ]),
  );
  await waitFor(() =>
    expect(originsIn(app.sandbox.world.records)).toEqual([
      ...['Country US', 'Deep_Link tovrin', 'EventDefinitionKey View_Product_App_TVR-US-PROD', 'Language en'],
      ...[
        'af_currency USD',
        'brand Tovrin',
        'brand tovrin',
        'country US',
        'currency USD',
        'item_brand Tovrin',
        'language EN',
      ],
    ]),
  );
});

it('reports the first sign-in in the Tovrin app, and deletes the account in the shop for the United States', async () => {
  member().hasOpenedApp = { KST: true, TVR: false };
  await store.dispatch(signOut());
  await store.dispatch(emailSignIn({ email: member().email, password: 'Sandbox1!' }));
  await waitFor(() => expect(member().hasOpenedApp.TVR).toBe(true));
  open('MainTabNavigator', 'ProfileStack', 'DeleteAccountScreen');
  await pressOn('delete-account-consent');
  await pressOn('delete-account');
  await press(await button('Delete account'));
  await screen.findByRole('button', { name: /^create new account$/i });
  expect(app.sentTo('siteId=KestrineTovrinUS')).toHaveLength(1);
});
