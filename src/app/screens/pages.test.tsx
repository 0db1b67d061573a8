import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Linking, StatusBar } from 'react-native';

import * as device from '@/constants/device';
import { pressBackKey } from '@/platform/backKey';
import { WebPage } from '@/platform/WebPage';
import { NavigationService } from '@/routing/NavigationService';
import { store } from '@/store';
import { signOut } from '@/store/authentication/AuthenticationSlice';
import { addProductToCart } from '@/store/cart';
import { featureFlagReceive } from '@/store/featureFlags';
import { setToggle } from '@/store/home/draftMode';
import { networkConnectionChanged } from '@/store/network';
import { setSearchTerm } from '@/store/PLP';
import { checkForMaintenance, checkForUpdate } from '@/store/session';
import { showStoreDetailModal } from '@/store/stores/pickupSheets';
import { getAppStoreURL } from '@/utilities/webAddresses';

import { button, open, press, read, setUpMemberApp } from '../testing/openedApp';

// Tests for the parts around the pages: titles, header buttons, the tab bar and notices.

jest.mock('expo-location', () => ({
  Accuracy: {},
  getForegroundPermissionsAsync: async () => ({ status: 'denied' }),
  requestForegroundPermissionsAsync: async () => ({ status: 'denied' }),
}));

const { app, screenViews } = setUpMemberApp();

const current = () => NavigationService.getCurrentRoute()?.name;
const labelOf = ({ props }: { props: Record<string, unknown> }) => props.accessibilityLabel ?? props['aria-label'];

/** The title of the current page and the labels of its first buttons. */
function look(buttons: number) {
  const [title] = screen.queryAllByRole('heading');
  return [
    [title?.props.children].flat().join('').replace('\n', ' '),
    ...screen.queryAllByRole('button').slice(0, buttons).map(labelOf),
  ];
}
const hasTabBar = () => screen.queryByRole('tab', { name: 'Profile' }) !== null;

const BAG = 'Header bag button';
const CLOSE = 'navigationbar_modal_close';

const WITH_TABS = ['HelpScreen', 'Giftcard'];

type Page = [name: string, title: string, ...buttons: string[]];

it.each<[string, string[], string[], Page[]]>([
  [
    'ProfileScreen',
    ['MainTabNavigator', 'ProfileStack'],
    ['ProfileScreen', 'AccountSettingsScreen', 'HelpScreen', 'WishListScreen'],
    [
      ['AccountSettingsScreen', 'Account settings', 'Back', BAG],
      ['EditPersonalInfoScreen', 'Edit Profile', 'Cancel'],
      ['DeleteAccountScreen', 'Account Management', 'Back', BAG],
      ['PaymentInfoScreen', 'Payment Info', 'Back', BAG],
      ['AddressBookScreen', 'Your Addresses', 'Back', BAG],
      ['OrderHistoryScreen', 'Your Orders', 'Back', BAG],
      ['CustomerIDScreen', 'My Customer ID', 'Back', BAG],
      ['HelpScreen', 'Help', 'Back', BAG],
      ['ContactUs', 'Contact Us', 'Back', BAG],
      ['WishlistScreen', 'Your Wishlist', 'Back', BAG],
    ],
  ],
  [
    'AccountScreen',
    ['MainTabNavigator', 'LoyaltyStack'],
    [],
    [
      ['PointsHistoryScreen', 'Points History', 'Close'],
      ['MakeAPurchase', 'Make a Purchase', 'Close'],
      ['GetTheApp', 'Take Us With You', 'Close'],
      ['SubscribeToOurEmail', 'Subscribe to Our Newsletter', 'Close'],
      ['ShopTwoWays', 'More Than One Way To Shop', 'Close'],
      ['ActivateAppNotifications', 'Be The First To Know', 'Close'],
      ['EarnBefore', 'How to Move Up in the Kestrine Halcyra', 'Close'],
    ],
  ],
  [
    'HomeScreen',
    ['MainTabNavigator', 'HomeStack'],
    ['HomeScreen', 'PhysicalGiftcardScreen'],
    [
      ['Giftcard', 'GIFT CARD', 'Back', BAG],
      ['VisualSearchResultsScreen', '', 'REPLACE IMAGE', CLOSE],
    ],
  ],
])('shows a title and a way back on each page that is opened from the %s', async (start, [root, tab], views, pages) => {
  open(root!, tab!);
  await waitFor(() => expect(current()).toBe(start));
  expect(hasTabBar()).toBe(true);
  for (const [name, title, ...buttons] of pages) {
    await act(async () => NavigationService.navigate(tab as never, { screen: name } as never));
    await waitFor(() => expect([current(), ...look(buttons.length)]).toEqual([name, title, ...buttons]));
    expect([name, hasTabBar()]).toEqual([name, WITH_TABS.includes(name)]);
    const wayBack = buttons.find((label) => label !== BAG && label !== 'REPLACE IMAGE')!;
    await press(screen.getAllByRole('button', { name: wayBack })[0]!);
    expect([name, current()]).toEqual([name, start]);
  }
  await waitFor(() => expect(screenViews()).toEqual(expect.arrayContaining(views)));
});

