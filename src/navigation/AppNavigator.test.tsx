/*
 * Tests the real navigators together with the real store, while the screens, the dialogs, the app
 * state and the bag refresh are replaced by mocks. Each test starts from a newly rendered
 * `AppNavigator`, moves through `NavigationService`, the navigation ref or pressed buttons, and
 * then checks the current route or `path()`. The store is created once and keeps its content, so a
 * sign-in, a feature flag or an order stage set by one test is still there in the tests after it.
 * Tests that depend on such state therefore depend on their order.
 */
import type { NavigationProp } from '@react-navigation/native';
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { type ComponentProps, useEffect, useState } from 'react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { BackButton } from '@/core/shared/header/BackButton';
import { pressBackKey } from '@/platform/backKey';
import { isMoving } from '@/platform/movement';
import { NavigationService } from '@/routing/NavigationService';
import type { ParamsOf, RouteParams } from '@/routing/routeParams';
import { LogService } from '@/runtime/LogService';
import * as places from '@/services/profile/places';
import { store } from '@/store';
import { getUserRoles, verifiedUserFromStorage } from '@/store/authentication/AuthenticationSlice';
import { refreshBag } from '@/store/cart';
import { featureFlagReceive } from '@/store/featureFlags';
import { networkConnectionChanged } from '@/store/network';
import { outcomeUnknown, stageReached } from '@/store/orderStage';
import { setCustomerId } from '@/store/profile';
import { fetchAddressAutocompleteData } from '@/store/profile/places';
import { ToastReset } from '@/store/toasts';

import { AppNavigator } from './AppNavigator';

/**
 * The listener that the app registered last through the mocked `onAppStateChange`; calling it
 * simulates a change of the app state. Jest moves `jest.mock` calls above the imports and lets
 * their factories use only outer variables whose names start with "mock", so keep that prefix here
 * and below.
 */
let mockAppState: ((state: string) => void) | undefined;

// The screens have their own tests. Here each screen contains only a back button.
jest.mock('./routes', () => ({ screenOf: () => () => mockScreen }));
interface MockScreenProps {
  navigation: ComponentProps<typeof BackButton>['navigation'];
  route: { params?: { id?: string } };
}
/**
 * Stands for every screen. It throws before it stores `navigation`, so a broken screen never
 * becomes `mockNavigation`, whereas a loading one does although it renders nothing.
 */
function mockScreen({ navigation, route }: MockScreenProps) {
  if (route.params?.id === mockBrokenProduct) throw new Error('This product breaks the screen');
  mockNavigation = navigation;
  if (route.params?.id === mockLoadingProduct) return null;
  return <BackButton navigation={navigation} />;
}
/**
 * Must be a string that no route uses as `id` while nothing should break. With `undefined`, every
 * screen without an `id` would match the comparison in `mockScreen` and throw.
 */
let mockBrokenProduct: string | undefined = 'none';
/** A product whose page can't handle the back key yet. In browsers, the page's script may still be loading. */
const mockLoadingProduct = 'loading';
/** The `navigation` prop of the screen that was rendered last. */
let mockNavigation: MockScreenProps['navigation'];
/**
 * Lets a test break the dialogs from outside: `open` does nothing until `MockWindows` is mounted,
 * and then sets its state.
 */
const mockWindow = { open: (_isBroken: boolean) => undefined as void };
jest.mock('./AppWindows', () => ({ AppWindows: MockWindows }));
/**
 * Has to be a function declaration. The mock factory reads it while the imports are loading, when
 * a `const` of this file would not have a value yet.
 */
