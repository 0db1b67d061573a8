import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { AccessibilityInfo } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { mergedTranslator } from '@/localisation';
import { AuthorizationService, type UserRecord } from '@/services/authentication/AuthorizationService';
import { readyForSignIn } from '@/services/authentication/readyForSignIn';
import { ProductService } from '@/services/product/ProductService';
import { ann } from '@/services/testing/customers';
import { store } from '@/store';
import {
  clearAuthState,
  customSignUp,
  emailSignIn,
  showCheckEmailPopup,
  signOut,
  socialSignIn,
  updateShowLoginModal,
} from '@/store/authentication/AuthenticationSlice';
import { featureFlagReceive } from '@/store/featureFlags';
import { type ChosenSize, cleanSelectSize, selectSize } from '@/store/PDP';
import { setPersonalInfo } from '@/store/profile';
import { resetItemToAddWhenLoggedIn, setItemToAddWhenLoggedIn } from '@/store/wishlist';

import { AuthenticationScreen } from './AuthenticationScreen';
import { ConfirmEmailModal } from './ConfirmEmailModal';

jest.mock('@/services/authentication/readyForSignIn');

const mockDone: string[] = [];
const mockOperation = (name: string) => (argument: unknown) => () => {
  mockDone.push(`${name} ${JSON.stringify(argument)}`);
  return Promise.resolve({ success: true });
};
jest.mock('@/store/cart', () => ({
  ...jest.requireActual('@/store/cart'),
  addProductToCart: (line: unknown) => mockOperation('bag')(line),
}));
jest.mock('@/store/wishlist', () => ({
  ...jest.requireActual('@/store/wishlist'),
  addToWishListAfterLogin: (held: { id: string }) => mockOperation('wishlist')(held.id),
}));

const navigation = {
  navigate: (name: string) => void mockDone.push(name),
  goBack: () => void mockDone.push('back'),
};

const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

function open(params: object = {}) {
  const props = { navigation, route: { params } } as unknown as ComponentProps<typeof AuthenticationScreen>;
  render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={METRICS}>
        <AuthenticationScreen {...props} />
        <ConfirmEmailModal />
      </SafeAreaProvider>
    </Provider>,
  );
}

const onlySize = { Regular: [{ skuId: 'sku-1', size: { value: 'S' } }] } as unknown as ChosenSize['skus'];
const credentials = { email: 'ann@example.com', password: '' };
const signedIn = emailSignIn.fulfilled({ isVerified: true }, '', credentials);
/** Dispatches a request and its outcome. */
const report = ({ type, meta, ...outcome }: { type: string; meta: object }) =>
  act(() => {
    store.dispatch({ type: type.replace(/\/\w+$/, '/pending'), meta });
    store.dispatch({ type, meta, ...outcome });
  });

beforeEach(() => {
  jest.spyOn(ProductService, 'postNotifyRequest').mockImplementation((request) => {
    mockDone.push(`notice ${JSON.stringify(request)}`);
    return new Promise(() => undefined);
  });
  store.dispatch(clearAuthState());
  store.dispatch(showCheckEmailPopup(false));
  store.dispatch(resetItemToAddWhenLoggedIn());
  store.dispatch(selectSize({ productId: 'sku-1', skus: onlySize }));
  store.dispatch(setPersonalInfo(ann));
  mockDone.length = 0;
});

it.each([
  ['no pending action', {}, '', []],
  ['the wishlist', { addingToWishlist: true }, 'a product to your Wishlist', []],
  ['the bag', { addingToMyCart: true }, 'a product to your cart', ['bag {"productId":"sku-1","quantity":1}']],
  [
    'a restock notice',
    { isNotifyMe: true },
    '',
    ['notice {"userEmail":"ann@example.com","selectedSkuId":"sku-1","firstName":"Ann"}'],
  ],
])(
  'explains why the wishlist and the bag require a sign-in, and resumes the pending action afterwards: %s',
  (_, params, wish, expected) => {
    const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockClear();
    open(params);
    const notice = screen.queryByText(/^Please sign in/)?.props.children as string | undefined;
    expect(say.mock.calls.map(([text]) => text)).toEqual(notice ? [notice] : []);
    expect(notice?.replace(/.* add /, '') ?? '').toBe(wish);
    report(signedIn);
    expect(mockDone).toEqual([...expected, 'MainTabNavigator']);
  },
);