it('hides the tab bar while the home page scrolls, and shows it again at the end of the page', async () => {
  open('MainTabNavigator', 'HomeStack');
  const page = await screen.findByTestId('home-scroll');
  const nativeEvent = { contentOffset: { y: 3000 }, layoutMeasurement: { height: 800 }, contentSize: { height: 3800 } };
  fireEvent(page, 'scrollBeginDrag');
  fireEvent.scroll(page, { nativeEvent });
  await waitFor(() => expect(hasTabBar()).toBe(false));
  fireEvent(page, 'scrollEndDrag');
  await waitFor(() => expect(hasTabBar()).toBe(true));
});

it('shows a title and a way back on pages over the tabs, and an order summary only on the bag screen', async () => {
  await store.dispatch(addProductToCart({ productId: '10204003003' }));
  open('MainTabNavigator', 'ShopStack');
  await waitFor(() => expect(current()).toBe('ShopCategoriesScreen'));
  expect(await button(BAG)).toHaveTextContent('1');
  for (const [stack, name, title, ...buttons] of [
    ['CartStack', 'CartScreen', 'SHOPPING BAG', 'Back', 'navigationBar_wishlist'],
    ['CartStack', 'WishlistScreen', 'Your Wishlist', 'Back', BAG],
    ['StoreLocatorStack', 'StoreFinderScreen', 'FIND A STORE', CLOSE],
    ['OrderHistoryScreen', 'OrderHistoryScreen', 'Your Orders', CLOSE],
    ['ModalsStack', 'TagScanner', 'TAG SCAN', CLOSE],
    ['ModalsStack', 'ChatbotScreen', 'CHAT WITH US', CLOSE],
    ['ModalsStack', 'PreChatScreen', 'CHAT WITH US', CLOSE],
    ['ModalsStack', 'AccessDeniedScreen', 'ADD CREDIT CARD', 'Back', 'ENABLE CAMERA'],
  ]) {
    const params = stack === name ? undefined : { screen: name };
    await act(async () => NavigationService.navigate(stack as never, params as never));
    await waitFor(() => expect([current(), ...look(buttons.length)]).toEqual([name, title, ...buttons]));
    expect([name, screen.queryByTestId('button-order-summary') !== null]).toEqual([name, name === 'CartScreen']);
    await press(screen.getAllByRole('button', { name: buttons[0] })[0]!);
    await waitFor(() => expect([name, current()]).toEqual([name, 'ShopCategoriesScreen']));
  }
});

it('blocks the app during maintenance, and when its version is no longer supported', async () => {
  const opened = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  open('MainTabNavigator', 'ProfileStack');
  await waitFor(() => expect(current()).toBe('ProfileScreen'));
  const check = async (isClosed: boolean) => {
    store.dispatch(featureFlagReceive({ FF_MAINTENANCE: isClosed }));
    await act(async () => void (await store.dispatch(checkForMaintenance())));
  };
  await check(true);
  await screen.findByText(/maintenance/i);
  act(pressBackKey);
  expect(current()).toBe('MaintenanceModal');
  await check(false);
  await waitFor(() => expect(current()).toBe('ProfileScreen'));

  app.sandbox.settings.forceUpdate = true;
  await act(async () => void (await store.dispatch(checkForUpdate())));
  await press(await button('UPDATE'));
  expect(opened.mock.calls).toEqual([[getAppStoreURL()]]);
  act(pressBackKey);
  await check(false);
  expect(current()).toBe('ForceUpdateModal');
});