function MockWindows() {
  const [isBroken, setIsBroken] = useState(false);
  useEffect(() => {
    mockWindow.open = setIsBroken;
    // After unmounting, `open` does nothing again, so a test can't set the state of a component
    // that is gone.
    return () => void (mockWindow.open = () => undefined);
  }, []);
  if (isBroken) throw new Error('This window breaks');
  return <Text>A window</Text>;
}
// Unsubscribing does nothing, so `mockAppState` keeps its listener until another one is
// registered.
jest.mock('@/platform/appState', () => ({
  isInBackground: () => false,
  onAppStateChange: (listener: (state: string) => void) => {
    mockAppState = listener;
    return () => undefined;
  },
}));
// Only `refreshBag` is replaced, to count its calls; the rest of the cart module stays real
// because the store needs its reducers.
jest.mock('@/store/cart', () => ({
  ...jest.requireActual('@/store/cart'),
  refreshBag: jest.fn(),
}));

/**
 * The asynchronous form of `act` also waits for effects and resolved promises, so the new screen
 * is rendered before the test goes on.
 */
const inAct = async (run: () => void) => void (await act(async () => run()));
const navigate = <Name extends keyof RouteParams>(name: Name, ...params: ParamsOf<Name>) =>
  inAct(() => NavigationService.navigate(name, ...params));
const push = (name: 'ProductPage', params: RouteParams['ProductPage']) =>
  inAct(() => NavigationService.push(name, params));
const goBack = () => inAct(() => NavigationService.goBack());
const current = () => NavigationService.getCurrentRoute();
const currentName = () => current()?.name;

/** Returns the open routes of each navigator, outermost first, such as "ProfileScreen > WishlistScreen". */
function path(): string[] {
  // A stack's index points to its last route, so the slice contains the whole stack. A tab
  // navigator lists its tabs from the start, so there the slice also contains the tabs before the
  // open one. This is why the tests mostly compare the first, second or last entry.
  const names: string[] = [];
  let state = NavigationService.navigationRef.current?.getRootState() as
    { index: number; routes: { name: string; state?: unknown }[] } | undefined;
  while (state) {
    names.push(
      state.routes
        .slice(0, state.index + 1)
        .map(({ name }) => name)
        .join(' > '),
    );
    // The walk ends at a route without a nested state, which is a plain screen or a navigator that
    // has not rendered yet.
    state = state.routes[state.index]?.state as typeof state;
  }
  return names;
}

/**
 * `SafeAreaProvider` renders its children only when it has measurements. No native view provides
 * them in a test, so they are passed in.
 */
const frame = { x: 0, y: 0, width: 390, height: 844 };

// With real timers, transitions would still run after the tests.
jest.useFakeTimers();

// `NavigationService` outlives each render, so its readiness has to be reset before the next
// navigator mounts; otherwise a test could navigate on the strength of the previous container.
beforeEach(async () => {
  NavigationService.isReadyRef.current = false;
  NavigationService.deferredNavigationReady();
  await render(
    <SafeAreaProvider initialMetrics={{ frame, insets: { top: 0, left: 0, right: 0, bottom: 0 } }}>
      <Provider store={store}>
        <AppNavigator />
      </Provider>
    </SafeAreaProvider>,
  );
});

it('ignores navigation before the container is ready', async () => {
  // Waits for the real container first, so that it can't set the flag to true in the middle of the
  // test.
  await NavigationService.NavigationReady.current?.promise;
  NavigationService.isReadyRef.current = false;
  await navigate('ProfileStack');
  expect(current()).toBeUndefined();
  NavigationService.isReadyRef.current = true;
  // Still the home screen: the call made while the flag was off was dropped, not kept for later.
  expect(currentName()).toBe('HomeScreen');
});

