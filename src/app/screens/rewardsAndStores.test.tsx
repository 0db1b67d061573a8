import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking, ScrollView, View } from 'react-native';

import AreaMap from '@/platform/AreaMap';
import type { AreaMapProps } from '@/platform/areaMapTypes';
import { pressBackKey } from '@/platform/backKey';
import { NavigationService } from '@/routing/NavigationService';
import { store } from '@/store';
import { signOut } from '@/store/authentication/AuthenticationSlice';
import { customerLeft } from '@/store/customerLeft';
import { getEarlyAccessProductsList } from '@/store/loyalty';
import { validateStoreFinderLocation } from '@/store/stores/storeLocator';

import { button, open, press, setUpMemberApp, textsOf } from '../testing/openedApp';

// The rewards and the store finder for members and guests: the texts, and what each press opens.

const MONTREAL = { latitude: 45.5, longitude: -73.57 };
const mockDevice = { status: 'granted', coords: MONTREAL };
jest.mock('expo-location', () => ({
  Accuracy: {},
  getForegroundPermissionsAsync: async () => mockDevice,
  requestForegroundPermissionsAsync: async () => mockDevice,
  getCurrentPositionAsync: async () => mockDevice,
}));

const { app, member, screenViews } = setUpMemberApp();
const openUrl = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
beforeEach(() => {
  openUrl.mockClear();
  Object.assign(mockDevice, { status: 'granted', coords: MONTREAL });
});

const textsFrom = (texts: string[], first: string, last: string) =>
  texts.slice(texts.indexOf(first), texts.indexOf(last) + 1);