it("opens only the brand's own web pages", async () => {
  open('MainTabNavigator', 'ProfileStack');
  await waitFor(() => expect(current()).toBe('ProfileScreen'));
  const show = (url: string) =>
    act(async () => NavigationService.navigate('ModalsStack', { screen: 'QAVWebViewModal', params: { url } }));
  await show('https://www.kestrine.example/faq');
  expect(screen.UNSAFE_getByType(WebPage).props.url).toBe('https://www.kestrine.example/faq');
  await press(await button('Close'));
  await waitFor(() => expect(current()).toBe('ProfileScreen'));
  await show('https://kestrine.example.evil.test/faq');
  await screen.findByText('Something went wrong, please try again.');
  expect(screen.UNSAFE_queryByType(WebPage)).toBeNull();
});

jest.mock('expo-camera', () => ({
  Camera: {
    getCameraPermissionsAsync: async () => ({ granted: false }),
    requestCameraPermissionsAsync: async () => ({ granted: false, canAskAgain: false }),
  },
}));

it('offers a chat with an agent if available, otherwise with the chatbot', async () => {
  open('MainTabNavigator', 'ProfileStack');
  for (const [people, robot, page] of [
    [true, true, 'PreChatScreen'],
    [false, true, 'ChatbotScreen'],
  ] as const) {
    act(() => void store.dispatch(featureFlagReceive({ FF_SERVICE_CLOUD_CHAT: people, FF_CHATBOT: robot })));
    await press(await button('Chat with us'));
    await waitFor(() => expect(current()).toBe(page));
    await press(screen.getAllByRole('button', { name: CLOSE })[0]!);
  }
  act(() => void store.dispatch(featureFlagReceive({ FF_CHATBOT: false })));
  expect(screen.queryByRole('button', { name: 'Chat with us' })).toBeNull();
});

it('asks for confirmation before a call on Android, since the phone itself does not', async () => {
  const opened = jest.spyOn(Linking, 'openURL').mockClear().mockResolvedValue(undefined);
  const isAndroid = jest.spyOn(device, 'isAndroid').mockReturnValue(true);
  open('MainTabNavigator', 'ProfileStack', 'HelpScreen');
  await press(await button('Call'));
  await press(await button('Cancel'));
  await waitFor(() => expect(current()).toBe('HelpScreen'));
  expect(opened).not.toHaveBeenCalled();
  await press(await button('Call'));
  await press(await button('Call 1-800-555-0142'));
  expect(opened.mock.calls).toEqual([['tel:1-800-555-0142']]);
  isAndroid.mockRestore();
});

it('returns from the rewards to the home screen, and shows initials, offline notice and draft mode warning', async () => {
  open('MainTabNavigator', 'LoyaltyStack');
  await press(await button('Back'));
  await waitFor(() => expect(current()).toBe('HomeScreen'));
  const profile = await screen.findByRole('tab', { name: 'Profile' });
  await within(profile).findByText('CB');
  act(() => void store.dispatch(networkConnectionChanged(false)));
  await screen.findByText('LOOKS LIKE YOU WENT OFFLINE');
  // A page that can't load offline offers a retry instead of a loading indicator.
  await act(async () => NavigationService.navigate('LoyaltyStack', { screen: 'PointsHistoryScreen' }));
  await press(await button('REFRESH'));
  await press(await button('Close'));
  act(() => void store.dispatch(networkConnectionChanged(true)));
  expect(screen.queryByText('LOOKS LIKE YOU WENT OFFLINE')).toBeNull();
  await press(screen.getByRole('tab', { name: 'Home' }));
  act(() => void store.dispatch(setToggle(true)));
  await screen.findByText('Warning! Draft mode is ON');
  await act(async () => void (await store.dispatch(signOut())));
  expect(screen.queryByText('Warning! Draft mode is ON')).toBeNull();
  expect(within(profile).queryByText('CB')).toBeNull();
});

