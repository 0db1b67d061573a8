/*
 * Tests the header buttons through what they cause: navigation calls, removed gift cards and
 * dispatched actions. `show` renders an element with a store that holds a fixed basket and with a
 * route name of choice. The mocked navigation and `BackHandler` hand their listeners to the tests,
 * which can then trigger a blur or a back key themselves. These helpers keep their state in module
 * variables, shared by the tests.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { BackHandler } from 'react-native';
import { Provider } from 'react-redux';

import { removePaymentInstrument } from '@/services/checkout/orders';
import { store } from '@/store';
import { LoginStatus } from '@/store/authentication/AuthenticationSlice';
import { cleanRecommendations } from '@/store/recommendations';

import { BackButton } from './BackButton';
import { CartButton } from './CartButton';
import { NavigationBar } from './NavigationBar';

jest.mock('@/services/checkout/orders', () => ({ removePaymentInstrument: jest.fn(async () => undefined) }));
jest.mock('@/services/cart/baskets', () => ({ getUserBaskets: async () => [{ basket_id: 'bag' }] }));

/**
 * Only the two `SMARTCLIXX` entries are gift cards. The credit card between them must survive the
 * removal.
 */
const basket = {
  basket_id: 'bag',
  payment_instruments: [
    { payment_method_id: 'SMARTCLIXX', payment_instrument_id: 'card-1' },
    { payment_method_id: 'CREDIT_CARD', payment_instrument_id: 'visa' },
    { payment_method_id: 'SMARTCLIXX', payment_instrument_id: 'card-2' },
  ],
};

/**
 * Grows over the whole file and also receives Redux's own start-up actions, so tests must filter
 * it by type.
 */
const dispatched: string[] = [];
let signIn = () => {};
/**
 * With the default route name, `BackButton` takes its screen for the payment step. It reads the
 * name from the context, whereas `CartButton` gets its route as a prop.
 */
const show = (element: ReactElement, routeName = 'PaymentScreen') => {
  const state = store.getState();
  const withBasket = configureStore({
    reducer: (_, { type }) => {
      dispatched.push(type);
      return { ...state, cartNew: { ...state.cartNew, basket } };
    },
  });
  const signedIn = { ...state, auth: { ...state.auth, loginStatus: LoginStatus.LOGGED } };
  // `replaceReducer` dispatches an action itself, so the new login status reaches the components
  // at once.
  signIn = () => withBasket.replaceReducer(() => signedIn);
  return render(
    <Provider store={withBasket}>
      <NavigationRouteContext.Provider value={{ key: 'key', name: routeName }}>
        {element}
      </NavigationRouteContext.Provider>
    </Provider>,
  );
};

let blur = () => {};
const navigation = {
  goBack: jest.fn(),
  navigate: jest.fn(),
  canGoBack: () => true,
  isFocused: jest.fn(() => true),
  addListener: jest.fn((_event: string, listener: () => void) => {
    // Keeps the latest listener only, whatever the event. That is enough for `CartButton`, which
    // listens to nothing but blur.
    blur = listener;
    return () => undefined;
  }),
};
/**
 * The second argument of each call is the ID of the payment instrument.
 */
const removed = () => jest.mocked(removePaymentInstrument).mock.calls.map(([, id]) => id);

const keyListeners = new Set<() => unknown>();
/**
 * Calls every listener, whereas the real `BackHandler` stops at the first one that returns true.
 */
const pressBackKey = () => keyListeners.forEach((listener) => listener());

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so `isFocused` still returns true.
  jest.clearAllMocks();
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_, listener) => {
    const press = () => listener({} as Parameters<typeof listener>[0]);
    keyListeners.add(press);
    return { remove: () => keyListeners.delete(press) };
  });
});

describe('the back button and the back key', () => {
  it('remove the gift cards when the customer leaves the payment step', async () => {
    await show(<BackButton navigation={navigation} />);
    await fireEvent.press(screen.getByRole('button'));
    await waitFor(() => expect(removed()).toEqual(['card-1', 'card-2']));
    expect(navigation.goBack).toHaveBeenCalledTimes(1);
    pressBackKey();
    // The reducer returns the same basket after every action, so the back key removes both cards
    // again: 2 + 2 = 4 calls.
    await waitFor(() => expect(removed()).toHaveLength(4));
  });

  it('keep the gift cards when the customer leaves another screen, even one above the payment step', async () => {
    // Applies to the first call only, which is the first back key below. Afterwards the screen
    // counts as focused again.
    navigation.isFocused.mockReturnValueOnce(false);
    await show(<BackButton navigation={navigation} />);
    pressBackKey();
    // If the first button stayed, it would react to the next back key as a focused payment step
    // and remove the cards.
    await screen.unmount();
    await show(<BackButton navigation={navigation} />, 'ProductPage');
    await fireEvent.press(screen.getByRole('button'));
    pressBackKey();
    expect(removed()).toEqual([]);
  });
});