describe('navigation by name across navigators', () => {
  it('returns from the sign-in to the open tab', async () => {
    await navigate('ProfileStack');
    await push('ProductPage', { id: '1' });
    await navigate('LoginStack', { screen: 'AuthScreen' });
    expect(current()).toMatchObject({ name: 'AuthScreen', params: { key: 'landingSignIn' } });

    // Drops the sign-in and also the product page opened before it, so that only the tabs remain
    // in `path()[1]`.
    await navigate('MainTabNavigator');
    expect(path()[0]).toBe('StackNavigation');
    expect(path()[1]).toBe('MainTabNavigator');
    expect(currentName()).toBe('ProfileScreen');
  });

  it.each([
    // open tab, screen to open, expected route parameters
    ['ProfileStack', 'CategoryScreen', { tab: 'home' }],
    ['ShopStack', 'CategoryScreen', { tab: 'shop' }],
    ['ProfileStack', 'HomeScreen', undefined],
    // These screens belong to tabs that were never opened.
    ['HomeStack', 'WishlistScreen', undefined],
    ['HomeStack', 'ShopCategoriesScreen', undefined],
    // The profile tab contains this screen too, but `AppStackNavigation` is nearer to the home tab.
    ['HomeStack', 'OrderHistoryScreen', { navigationBarIcons: { right: ['NavigationBarCloseButton'] } }],
  ] as const)('from %s, opens the nearest %s', async (from, to, params) => {
    await navigate(from);
    // Calls the ref directly and without parameters, so the expected ones, such as `tab: 'shop'`,
    // must come from the navigators.
    await inAct(() => NavigationService.navigationRef.current?.navigate(to));
    // Spreading `undefined` adds nothing, so rows without expected parameters check only the name.
    expect(current()).toMatchObject({ name: to, ...(params && { params }) });
  });

  it('opens a screen of an unopened tab on top of the first screen of the tab', async () => {
    await navigate('WishlistScreen');
    expect(path().at(-1)).toBe('ProfileScreen > WishlistScreen');
  });

  // Products opened from the home or shop tab join the stack of that tab. From the profile tab
  // they lie on top of `MainTabNavigator` itself.
  it.each([
    ['HomeStack', 'HomeScreen > ProductPage > ProductPage'],
    ['ShopStack', 'ShopCategoriesScreen > ProductPage > ProductPage'],
    ['ProfileStack', 'MainTabNavigator > ProductPage > ProductPage'],
  ] as const)('puts products opened in %s on top of each other', async (tab, stack) => {
    await navigate(tab);
    await push('ProductPage', { id: '1' });
    await push('ProductPage', { id: '2' });
    expect(path().at(-1)).toBe(stack);
    await goBack();
    expect(current()?.params).toMatchObject({ id: '1' });
  });
});

// The loading product renders no back button, so the key has to work without help from the screen.
// A page opened by a link leads home instead of to the screen below it.
it.each([
  [undefined, 'CategoryScreen'],
  ['link', 'HomeScreen'],
] as const)('the back key leads from a loading product page (opened by: %s) to the %s', async (cameFrom, target) => {
  await navigate('CategoryScreen', { tab: 'home' });
  await push('ProductPage', { id: mockLoadingProduct, cameFrom });
  await inAct(pressBackKey);
  expect(currentName()).toBe(target);
});

it('hides the tab bar on a product page', async () => {
  // Without this check the test would also pass if the tab bar were never rendered.
  expect(screen.queryAllByRole('tab')).not.toHaveLength(0);
  await push('ProductPage', { id: '1' });
  expect(screen.queryAllByRole('tab')).toHaveLength(0);
});

it('shows a rendering error on its screen only, with buttons to retry and to go back', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const report = jest.spyOn(LogService, 'fatal').mockImplementation(() => undefined);
  mockBrokenProduct = '2';
  await push('ProductPage', { id: '1' });
  await push('ProductPage', { id: '2' });
  // Compares the complete list of calls, so a second report of the same error, or a report for
  // product 1, would fail.
  expect(report.mock.calls).toEqual([['ProductPage', 'Could not be rendered', expect.any(Error)]]);
  screen.getByText('Something went wrong, please try again.');
  await fireEvent.press(screen.getByTestId('navigationbar_back_button'));
  expect(current()?.params).toMatchObject({ id: '1' });

  await push('ProductPage', { id: '2' });
  // Must come before the retry, which renders the same product again, and also leaves the variable
  // harmless for later tests.
  mockBrokenProduct = 'none';
  await fireEvent.press(screen.getByTestId('screen-retry'));
  expect(screen.queryByText('Something went wrong, please try again.')).toBeNull();
  expect(current()?.params).toMatchObject({ id: '2' });
});