it('adds the pending wishlist product after the sign-in, but nothing to the bag if no size is chosen', () => {
  store.dispatch(setItemToAddWhenLoggedIn({ item: {}, id: 'dress', addFrom: 'PLP' }));
  store.dispatch(cleanSelectSize());
  open({ addingToMyCart: true });
  report(signedIn);
  expect(mockDone).toEqual(['wishlist "dress"', 'MainTabNavigator']);
});

const newAccount = { ...credentials, emailSubscribe: false };
const facebook = { provider: 'Kestrine_Facebook', appInfo: '' } as const;
it.each([
  [
    'an unconfirmed account',
    emailSignIn.fulfilled({ isVerified: false, termsAccepted: true }, '', credentials),
    ['back'],
    /^To complete your registration/,
  ],
  [
    'an account from a store',
    emailSignIn.fulfilled({ isVerified: false, enrollmentChannel: 'Store' }, '', credentials),
    ['back'],
    /^You already created a loyalty account in store/,
  ],
  [
    'an unconfirmed social account',
    socialSignIn.fulfilled({}, '', facebook),
    ['MainTabNavigator'],
    /^You're almost part/,
  ],
  [
    'a new account',
    customSignUp.fulfilled({ isVerified: false, newRegistration: true }, '', newAccount),
    ['OnboardingPersonalInfoScreen'],
    undefined,
  ],
])(
  'opens the next screen after the response for %s, and asks only existing customers to confirm their e-mail address',
  (_, outcome, expected, popup) => {
    open();
    report(outcome);
    expect(mockDone).toEqual(expected);
    expect(store.getState().auth.showConfirmEmailPopup).toBe(!!popup);
    if (popup) expect(screen.getByText(popup)).toBeVisible();
  },
);

it('shows the e-mail popup when the customer leaves in the middle of a registration', () => {
  open();
  report(customSignUp.fulfilled({ isVerified: false, newRegistration: true }, '', newAccount));
  screen.unmount();
  expect(store.getState().auth.showConfirmEmailPopup).toBe(true);
});

it('offers sign-in with Google only if the feature flag for this platform is on', () => {
  for (const isOffered of [false, true]) {
    store.dispatch(featureFlagReceive({ FF_GOOGLE_LOGIN: isOffered, FF_GOOGLE_LOGIN_ANDROID: !isOffered }));
    open();
    expect(screen.queryAllByTestId('google_login_button')).toHaveLength(isOffered ? 1 : 0);
  }
});

it('hides the error of a refused sign-in when a field loses the focus or the customer switches to registration', () => {
  open();
  const refuse = () => report(emailSignIn.rejected(null, '', credentials, { error: 'invalid_grant' }));
  refuse();
  const message = mergedTranslator.t('global.error.login');
  expect(screen.getByText(message)).toBeVisible();
  fireEvent(screen.getByTestId('input-password-sign-in-form'), 'blur');
  expect(screen.queryByText(message)).toBeNull();
  refuse();
  fireEvent.press(screen.getByTestId('sign_in_button'));
  expect(screen.getByTestId('input-email-register-form')).toBeVisible();
  expect(screen.queryByText(message)).toBeNull();
});

it('shows no password error while the e-mail address is corrected', () => {
  open();
  fireEvent.press(screen.getByTestId('sign_in_button'));
  const type = (field: string, text: string) =>
    fireEvent.changeText(screen.getByTestId(`input-${field}-register-form`), text);
  type('email', 'jnae@example.com');
  type('password', 'x1!JaneDoe');
  fireEvent(screen.getByTestId('input-password-register-form'), 'blur');
  const message = mergedTranslator.t('authentication.passwordInput.error');
  for (const name of ['jna', 'jn', 'j', 'ja', 'jan', 'jane']) {
    type('email', `${name}@example.com`);
    expect(screen.queryByText(message)).toBeNull();
  }
  fireEvent(screen.getByTestId('input-password-register-form'), 'blur');
  expect(screen.getByText(message)).toBeVisible();
});