it('the bag button reacts at once, and combines further presses within five seconds into one', async () => {
  jest.useFakeTimers();
  const beforeOpening = jest.fn();
  const route = { name: 'ProductPage' };
  await show(<CartButton navigation={navigation} route={route} onPressExtra={beforeOpening} />);
  const bag = screen.getByLabelText('Header bag button');
  for (let press = 0; press < 3; press++) await fireEvent.press(bag);
  expect(navigation.navigate).toHaveBeenCalledTimes(1);
  expect(navigation.navigate).toHaveBeenCalledWith('LoginStack', {
    screen: 'AuthScreen',
    params: { key: 'landingSignIn' },
  });
  // The first press ran at once, and the other two became one. Twenty seconds would leave time for
  // both to run separately, which would make the count three.
  await act(async () => jest.advanceTimersByTime(20_000));
  expect(navigation.navigate).toHaveBeenCalledTimes(2);
  expect(beforeOpening).toHaveBeenCalledTimes(2);
  expect(dispatched.filter((type) => type === cleanRecommendations.type)).toHaveLength(2);

  // A delayed press has no effect if the customer leaves the screen or signs in before it runs.
  for (const [end, times] of [
    [() => blur(), 3],
    [signIn, 4],
  ] as const) {
    // The first press of each round runs at once, as the last period is over. The second waits and
    // is then cancelled, so a round adds one call: 2 + 1 = 3, then 3 + 1 = 4.
    for (let press = 0; press < 2; press++) await fireEvent.press(bag);
    await act(async () => end());
    await act(async () => jest.advanceTimersByTime(20_000));
    expect(navigation.navigate).toHaveBeenCalledTimes(times);
  }
  // Fake timers would otherwise stay on for the following tests.
  jest.useRealTimers();
});

it.each([
  { when: 'while the launch restores the session', isStarted: false, isSignedIn: false, basketId: '', shown: '' },
  { when: 'to guests', isStarted: true, isSignedIn: false, basketId: '', shown: '0' },
  { when: 'until the bag has loaded', isStarted: true, isSignedIn: true, basketId: '', shown: '' },
  { when: 'when the bag is empty', isStarted: true, isSignedIn: true, basketId: 'bag', shown: '0' },
])('the bag button shows "$shown" $when', async ({ isStarted, isSignedIn, basketId, shown }) => {
  const { auth, cartNew, ...others } = store.getState();
  const loginStatus = isSignedIn ? LoginStatus.LOGGED : LoginStatus.NONE;
  // Sets what decides about the badge and takes everything else from the app's store. The basket
  // lists no products, so a count can only be 0.
  const state = {
    ...others,
    auth: { ...auth, appLaunchTokenLoaded: isStarted, loginStatus },
    cartNew: { ...cartNew, basket: { basket_id: basketId, currency: '' } },
  };
  await render(
    <Provider store={configureStore({ reducer: () => state })}>
      <CartButton navigation={navigation} route={{ name: 'HomeScreen' }} />
    </Provider>,
  );
  expect(screen.getByLabelText('Header bag button')).toHaveTextContent(shown);
});

it('shows the title and the buttons from the route parameters', async () => {
  // The string in `left` becomes the text button, and the list in `right` goes through the button
  // map.
  const params = {
    navigationBarIcons: { left: 'Back to shop', right: ['CartButton', 'NavigationBarWishlistButton', 'filter'] },
    navigationBarCenter: 'Gift Card',
  };
  // Contains only what the bar and its buttons use here, hence the cast through `unknown` below.
  const screenProps = { navigation, route: { key: 'key', name: 'Giftcard', params } };
  await show(<NavigationBar {...(screenProps as unknown as Parameters<typeof NavigationBar>[0])} />);
  expect(screen.getByText('GIFT CARD')).toBeTruthy();
  expect(screen.getByLabelText('Header bag button')).toBeTruthy();
  await fireEvent.press(screen.getByLabelText('navigationBar_wishlist'));
  expect(navigation.navigate).toHaveBeenCalledWith('WishlistScreen');
  await fireEvent.press(screen.getByText('Back to shop'));
  expect(navigation.goBack).toHaveBeenCalled();
});