it('after a rendering error in a dialog, hides the dialogs until the next screen opens', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const report = jest.spyOn(LogService, 'fatal').mockImplementation(() => undefined);
  screen.getByText('A window');
  await inAct(() => mockWindow.open(true));
  expect(report).toHaveBeenCalledWith('AppWindows', 'Could not be rendered', expect.any(Error));
  expect(screen.queryByText('A window')).toBeNull();
  screen.getByText('Something went wrong, please try again.');
  await navigate('ProfileStack');
  expect(currentName()).toBe('ProfileScreen');
  // The dialogs are mounted anew with `isBroken` false, so they appear again once another screen
  // has opened.
  screen.getByText('A window');
});

it('opens modal screens on top of each other and closes them one by one', async () => {
  await navigate('ModalsStack', { screen: 'ChatbotScreen' });
  await navigate('ModalsStack', { screen: 'PhoneCallScreen' });
  expect(path().at(-1)).toBe('ChatbotScreen > PhoneCallScreen');
  await goBack();
  expect(currentName()).toBe('ChatbotScreen');
  await fireEvent.press(screen.getByLabelText('navigationbar_modal_close'));
  expect(currentName()).toBe('HomeScreen');
});

it.each(['MaintenanceModal', 'ForceUpdateModal'] as const)(
  'opens no other screen while the %s is open, even if a screen below it navigates',
  async (closed) => {
    await navigate('ProfileStack');
    // Taken before the modal opens, because the next rendered screen overwrites `mockNavigation`.
    const profile = mockNavigation as NavigationProp<RouteParams>;
    // Both calls run before React renders again, so the second one must be refused on the basis of
    // the navigation state, not of what is on screen.
    await inAct(() => {
      NavigationService.navigate('ModalsStack', { screen: closed });
      NavigationService.navigate('WishlistScreen');
    });
    await navigate('ModalsStack', { screen: 'ReceiptScreen' });
    await push('ProductPage', { id: '1' });
    // This call and the next bypass `NavigationService`, so a check in the service alone would not
    // stop them.
    await inAct(() => profile.navigate('LoginStack'));
    await inAct(() => profile.navigate('HomeStack'));
    expect(path()).toEqual(['StackNavigation', 'MainTabNavigator > ModalsStack', closed]);
  },
);

it('leaveSignIn closes the sign-in and returns to the open tab', async () => {
  await navigate('ShopStack');
  // No sign-in is open yet; the call must finish and leave the shop tab open.
  await NavigationService.leaveSignIn();
  await navigate('LoginStack', { screen: 'AuthScreen' });
  await act(() => NavigationService.leaveSignIn());
  expect(currentName()).toBe('ShopCategoriesScreen');
});

it('goes back to the tab that was open before', async () => {
  await navigate('ProfileStack');
  await navigate('ShopStack');
  await goBack();
  // Returning to the first tab instead of the previous one would give `HomeScreen` here.
  expect(currentName()).toBe('ProfileScreen');
});

it('opens a tab on a long press too', async () => {
  // A long press takes time on the fake clock, so the user event has to advance that clock itself.
  await userEvent
    .setup({ advanceTimers: jest.advanceTimersByTime })
    .longPress(screen.getByRole('tab', { name: 'Profile' }));
  expect(currentName()).toBe('ProfileScreen');
});

it('filters accidental taps until a new screen has appeared, even on a slow phone', async () => {
  const pass = (milliseconds: number) => act(async () => jest.advanceTimersByTime(milliseconds));
  // Lets the movement of the launch end, so that only the next navigation is measured.
  await pass(1000);
  const frames = jest.spyOn(globalThis, 'requestAnimationFrame');
  // Simulates a slow phone on which each frame takes 250 ms. The checks below fall 450, 800 and
  // 900 ms after the navigation, so the filter must end between the last two.
  frames.mockImplementation((run) => Number(setTimeout(() => run(0), 250)));
  await navigate('CartStack', { screen: 'CartScreen' });
  await pass(450);
  expect(isMoving()).toBe(true);
  await pass(350);
  expect(isMoving()).toBe(true);
  await pass(100);
  expect(isMoving()).toBe(false);
  frames.mockRestore();
});