/** The URLs opened outside the app. Web addresses are shortened to the part after the last slash. */
const openedPages = () => openUrl.mock.calls.map(([address]) => address.replace(/^http.*\//, ''));
const route = () => NavigationService.getCurrentRoute();
const goBack = () => act(async () => NavigationService.goBack());
const pressLink = async (name: string | RegExp) => press(await screen.findByRole('link', { name }));

const openRewards = async () => {
  open('MainTabNavigator', 'LoyaltyStack');
  return screen.findByTestId('loyalty-page');
};

// This test must run first: it needs a Redux store without early access products, and other tests load them.
it('retries failed requests when the customer returns to the rewards', async () => {
  app.sandbox.settings.down = ['shop', 'gateway'];
  await openRewards();
  await waitFor(() => expect(store.getState().loyaltyCore.earlyAccessStatus).toBe('ERROR'));
  app.sandbox.settings.down = [];
  await pressLink('Points History');
  await press(await button('Close'));
  await screen.findByText('Wrap Midi Dress');
  await screen.findByText('320');
});

it('shows the points and the tier of a member, and the benefits of each tier', async () => {
  Object.assign(member().membership, { enrolledOn: `${new Date().getFullYear() - 1}-01-01` });
  const page = await openRewards();
  await screen.findByText('Birthday gift');
  expect(textsFrom(textsOf(page), 'Hey, Camille', '15% off your order')).toEqual([
    'Hey, Camille',
    'Your ID Code',
    'Rewards',
    'Earn Points',
    'Benefits',
    'Redeemable points earned since first joining the Halcyra',
    '320',
    'Points History',
    'Halcyra status based on your purchases over the last year',
    'Muse',
    ...['Insider', 'Muse', 'Icon'],
    'You’re missing 250 qualifying points until you’ve reached halcyra Icon status.',
    `Earn before 01/01/${new Date().getFullYear() + 1}`,
    'Enjoy Your\nExclusive Rewards',
    ...['Birthday Gift', 'Birthday gift'],
    ...['Redeem Your Points', 'Redeem your points'],
    ...['Free Shipping', 'Free shipping'],
    ...['Thank you', '15% off your order'],
  ]);

  // The progress depends on the qualifying points, not on the points that can be spent.
  expect(screen.getByTestId('loyalty-progress')).toHaveAccessibilityValue({ now: (350 * 100) / 600 });
  await press(screen.getByTestId('loyalty-member-code'));
  expect(await screen.findByTestId('barcode')).toHaveTextContent(member().membership.number);
  await press(await button('Close'));

  const tiersOf = (section: string) =>
    screen.queryAllByLabelText(/^(Insider|Muse|Icon)/).map(({ props }) => `${section} ${props.accessibilityLabel}`);
  const perks = tiersOf('Perks');
  await press(await button('The Points'));
  const points = tiersOf('Points');
  const benefits = textsFrom(textsOf(page), 'The Points', 'The Extras');
  await press(await button('The Extras'));
  expect([...benefits, ...textsFrom(textsOf(page), 'The Extras', 'Ways to Earn')]).toEqual([
    ...['The Points', 'Earn points by shopping & more'],
    'Earn 1 point for every $1 you spend, or by installing the apps, & more.',
    '$5 OFF when you reach 150 points',
    "Maximize your savings by earning points! For every 150 points, you'll get $5 off, up to a maximum of $20 off when you reach 600 points.",
    'Double Points Day',
    'Kestrine Halcyra Icon and Muse members can earn twice the amount of points at specific times during the year.',
    ...['The Extras', 'The Extras', 'Surprise Offers & Experiences'],
    'Wait & see! Save more during sales, meet members of our Halcyra community & more!',
    'Invites to exclusive Halcyra-only events',
    'We want to bring our community together: that’s what the Kestrine Halcyra is all about! Muses and Icons get invitations to region-based events throughout the year, and Icons even get a full VIP experience.',
    'Customer service priority',
    'When reaching out to customer service, Icon members will be prioritized!',
    'Ways to Earn',
  ]);
  expect([...perks, ...points, ...tiersOf('Extras')]).toEqual([
    ...['Perks Insider: $5', 'Perks Muse: $15', 'Perks Icon: $25'],
    ...['Perks Insider', 'Perks Muse', 'Perks Icon'],
    ...['Perks Insider: $50+', 'Perks Muse: $40+', 'Perks Icon: $10+'],
    ...['Points Insider', 'Points Muse', 'Points Icon'],
    ...['Points Insider', 'Points Muse', 'Points Icon'],
    ...['Points Muse', 'Points Icon'],
    ...['Extras Insider', 'Extras Muse', 'Extras Icon'],
    ...['Extras Muse', 'Extras Icon'],
    'Extras Icon',
  ]);
  await press(await button('The Extras'));
  expect(tiersOf('')).toEqual([]);

  // Returning to the tab updates the points and retries failed requests.
  const products = () => store.getState().loyaltyCore.earlyAccessStatus;
  app.sandbox.settings.down = ['shop'];
  await act(async () => void (await store.dispatch(getEarlyAccessProductsList({ page: 0, searchTerm: '' }))));
  expect(products()).toBe('ERROR');
  app.sandbox.settings.down = [];
  await press(screen.getByRole('tab', { name: 'Profile' }));
  await screen.findByText('Welcome, Camille');
  member().membership.spendablePoints = 170;
  await press(screen.getByRole('tab', { name: 'Rewards' }));
  await screen.findByText('170');
  await waitFor(() => expect(products()).toBe('SUCCESS'));
});

it('opens the details of each reward, way to earn and product in the rewards tab', async () => {
  Object.assign(member().membership, { hasShoppedInStore: false });
  member().hasOpenedApp.KST = false;
  member().consents.KST.email = false;
  app.sandbox.world.catalogue.productById.get('10114019')!.offer = { kind: 'sale', percent: 30 };
  await openRewards();
  for (const [id, ...texts] of [
    ['reward-redeem', 'Redeem Your Points', /^Redeem your points at checkout/, /^The highest reward/],
    ['reward-shipping', 'Shipping Fees, On Us', /^Get free shipping/, /^Free shipping is applied/],
    ['reward-MERCI15', 'Thank you', '15% off your order', 'Promo code', 'Scan code', 'MERCI15'],
    [
      ...['reward-birthday', 'Happy Birthday!', /^Apply this code at checkout/, 'Promo code', 'Scan code', 'BDAY-7K2'],
      /^Your birthday gift can be claimed with a minimum purchase of \$50/,
    ],
    [
      ...['way-to-earn-MakeAPurchase', 'Make a Purchase', /^Receive 1 point for every \$1/, 'Points will be granted:'],
      ...[
        '•',
        /^Online & on the app/,
        '•',
        /^Buy Online, Pick-Up/,
        '•',
        /^In-store/,
        '•',
        /^Online orders made in-store/,
      ],
      /^Points may take up to 48 hours.* rounded to the nearest dollar/,
    ],
    [
      ...['way-to-earn-DownloadApp', 'Take Us With You', /^Earn 10 points .* when you download/],
      /^Points are granted automatically.* downloaded the app before/,
    ],
    [
      ...['way-to-earn-Subscribe', 'Subscribe to Our Newsletter', 'Sign up now & earn 10 points!'],
      ...[/^Yes, I would like to receive/, 'SUBSCRIBE', /^\*Points may take up to 48 hours/],
    ],
    [
      ...['way-to-earn-ShopBoth', 'More Than One Way To Shop', /^Earn 20 bonus points/],
      /^Points are granted automatically.* made purchases before/,
    ],
    [
      ...['way-to-earn-EnableNotifications', 'Be The First To Know', /^Earn 10 bonus points .* push notifications/],
      /^Points are granted automatically.* enabled notifications before/,
    ],
    ['loyalty-earn-before', 'How to Move Up in the Kestrine Halcyra', /^Each tier requires/],
  ] as [string, string, ...(string | RegExp)[]][]) {
    const entry = await screen.findByTestId(id);
    expect(entry.props.role).toBe('button');
    await press(entry);
    const title = await screen.findByRole('heading', { name: texts[0] });
    const shown = textsOf(screen.root);
    expect(shown.slice(shown.lastIndexOf(texts[0] as string)).slice(0, texts.length)).toEqual(
      texts.map((text) => (typeof text === 'string' ? text : expect.stringMatching(text))),
    );
    if (texts.includes('Promo code')) {
      expect(screen.getByLabelText('Promo code')).toHaveDisplayValue(texts[4] as string);
    }
    await press(await button('Close'));
    await waitFor(() => expect(title).not.toBeOnTheScreen());
  }
  const product = () => screen.getByRole('button', { name: /^Wrap Midi Dress/ });
  await waitFor(() => expect(textsOf(product())).toEqual(['Wrap Midi Dress', '$129.90', '$90.99']));
  await press(product());
  await waitFor(() => expect(route()?.name).toBe('ProductPage'));
  await screen.findByRole('heading', { name: 'Wrap Midi Dress' });
  await goBack();
  await pressLink('See all');
  await screen.findAllByLabelText(/-Product$/);
  expect(app.sentTo('kst_early_access').length).toBeGreaterThan(1);
});

it('scrolls to the section of the rewards that belongs to the pressed button or link', async () => {
  await openRewards();
  const page = screen.UNSAFE_getAllByType(ScrollView).find(({ props }) => props.testID === 'loyalty-page')!;
  const { scrollTo, getInnerViewRef } = page.instance as Record<'scrollTo' | 'getInnerViewRef', jest.Mock>;
  getInnerViewRef.mockReturnValue({});
  // All views share this mock. Positions are measured when a button is pressed, since they change after a sign-in.
  const measuring = jest.mocked(View.prototype.measureLayout).mockImplementation(function (this: View, _, onDone) {
    const texts = textsOf(page.find(({ instance }) => instance === this));
    const place = ['Enjoy', 'The Points', 'Ways to Earn'].findIndex((text) =>
      texts.some((line) => line.startsWith(text)),
    );
    onDone(0, (place + 1) * 100, 0, 0);
  });
  scrollTo.mockClear();
  for (const part of ['rewards', 'benefits', 'earnPoints']) await press(screen.getByTestId(`loyalty-to-${part}`));
  await press(await button('What benefits do I get as a member?'));
  await pressLink(/Landing Page$/);
  expect(scrollTo.mock.calls.map(([{ y }]) => y)).toEqual([100, 200, 300, 200]);
  measuring.mockReset();
  getInnerViewRef.mockReset();
});

it('shows an empty progress bar if returned items have made the qualifying points negative', async () => {
  member().membership.qualifyingPoints = -250;
  await openRewards();
  await screen.findByText(/missing 850 qualifying points/);
  expect(screen.getByTestId('loyalty-progress')).toHaveAccessibilityValue({ now: 0 });
});

it('shows no next tier to a member of the highest tier, and closes an open reward on sign-out', async () => {
  Object.assign(member().membership, { tier: 'Tier 3', qualifyingPoints: 600 });
  await openRewards();
  await waitFor(() => expect(screen.getByTestId('loyalty-tier')).toHaveTextContent('Icon'));
  expect(screen.queryByText(/^(You’re missing|Earn before)/)).toBeNull();
  await press(await screen.findByTestId('reward-birthday'));
  await screen.findByTestId('reward-code');
  await act(async () => void (await store.dispatch(signOut())));
  await waitFor(() => expect(route()?.name).toBe('AccountScreen'));
  await screen.findByTestId('loyalty-join');
});

it('groups earned and spent points by day', async () => {
  const [late, early] = [new Date(2026, 4, 9, 18).getTime(), new Date(2025, 10, 3, 12).getTime()];
  member().membership.journal = [
    { kind: 'purchase', points: 120, at: late },
    { kind: 'redemption', points: -300, at: late },
    { kind: 'appKST', points: 10, at: early },
    { kind: 'pushKST', points: undefined as never, at: early },
  ];
  open('MainTabNavigator', 'LoyaltyStack', 'PointsHistoryScreen');
  await screen.findByText('+ 120 pts');
  const texts = textsOf(screen.root);
  // The list begins with other entries, which the loyalty programme has just added.
  expect(texts.slice(texts.indexOf('05/09/2026')).slice(0, 9)).toEqual([
    ...['05/09/2026', 'Purchase', '+ 120 pts', 'Points Redemption Against Voucher', '- 300 pts'],
    ...['11/03/2025', 'Downloaded the Kestrine App', '+ 10 pts', 'Enabled Kestrine Push Notifications'],
  ]);
});

it('opens the sign-up, the sign-in, the FAQ and the terms from the rewards tab of guests', async () => {
  await act(async () => void (await store.dispatch(signOut())));
  const page = await openRewards();
  expect(textsOf(page)).toEqual(
    expect.arrayContaining(['$1 spent = 1 point', '150 pts = $5 off', 'Join Loyalty. Earn points. Get rewarded.']),
  );
  const [join, joinPicture] = await screen.findAllByRole('button', { name: 'Join our Halcyra' });
  const signIn = screen.getByTestId('loyalty-sign-in');
  const signInPicture = screen.getByRole('button', { name: 'Sign In' });
  for (const [entry, form] of [
    [join!, 'input-email-register-form'],
    [signIn, 'input-email-sign-in-form'],
    [joinPicture!, 'input-email-register-form'],
    [signInPicture, 'input-email-sign-in-form'],
  ] as const) {
    await press(entry);
    await screen.findByTestId(form);
    await goBack();
  }
  await pressLink('Read all loyalty FAQs');
  await pressLink('Terms and Conditions');
  const answers = [];
  for (const question of screen.getAllByRole('button', { name: /\?$/ })) {
    await press(question);
    const texts = textsOf(page);
    answers.push(texts[texts.indexOf(textsOf(question)[0]!) + 1]);
  }
  expect(answers).toEqual([
    expect.stringMatching(/^It’s a community of Kestrine shoppers/),
    expect.stringMatching(/^There are three easy ways to join/),
    'Not at all. Joining is free!',
    expect.stringMatching(/^Being a member comes with benefits all year long/),
    expect.stringMatching(/^You earn 1 point for every \$1/),
    expect.stringMatching(/^They’re on their way!/),
    expect.stringMatching(/^Your tier status lasts a full year/),
    expect.stringMatching(/^Yes, if you’ve been an active shopper/),
    expect.stringMatching(/^They’ve been carried over/),
    expect.stringMatching(/^No, past purchases don’t earn points/),
  ]);
  await press(await button('I was a Kestrine Parvela member. Do I keep my account?'));
  await press(screen.getAllByRole('link', { name: /terms/i })[0]!);
  expect(openedPages()).toEqual(['kst-FAQ.html#loyalty', 'kst-terms-condition.html', 'kst-terms-condition.html']);
});

const openStores = () => {
  // Clear the device's last known location.
  act(() => void store.dispatch(customerLeft()));
  open('StoreLocatorStack');
};
/** The centre of the map and the titles of its markers. */
const map = () => {
  const { region, markers } = screen.UNSAFE_getByType(AreaMap).props as AreaMapProps;
  return [region.latitude.toFixed(1), region.longitude.toFixed(1), ...markers.map(({ title }) => title)];
};
const storeCards = async () => (await screen.findAllByTestId('store_details')).map(textsOf);

// This test must run before the other store tests. Otherwise the app would show the stores that they have loaded.
it('finds stores by country, state and city, and the back key undoes one choice at a time', async () => {
  mockDevice.status = 'denied';
  app.sandbox.settings.down = ['gateway'];
  openStores();
  const again = await button('REFRESH');
  app.sandbox.settings.down = [];
  await press(again);
  await button('ON');
  const seen = [textsOf(screen.root)];
  for (const choice of ['Change Country', 'US', 'NY', 'Brooklyn']) {
    await press(await button(choice));
    seen.push(textsOf(screen.root));
  }
  const [provinces, countries, states, cities, stores] = seen;
  expect(provinces).toEqual([
    ...['FIND A STORE', 'Change Country'],
    ...['AB', 'BC', 'MB', 'NB', 'NL', 'NS', 'ON', 'QC', 'SK'],
  ]);
  expect(countries).toEqual(['FIND A STORE', 'CAN', 'US']);
  expect(states).toEqual(['US', 'Change Country', 'IL', 'MA', 'ME', 'NY', 'OR', 'PA', 'VT', 'WA']);
  expect(cities).toEqual(['NY', 'Change State', 'Brooklyn', 'New York']);
  expect(stores!.slice(0, 7)).toEqual([
    ...['BROOKLYN', 'Change City'],
    ...['Kestrine', 'Atlantic Yard', '620 Atlantic Ave.', 'Brooklyn, NY, US, 11217', '718-555-0132'],
  ]);
  for (const list of [cities, states]) {
    act(pressBackKey);
    expect(textsOf(screen.root)).toEqual(list);
  }
  const views = ['Province', 'Country', 'City', 'StoreList'].map((place) => `StoreLocator${place}Screen`);
  await waitFor(() => expect(screenViews()).toEqual(expect.arrayContaining(views)));
});

it('shows the details of stores near the device, calls them and opens directions', async () => {
  openStores();
  const cards = await storeCards();
  expect(cards.map(([, distance, name]) => `${name}: ${distance}`)).toEqual([
    'Place Ville-Neuve: 1 KM',
    '4200 rue Saint-Denis: 3 KM',
    'Carrefour des Érables: 16 KM',
    'Place du Lac: 21 KM',
  ]);
  expect(cards[1]).toEqual([
    ...['Kestrine', '3 KM', '4200 rue Saint-Denis', 'Montréal, QC, CA, H2J 2K8', '514-555-0116'],
    ...['Mon', '11:00-5:30 pm', 'Tue', '10:30-6:00 pm', 'Wed', '10:00-7:00 pm', 'Thu', '10:00-8:00 pm'],
    ...['Fri', '10:00-9:00 pm', 'Sat', '9:00-6:00 pm', 'Sun', '9:30-5:00 pm'],
    'GET DIRECTIONS',
  ]);
  await press(await button('Call 4200 rue Saint-Denis'));
  await pressLink('GET DIRECTIONS: 4200 rue Saint-Denis');
  expect(openedPages().map(decodeURIComponent)).toEqual([
    'tel:5145550116',
    '4200 rue Saint-Denis, Montréal, QC, H2J 2K8',
  ]);

  // The customer can move the map. Each chosen province or city moves it again.
  await waitFor(() => expect(map().slice(0, 3)).toEqual(['45.5', '-73.6', 'Place Ville-Neuve']));
  const moved = { latitude: 43.9, longitude: -79.1, latitudeDelta: 0.5, longitudeDelta: 0.5 };
  act(() => screen.UNSAFE_getByType(AreaMap).props.onMove(moved));
  const seen = [map()];
  for (const choice of ['Search Manually', 'ON', 'Toronto', 'Change City', 'Ottawa']) {
    await press(await button(choice));
    if (screen.UNSAFE_queryByType(AreaMap)) seen.push([...textsOf(screen.root).slice(0, 1), ...map()]);
  }
  const toronto = ['Queen Street Court', 'Bloor Gardens', 'Northview Centre'];
  const ontario = ['ON', '44.2', '-78.5', ...toronto, 'Canal Centre', 'Forest City Place'];
  expect(seen).toEqual([
    // The store nearest to the centre of the moved map comes first.
    ['43.9', '-79.1', 'Northview Centre', 'Queen Street Court', 'Bloor Gardens'],
    ontario,
    ['TORONTO', '43.7', '-79.4', ...toronto],
    ontario,
    ['OTTAWA', '45.4', '-75.7', 'Canal Centre'],
  ]);
});

it('offers the nearest city with a store, and the manual search, when the device is far from all stores', async () => {
  mockDevice.coords = { latitude: 46.5, longitude: -81 };
  openStores();
  await screen.findByText('Sorry, the store closest to you is in Toronto, ON');
  screen.getByText('332 KM');
  await press(await button('SHOW IN TORONTO'));
  expect((await storeCards()).map(([, , name]) => name)).toEqual([
    'Queen Street Court',
    'Bloor Gardens',
    'Northview Centre',
  ]);
  screen.getByText('TORONTO');
  await press(await button('Change City'));
  await press(await button('Ottawa'));
  screen.getByText('OTTAWA');
  // When the device has moved, the stores near it replace those of the chosen city.
  mockDevice.coords = MONTREAL;
  await act(() => store.dispatch(validateStoreFinderLocation()));
  await screen.findByText('4200 rue Saint-Denis');
  expect(textsOf(screen.root)[0]).toBe('FIND A STORE');
  // There is no choice left that the back key could undo.
  act(pressBackKey);
  expect(screen.queryByRole('button', { name: 'Change Province' })).toBeNull();
});

it('shows a message when all stores are too far away', async () => {
  mockDevice.coords = { latitude: 63.75, longitude: -68.51 };
  act(() => void store.dispatch(customerLeft()));
  open('MainTabNavigator', 'ProfileStack', 'HelpScreen');
  for (const [choice, next] of [
    ['CLOSE', 'Find a Store'],
    ['SEARCH IN ANOTHER CITY', 'ON'],
  ] as const) {
    await press(await button('Find a Store'));
    await screen.findByText("Sorry, We couldn't find a store near you.");
    await press(await button(choice));
    await button(next);
  }
});

it('opens the terms and the privacy policy from consent texts', async () => {
  open('MainTabNavigator', 'LoyaltyStack', 'SmsOptInScreen');
  await pressLink(/^terms$/i);
  await pressLink(/^privacy$/i);
  await act(async () =>
    NavigationService.navigate('MainTabNavigator', { screen: 'ProfileStack', params: { screen: 'ContactUs' } }),
  );
  await pressLink(/^privacy policy/i);
  expect(openedPages()).toEqual(['kst-terms-condition.html', 'kst-privacy-policy.html', 'kst-privacy-policy.html']);
});

it('requires a name and an e-mail address before a chat', async () => {
  open('MainTabNavigator', 'ProfileStack', 'HelpScreen');
  await press(await button('Chat'));
  const fields = ['pre-chat-first-name', 'pre-chat-last-name', 'pre-chat-email'];
  await screen.findByTestId(fields[0]!);
  const shown = textsOf(screen.root);
  expect(shown.slice(shown.indexOf('Personal information'))).toEqual([
    ...['Personal information', 'FIRST NAME', 'LAST NAME', 'EMAIL ADDRESS'],
    expect.stringMatching(/^By using this chat, you agree .* Privacy Policy\nA transcript of the chat/),
    'START CHATTING',
  ]);
  expect(fields.map((field) => screen.getByTestId(field).props.value)).toEqual([
    ...['Camille', 'Bouchard', 'tier2@example.com'],
  ]);
  for (const field of fields) fireEvent.changeText(screen.getByTestId(field), '');
  await press(screen.getByTestId('start-agent-chat'));
  expect(screen.getAllByRole('alert').flatMap(textsOf)).toEqual([
    'Please enter your first name',
    'Please enter your last name',
    'Email is a required field',
  ]);
  fireEvent.changeText(screen.getByTestId(fields[0]!), ' ');
  fireEvent.changeText(screen.getByTestId(fields[1]!), 'B'.repeat(45));
  fireEvent.changeText(screen.getByTestId(fields[2]!), 'tier2@');
  await press(screen.getByTestId('start-agent-chat'));
  expect(screen.getAllByRole('alert').flatMap(textsOf)).toEqual([
    'Please enter your first name',
    'Character limit exceeded',
    'Email must be a valid email',
  ]);
});