it('does not open the sign-in screen automatically again after the customer closed it', () => {
  store.dispatch(updateShowLoginModal(true));
  open();
  fireEvent.press(screen.getByTestId('button-close'));
  expect(mockDone).toEqual(['back']);
  expect(store.getState().auth.showLoginModal).toBe(false);
});

const typeCredentials = () => {
  fireEvent.changeText(screen.getByTestId('input-email-sign-in-form'), 'ann@example.com');
  fireEvent.changeText(screen.getByTestId('input-password-sign-in-form'), 'Sandbox1!');
};
const pressReturn = () =>
  act(async () => fireEvent(screen.getByTestId('input-password-sign-in-form'), 'submitEditing'));

it('accepts a sign-in while the guest session is still opening, and ignores a second press of return', async () => {
  const check = jest.spyOn(AuthorizationService, 'checkUserRecord').mockReturnValue(new Promise(() => undefined));
  jest.mocked(readyForSignIn).mockResolvedValue();
  open();
  report(signOut.pending(''));
  typeCredentials();
  await pressReturn();
  await pressReturn();
  expect(check).toHaveBeenCalledTimes(1);
  report(signOut.fulfilled(undefined, ''));
});

it('shows the e-mail popup even if the customer leaves before the response arrives', async () => {
  let answer: (user: UserRecord) => void = () => undefined;
  jest.spyOn(AuthorizationService, 'checkUserRecord').mockReturnValue(new Promise((done) => (answer = done)));
  jest.mocked(readyForSignIn).mockResolvedValue();
  open();
  typeCredentials();
  await pressReturn();
  screen.unmount();
  await act(async () => answer({ response_code: 200, isVerified: false }));
  expect(store.getState().auth.showConfirmEmailPopup).toBe(true);
});

const join = () => {
  open({ key: 'LandingSignUp' });
  fireEvent.changeText(screen.getByTestId('input-email-register-form'), 'ann@example.com');
  fireEvent.changeText(screen.getByTestId('input-password-register-form'), 'Sandbox1!');
  fireEvent.press(screen.getByTestId('regular_sign_in_up_button'));
};

it.each([false, true])(
  'requires consent to the terms for a registration, and subscribes to e-mails only on request (requested: %s)',
  async (wantsMail) => {
    const register = jest.spyOn(AuthorizationService, 'customRegister').mockRejectedValue(new Error('down'));
    jest.mocked(readyForSignIn).mockResolvedValue();
    join();
    const message = mergedTranslator.t('termsAndConditions.errorText');
    expect(screen.getByText(message)).toBeTruthy();
    expect(store.getState().auth.isLoading).toBe(false);
    fireEvent.press(screen.getByTestId('checkbox-tac-register-form'));
    expect(screen.queryByText(message)).toBeNull();
    if (wantsMail) fireEvent.press(screen.getByTestId('checkbox-msg-register-form'));
    await act(async () => fireEvent.press(screen.getByTestId('regular_sign_in_up_button')));
    expect(register.mock.lastCall).toMatchObject([{ email: 'ann@example.com', emailSubscribe: wantsMail }]);
  },
);

it('shows a general error when a registration fails because the remote settings are missing', async () => {
  jest.mocked(readyForSignIn).mockRejectedValue(new Error('Failed to fetch'));
  join();
  fireEvent.press(screen.getByTestId('checkbox-tac-register-form'));
  await act(async () => fireEvent.press(screen.getByTestId('regular_sign_in_up_button')));
  expect(screen.getByText(mergedTranslator.t('global.error.errorMessage'))).toBeTruthy();
});