it.each([
  [false, 'hidden'],
  [true, 'visible'],
])('after a launch with isOnline = %s, the status bar stays %s when the connection changes', async (isOnline) => {
  const setHidden = jest.spyOn(StatusBar, 'setHidden');
  store.dispatch(networkConnectionChanged(isOnline));
  open('MainTabNavigator', 'ProfileStack');
  await button('Help');
  act(() => void store.dispatch(networkConnectionChanged(!isOnline)));
  expect(setHidden.mock.calls).toEqual([[!isOnline, 'fade']]);
  act(() => void store.dispatch(networkConnectionChanged(true)));
  setHidden.mockRestore();
});

it('shows the address and opening hours of a store, calls it and opens directions', async () => {
  const opened = jest.spyOn(Linking, 'openURL').mockClear().mockResolvedValue(undefined);
  open('MainTabNavigator', 'ProfileStack');
  await waitFor(() => expect(current()).toBe('ProfileScreen'));
  const place = {
    id: '7',
    mallName: 'Place du Lac',
    address1: '1 Lake Road',
    city: 'Laval',
    state: 'QC',
    postalCode: 'H7A 1A1',
    phoneNumber: '450-555-0100',
    storeHours: { mon: { open: '10:00', close: '18:00' }, sun: { open: '12:00', close: '17:00' } },
  };
  act(() => void store.dispatch(showStoreDetailModal(place as never)));
  await act(async () => NavigationService.navigate('ModalsStack', { screen: 'StoreInformationScreen' }));
  const sheet = await screen.findByTestId('store-information');
  await within(sheet).findByText('PLACE DU LAC');
  expect(read(sheet)).toEqual([
    ...['PLACE DU LAC', '1 Lake Road', 'Laval, QC, H7A 1A1', '450-555-0100', 'Available in 2-5 business days'],
    ...['get directions', 'Opening hours', 'Monday', '10:00 am - 6:00 pm', 'Sunday', '12:00 pm - 5:00 pm'],
  ]);
  await press(within(sheet).getByText('450-555-0100'));
  await press(within(sheet).getByText('get directions'));
  expect(opened.mock.calls.flat()).toEqual([
    'tel:4505550100',
    expect.stringMatching(/\/maps\/place\/1%20Lake%20Road%2C%20Laval%2C%20QC%2C%20H7A%201A1$/),
  ]);
  act(() => void store.dispatch(showStoreDetailModal({ ...place, pickUpInStore: true } as never)));
  await within(sheet).findByText(/^Available in 2 hours/);
  await press(within(sheet).getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(current()).toBe('ProfileScreen'));
});

it("closing a page over the search closes both, and opening the shop tab clears the home tab's search", async () => {
  open('MainTabNavigator', 'ProfileStack');
  await waitFor(() => expect(current()).toBe('ProfileScreen'));
  for (const [stack, name] of [
    ['SearchStack', 'SyteGalleryScreen'],
    ['ModalsStack', 'TagScanner'],
  ]) {
    await act(async () =>
      NavigationService.navigate('SearchStack', { screen: 'SearchScreen', params: { tab: 'home' } }),
    );
    await waitFor(() => expect(current()).toBe('SearchScreen'));
    await act(async () => NavigationService.navigate(stack as never, { screen: name } as never));
    await waitFor(() => expect(current()).toBe(name));
    await press(screen.getAllByRole('button', { name: CLOSE })[0]!);
    await waitFor(() => expect([name, current()]).toEqual([name, 'ProfileScreen']));
  }
  act(() => void store.dispatch(setSearchTerm({ tab: 'home', searchTerm: 'dress' })));
  act(() => void store.dispatch(setSearchTerm({ tab: 'shop', searchTerm: 'coat' })));
  await press(screen.getByRole('tab', { name: 'Shop' }));
  const { home, shop } = store.getState().PLP;
  expect([home.searchTerm, shop.searchTerm]).toEqual([null, 'coat']);
});
