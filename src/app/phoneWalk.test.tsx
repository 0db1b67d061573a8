import './testing/phoneLayout';
import './entry';

import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import type { ComponentType, MemoExoticComponent } from 'react';
import { DeviceEventEmitter, Linking, Platform, Pressable, ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import { ScrollView as GestureScrollView } from 'react-native-gesture-handler';
import type { ReactTestInstance } from 'react-test-renderer';

import { TEST_IDS } from '@/constants/testIds';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { PageSheet } from '@/core/screens/PDP/PageSheet';
import { pressBackKey } from '@/platform/backKey';
import { Modal } from '@/platform/Modal';
import { isInOutsideFlow } from '@/platform/outsideFlow';
import { NavigationService } from '@/routing/NavigationService';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { addProductToCart } from '@/store/cart';
import { openReviewForm } from '@/store/reviews';

import { App } from './App';
import { type DrawnNode, layoutFaults, startLayoutEngine } from './testing/phoneLayout';
import { untilGone } from './testing/untilGone';

// The browser tests load the web versions of the modules. This test runs the whole app with the modules for phones,
// once as iOS and once as Android, and goes through a customer's main steps.

jest.mock('expo-location', () => ({
  Accuracy: {},
  getForegroundPermissionsAsync: async () => ({ granted: true, status: 'granted' }),
  getCurrentPositionAsync: async () => ({ coords: { latitude: 45.5, longitude: -73.57 } }),
}));

const complaints: string[] = [];
beforeAll(startLayoutEngine);
beforeAll(() => {
  const complain = (...parts: unknown[]) => void complaints.push(parts.map(String).join(' '));
  jest.spyOn(console, 'error').mockImplementation(complain);
  jest.spyOn(console, 'warn').mockImplementation(complain);
});

const app = setUpSandboxApp();
const writeReview = () => act(async () => void store.dispatch(openReviewForm(store.getState().PDP.product!)));
const putIntoBag = (productId: string) => act(async () => void (await store.dispatch(addProductToCart({ productId }))));
const openOrders = () => act(async () => NavigationService.navigate('ProfileStack', { screen: 'OrderHistoryScreen' }));
const openSavedCards = () =>
  act(async () => NavigationService.navigate('ProfileStack', { screen: 'PaymentInfoScreen' }));
const openAddresses = () =>
  act(async () => NavigationService.navigate('ProfileStack', { screen: 'AddressBookScreen' }));
const openHelp = () => act(async () => NavigationService.navigate('ProfileStack', { screen: 'HelpScreen' }));
const openWishlist = () => act(async () => NavigationService.navigate('CartStack', { screen: 'WishlistScreen' }));
const openProfile = () => act(async () => NavigationService.navigate('ProfileStack', { screen: 'ProfileScreen' }));
const openGiftCards = () => act(async () => NavigationService.navigate('HomeStack', { screen: 'Giftcard' }));
const openPictureSearch = () =>
  act(async () => NavigationService.navigate('SearchStack', { screen: 'SyteGalleryScreen' }));
const openStoreFinder = () => act(async () => NavigationService.navigate('StoreLocatorStack'));

/** Finds texts outside a `<Text>`: browsers show them, but phones crash. */
function looseTexts(node: DrawnNode | string | null, parent = ''): string[] {
  if (node === null) return [];
  if (typeof node === 'string') return /Text/.test(parent) ? [] : [`${parent}: ${node}`];
  return (node.children ?? []).flatMap((child) => looseTexts(child, node.type));
}

/** Finds empty, unstyled views that are meant to block touches. Phones remove these views, so they block nothing. */
function idleShields(node: DrawnNode | string | null): string[] {
  if (node === null || typeof node === 'string') return [];
  if (node.children) return node.children.flatMap(idleShields);
  const { style, ...props } = node.props;
  const { position, top, left, right, bottom, ...look } = StyleSheet.flatten(style as ViewStyle) ?? {};
  const covers = position === 'absolute' && [top, left, right, bottom].every((edge) => edge === 0);
  return covers && !Object.keys({ ...look, ...props }).length ? [node.type] : [];
}

const isWithin = ({ parent }: ReactTestInstance, type: unknown): boolean =>
  parent !== null && (parent.type === type || isWithin(parent, type));

/**
 * Finds buttons and horizontal lists that don't work in a sheet on Android, where the sheet's gestures take the touches
 * of React Native's own components.
 */
const deafControls = () =>
  screen.UNSAFE_queryAllByType(PageSheet).flatMap((sheet) => {
    const find = (type: unknown, ...reacting: unknown[]) =>
      sheet
        .findAllByType(type as ComponentType)
        .filter((control) => ![...reacting, Modal].some((one) => isWithin(control, one)))
        .map(({ props }) => props as Record<string, unknown>);
    const buttons = find((Pressable as unknown as MemoExoticComponent<ComponentType>).type, GestureTouchable);
    const rows = find(ScrollView, GestureScrollView).filter(({ horizontal }) => horizontal);
    return [...buttons.filter(({ accessible }) => accessible !== false), ...rows].map(
      ({ accessibilityLabel, testID }) => accessibilityLabel ?? testID,
    );
  });

const textOf = (node: DrawnNode | string): string =>
  typeof node === 'string' ? node : (node.children ?? []).map(textOf).join(' ').trim();

const isHidden = ({ props }: DrawnNode) =>
  props['aria-hidden'] === true || props.importantForAccessibility === 'no-hide-descendants';

/** Returns true for pages under another page or a sheet, and for views that take no touches. */
const isCovered = (node: DrawnNode) =>
  node.props.pointerEvents === 'none' ||
  (isHidden(node) && (node.props.pointerEvents === 'box-none' || node.props.inert === true));

/**
 * Returns true if a node hides `inner` from an iPhone's screen reader. The screen reader reads an accessible view as
 * one element. Inside a text, it finds links but no other controls.
 */
const swallows = ({ type, props }: DrawnNode, inner: DrawnNode) =>
  Platform.OS === 'ios' && (type === 'Text' ? inner.type !== type || (props.onPress && !props.role) : props.accessible);

/**
 * Finds controls that have no label or that screen readers can't reach. Skips controls with `accessible={false}`: for
 * each of them, another control does the same.
 */
function unreadControls(node: DrawnNode | string | null, around: DrawnNode[] = []): string[] {
  if (node === null || typeof node === 'string') return [];
  const { type, props } = node;
  if (isCovered(node)) return [];
  const isControl = props.accessible !== false && (props.onClick || props.onPress || type === 'TextInput');
  const name = String(props.accessibilityLabel ?? props['aria-label'] ?? textOf(node));
  const isRead = name && ![node, ...around].some(isHidden) && !around.some((outer) => swallows(outer, node));
  const inner = (node.children ?? []).flatMap((child) => unreadControls(child, [node, ...around]));
  return isControl && !isRead ? [`${type} ${name || String(props.testID)}`, ...inner] : inner;
}

/** Finds empty texts, since an iPhone's screen reader still stops at them. */
function silentTexts(node: DrawnNode | string | null): string[] {
  if (node === null || typeof node === 'string' || isHidden(node)) return [];
  if (node.type === 'Text') return textOf(node) || node.props.accessible === false ? [] : [JSON.stringify(node.props)];
  return node.props.accessible ? [] : (node.children ?? []).flatMap(silentTexts);
}

const WRONG_TEXT = /\bundefined\b|\bNaN\b|\[object |Invalid Date|\{\{|%\{|missing[^a-z]*translation/i;

function checkScreen(): void {
  const drawn = [screen.toJSON()].flat() as unknown as (DrawnNode | null)[];
  expect(drawn.flatMap((node) => looseTexts(node))).toEqual([]);
  expect(drawn.flatMap((node) => unreadControls(node))).toEqual([]);
  expect(drawn.flatMap(silentTexts)).toEqual([]);
  expect(drawn.flatMap(idleShields)).toEqual([]);
  expect(deafControls()).toEqual([]);
  expect(screen.queryAllByText(WRONG_TEXT)).toEqual([]);
  const screenName = NavigationService.getCurrentRoute()?.name;
  expect(layoutFaults(drawn).map((fault) => `${screenName}: ${fault}`)).toEqual([]);
}

// Expected warnings: tests have neither worklets nor `measure()`, and middleware is slow on a busy machine.
const KNOWN_COMPLAINTS = /callbacks in the gesture are worklets|Middleware took|measure\(\) cannot/;

async function press(name: string, role: 'button' | 'tab' = 'button'): Promise<void> {
  const [first] = await screen.findAllByRole(role, { name });
  await act(async () => void fireEvent.press(first!));
}

async function type(field: string, text: string): Promise<void> {
  const input = await screen.findByTestId(field);
  await act(async () => void fireEvent(input, 'focus'));
  await act(async () => void fireEvent.changeText(input, text));
}

/** Opens the keyboard, returns what `read` finds on the screen, and closes the keyboard. */
async function atKeyboard<Result>(read: () => Result): Promise<Result> {
  const tell = (event: string) =>
    act(() => DeviceEventEmitter.emit(event, { endCoordinates: { screenY: 508, height: 336 } }));
  ['keyboardWillShow', 'keyboardDidShow'].forEach(tell);
  const result = read();
  // On Android, React Native adds the space for the keyboard asynchronously. If the keyboard closed before that, the
  // space would never be removed.
  await act(async () => undefined);
  ['keyboardWillHide', 'keyboardDidHide'].forEach(tell);
  return result;
}

/** Returns the space below a button at the bottom of a page while the keyboard is open. */
function roomAtKeyboard(testID: string): Promise<number> {
  const roomBelow = ({ parent, type, props }: ReactTestInstance): number =>
    (typeof type === 'string' ? Number(StyleSheet.flatten(props.style as ViewStyle)?.paddingBottom ?? 0) : 0) +
    (parent && String(type) !== 'Modal' ? roomBelow(parent) : 0);
  return atKeyboard(() => roomBelow(screen.getByTestId(testID).parent!));
}
// A gap of 12 points. On an iPhone, the keyboard covers the page, so its height is added. On Android, the window ends
// above the keyboard.
const ROOM_AT_KEYBOARD = Platform.OS === 'ios' ? 336 + 12 : 12;

/** With the local shop, phones use the same card form as browsers. */
async function enterCard(): Promise<void> {
  await type('card-number', '4111111111111111');
  await type('card-expiry', `12${(new Date().getFullYear() + 1) % 100}`);
  await type('card-code', '123');
  await type('card-holder', 'P. Raman');
  checkScreen();
  await act(async () => void fireEvent.press(screen.getByTestId('payment-sheet-pay')));
}

it('shows all main screens, from the launch to an order and the profile, without layout or accessibility faults', async () => {
  const customers = app.sandbox.world.customers.list;
  customers.find(({ email }) => email === 'tier1@example.com')!.membership.spendablePoints = 150;
  render(<App />);
  await screen.findByTestId('input-email-sign-in-form');
  // The launch requests the home screen's content. The screen must not request it again.
  await waitFor(() => expect(app.sentTo('content/graphql')).toHaveLength(1));
  checkScreen();
  await press('Close');
  await screen.findByTestId('home-carousel-dot-1');
  checkScreen();

  await press('Header bag button');
  fireEvent.changeText(await screen.findByTestId('input-email-sign-in-form'), 'tier1@example.com');
  fireEvent.changeText(screen.getByTestId('input-password-sign-in-form'), 'Sandbox1!');
  await press('SIGN IN');
  await screen.findByText('First in line');
  checkScreen();

  await press('Rewards', 'tab');
  await screen.findByText('Birthday gift');
  checkScreen();
  await act(async () => void fireEvent.press(screen.getByTestId('reward-birthday')));
  await screen.findByTestId('reward-code');
  checkScreen();
  await press('Close');
  await act(async () => void fireEvent.press(screen.getByText('Points History')));
  await screen.findAllByText('Purchase');
  checkScreen();
  await press('Close');

  await press('Shop', 'tab');
  await press('Shop Category - Dresses');
  const [tile] = await screen.findAllByLabelText(/-Product$/);
  checkScreen();
  const name = tile!.props.accessibilityLabel.replace(/-Product$/, '');
  await act(async () => void fireEvent.press(tile!));
  await screen.findByTestId('header-button-bag-pdp');
  await screen.findByText(name);
  const [photo] = await screen.findAllByTestId('review-photo');
  checkScreen();
  await act(async () => void fireEvent.press(photo!));
  await screen.findByTestId('review-photos');
  checkScreen();
  await press('Close');

  await writeReview();
  await type('review-title', 'Soft');
  await act(async () => void fireEvent.press(screen.getByTestId('submit-review')));
  await screen.findByText('Please choose a number of stars.');
  checkScreen();
  await press('Close');

  await press('shopSimilar');
  // The first visual search takes long, since the local shop analyses the pictures of all products.
  await screen.findAllByTestId('similar-product', {}, { timeout: 60_000 });
  checkScreen();
  await act(async () => void fireEvent.press(screen.getByTestId('button-filter')));
  await screen.findByTestId('filters-size');
  checkScreen();
  await press('Done');
  await act(async () => void fireEvent.press(screen.getByTestId('button-close-similar')));

  await press('select size');
  const [size] = await screen.findAllByTestId(/^list-item-size-pdp-\d+-available$/);
  await act(async () => void fireEvent.press(size!));
  await press('add to bag');
  await screen.findByText('added!');
  expect(screen.getByTestId('header-button-bag-pdp')).toHaveTextContent('1');
  checkScreen();

  await act(async () => void fireEvent.press(screen.getByTestId('button-find-store-pdp')));
  await type('input-postal-code-pdp', 'Toronto');
  // Android's keyboard makes the window smaller, so the buttons at the bottom of the sheet and the page must be hidden,
  // or they would cover the field.
  const feet = () => [
    ...screen.queryAllByRole('button', { name: 'Close' }),
    ...screen.queryAllByTestId('button-add-to-bag-or-notify-me-pdp', { includeHiddenElements: true }),
  ];
  expect(await atKeyboard(feet)).toHaveLength(Platform.OS === 'ios' ? 2 : 0);
  await act(async () => void fireEvent(screen.getByTestId('input-postal-code-pdp'), 'submitEditing'));
  const [stocked] = await screen.findAllByTestId('store-with-stock');
  checkScreen();
  await act(async () => void fireEvent.press(stocked!));
  const store = within(await screen.findByTestId('store-information'));
  await store.findByText('Opening hours');
  checkScreen();
  await act(async () => void fireEvent.press(store.getByRole('button', { name: 'Close' })));
  await press('Close');

  await press('Header bag button');
  await screen.findByTestId('button-order-summary');
  checkScreen();
  await press('One more');
  await screen.findByText(/\(2 items\)/);
  await act(async () => void fireEvent.press(screen.getByTestId('button-order-summary')));
  await screen.findByText('Your Total');
  checkScreen();
  await press('CHECKOUT');
  await screen.findByText('SAVE & CONTINUE');
  checkScreen();
  // Use the "escape" gesture of an iPhone's screen reader.
  if (Platform.OS === 'ios') fireEvent(screen.getByText('Shipping Address'), 'accessibilityEscape');
  else await press('Back');
  await press('One less');
  await screen.findByText(/\(1 item\)/);
  await press('One less');
  await screen.findByTestId('button-remove-cart');
  checkScreen();
  await press('REMOVE');
  await screen.findByText('Looks like your bag is empty!');
  checkScreen();

  await putIntoBag('10204003000');
  await press('APPLY $5 off (150 points)');
  await screen.findByTestId('points-applied');
  checkScreen();
  await press('CHECKOUT');
  await type('address_form_first_name_input', 'Priya');
  await type('address_form_last_name_input', 'Raman');
  await type('address_form_address1_input', '218');
  await type('address_form_address1_input', '218 queen');
  const suggestion = await screen.findByText(/^218 Queen Street West/);
  await act(async () => void fireEvent.press(suggestion));
  await type('address_form_phone_number_input', '4165550134');
  expect(await roomAtKeyboard(TEST_IDS.CART_TOTAL_DOCK.BUTTON_ACTION)).toBe(ROOM_AT_KEYBOARD);
  await press('SAVE & CONTINUE');
  const courier = await screen.findByRole('radio', { name: /^Next day/ });
  checkScreen();
  await act(async () => void fireEvent.press(screen.getByRole('radio', { name: /^Pick up in store/ })));
  await type('store-chooser-postal-code', 'h2j2k8');
  await screen.findByText('3 results for H2J 2K8');
  expect(await roomAtKeyboard('store-chooser-save')).toBe(ROOM_AT_KEYBOARD);
  checkScreen();
  await press('SAVE');
  await screen.findByText(/^Store: /);
  checkScreen();
  await act(async () => void fireEvent.press(courier));
  await press('SAVE & CONTINUE');
  await press('Add Gift Card');
  await type('gift-card-number', '6006491000000000025');
  await type('gift-card-pin', '1234');
  await press('APPLY');
  await screen.findByTestId('applied-gift-card');
  checkScreen();
  const creditCard = await screen.findByRole('radio', { name: 'Credit Card' });
  expect(screen.queryAllByRole('radio', { name: 'Apple Pay' })).toHaveLength(Platform.OS === 'ios' ? 1 : 0);
  await act(async () => void fireEvent.press(creditCard));
  checkScreen();
  await press('PAY WITH CREDIT CARD');
  await screen.findByTestId('payment-sheet');
  // No over-the-air update may restart the app during a payment.
  expect(isInOutsideFlow()).toBe(true);
  await enterCard();
  await screen.findByText('Order placed');
  checkScreen();
  // The back key must not lead to the payment step of a finished order.
  act(pressBackKey);
  await screen.findByRole('tab', { name: 'Shop', selected: true });

  await openOrders();
  await screen.findByText('#76400001');
  checkScreen();
  await act(async () => void fireEvent.press(screen.getAllByTestId('view_my_order_button')[0]!));
  await screen.findByText(/^Payment by: Gift card & Visa ending 1111$/);
  checkScreen();
  await press('GET THE RECEIPT BARCODE');
  await screen.findByTestId('barcode');
  checkScreen();

  await openSavedCards();
  // The shop has saved the card of the order.
  await screen.findByText('Visa ending 1111');
  const removal = { nativeEvent: { actionName: 'DELETE' } };
  await act(async () => void fireEvent(screen.getByTestId('button-row-actions'), 'accessibilityAction', removal));
  await press('Remove');
  await screen.findByText('No Payments Added');
  checkScreen();
  await press('Add Credit Card');
  await enterCard();
  await screen.findByText('Visa ending 1111');
  checkScreen();

  await openAddresses();
  await press('Edit: 218 Queen Street West');
  await type('address_form_phone_number_input', '4165550199');
  checkScreen();
  await press('Save Changes');
  await screen.findByText('Your Addresses');
  checkScreen();

  const call = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  await openHelp();
  await press('Call');
  // iPhones show their own confirmation before they dial.
  if (Platform.OS === 'android') await press('Call 1-800-555-0142');
  expect(call).toHaveBeenLastCalledWith(`${Platform.OS === 'ios' ? 'telprompt' : 'tel'}:1-800-555-0142`);
  if (Platform.OS === 'android') await press('Cancel');
  await press('Chat');
  checkScreen();
  await press('Start chatting');
  await screen.findByText(/this is Noor/);
  checkScreen();
  await press('End the chat');
  await press('navigationbar_modal_close');
  await press('Contact Us');
  await screen.findByTestId('contact-comments');
  checkScreen();

  await openWishlist();
  await screen.findAllByText('SIZE NOT SELECTED');
  checkScreen();
  const sizeless = screen
    .getAllByTestId(/^wishlist-item-/)
    .find((card) => within(card).queryByText('SIZE NOT SELECTED'));
  const actions = within(sizeless!).getByTestId('button-wishlist-item-actions');
  const move = { nativeEvent: { actionName: 'MOVE TO BAG' } };
  await act(async () => void fireEvent(actions, 'accessibilityAction', move));
  await screen.findByText(/^Select a size/);
  checkScreen();
  await press('CANCEL');
  await press('Header bag button');
  const [liked] = await screen.findAllByTestId(/^wishlist-tile-/);
  await act(async () => void fireEvent.press(liked!));
  await screen.findByTestId('button-move-to-bag');
  checkScreen();
  await press('Close');

  await openProfile();
  await screen.findByText('Welcome, Priya');
  checkScreen();
  await press('Account settings');
  await screen.findByText('Priya Raman');
  checkScreen();
  await press('EDIT PERSONAL INFO');
  await type('profile_first_name_input', 'Pia');
  checkScreen();
  await press('UPDATE PROFILE');
  await screen.findByText('Pia Raman');
  await press('Delete account');
  await screen.findByText('DELETE MY ACCOUNT');
  checkScreen();
  await openProfile();
  await press('Logout');
  await press('OK');
  await untilGone(() => screen.queryByText('Welcome, Pia'));
  // The profile's logout button leads to the home screen.
  await screen.findByRole('tab', { name: 'Home', selected: true });
  checkScreen();

  await openGiftCards();
  await press('E-GIFT CARD', 'tab');
  checkScreen();
  // Android's keyboard makes the window smaller, so the tab bar must be hidden, or it would cover the fields.
  const tabs = () => screen.queryAllByRole('tab', { name: 'Shop' });
  expect(await atKeyboard(tabs)).toHaveLength(Platform.OS === 'ios' ? 1 : 0);
  expect(tabs()).toHaveLength(1);

  await openPictureSearch();
  await screen.findAllByTestId('gallery-look');
  checkScreen();

  await openStoreFinder();
  await screen.findByText('Place Ville-Neuve');
  const markers = () => screen.getByTestId('map').findAll(({ type }) => String(type) === 'Marker');
  await waitFor(() => expect(markers().map(({ props }) => props.title)).toContain('Place Ville-Neuve'));
  await press('Call Place Ville-Neuve');
  expect(call).toHaveBeenLastCalledWith(expect.stringMatching(/^tel:\d{10}$/));
  checkScreen();
  await press('Search Manually');
  await press('ON');
  await press('Toronto');
  checkScreen();
  await screen.findByText('Queen Street Court');
  checkScreen();

  expect(complaints.filter((text) => !KNOWN_COMPLAINTS.test(text))).toEqual([]);
}, 300_000);