it('the bag button opens the sign-in for a guest, and the bag for a customer', async () => {
  await navigate('ProfileStack');
  await fireEvent.press(screen.getByLabelText('Header bag button'));
  expect(current()).toMatchObject({ name: 'AuthScreen', params: { key: 'landingSignIn' } });
  await goBack();

  // The customer stays signed in for the rest of the file, because the store is shared.
  await inAct(() => store.dispatch(verifiedUserFromStorage()));
  await fireEvent.press(screen.getByLabelText('Header bag button'));
  expect(currentName()).toBe('CartScreen');
});

it('shows the rewards tab if its flag is on, and the draft tab to editors', async () => {
  const tabs = () => screen.getAllByRole('tab').map((tab) => tab.props['aria-label'] ?? tab.props.accessibilityLabel);
  const before = tabs();
  expect(before).toHaveLength(3);
  await inAct(() => store.dispatch(featureFlagReceive({ FF_LOYALTY_V2: true })));
  await inAct(() => {
    store.dispatch(getUserRoles.pending('roles', undefined));
    store.dispatch(getUserRoles.fulfilled({ roles: ['Content-Editors-Mobile'] }, 'roles', undefined));
  });
  const after = tabs();
  expect(after).toHaveLength(5);
  // The three former tabs are now at positions 0, 1 and 3, so the two new ones are at 2 and 4.
  expect([after[0], after[1], after[3]]).toEqual(before);
  await navigate('LoyaltyStack');
  await inAct(() => NavigationService.navigationRef.current?.navigate('CategoryScreen' as never));
  expect(current()?.params).toEqual({ tab: 'loyalty', cameFrom: 'loyalty' });
});

it('reloads the bag of the current customer when the app returns to the foreground, as soon as it is online', async () => {
  const comeBack = () => inAct(() => mockAppState?.('active'));
  store.dispatch(setCustomerId(undefined));
  await comeBack();
  expect(refreshBag).not.toHaveBeenCalled();
  store.dispatch(setCustomerId('customer-1'));
  // Going to the background must not reload the bag: this step and the return together account for
  // a single call.
  await inAct(() => mockAppState?.('background'));
  await comeBack();
  expect(refreshBag).toHaveBeenCalledTimes(1);

  await inAct(() => store.dispatch(networkConnectionChanged(false)));
  // Offline, the return causes no call and the count stays at 1. The reload is made up for when
  // the connection comes back, which gives 2.
  await comeBack();
  expect(refreshBag).toHaveBeenCalledTimes(1);
  await inAct(() => store.dispatch(networkConnectionChanged(true)));
  expect(refreshBag).toHaveBeenCalledTimes(2);

  // A bag that is being paid must not change.
  store.dispatch(outcomeUnknown());
  store.dispatch(stageReached('redirected'));
  await comeBack();
  expect(refreshBag).toHaveBeenCalledTimes(2);
});

it('shows a loading error only on the screen that has requested the data', async () => {
  jest.spyOn(console, 'log').mockImplementation();
  // Removes messages left in the shared store by earlier tests.
  store.dispatch(ToastReset());
  const messages: string[][] = [];
  // The first round leaves the screen between the request and its failure, and expects no message.
  // The second stays on the product page opened by the first, and expects one.
  for (const isLeft of [true, false]) {
    let fail = (_reason: Error) => {};
    // The promise runs its callback at once, so `fail` is already the real reject function when
    // the search is dispatched.
    jest.spyOn(places, 'searchPlaces').mockReturnValue(new Promise((_, reject) => (fail = reject)));
    const search = store.dispatch(fetchAddressAutocompleteData({ text: '218', country: 'CA', sessionToken: '' }));
    if (isLeft) await push('ProductPage', { id: '1' });
    fail(new Error('No answer'));
    await act(() => search);
    messages.push(store.getState().app.toasts.map(({ text }) => text));
  }
  expect(messages).toEqual([[], ['Error finding addresses']]);
});
