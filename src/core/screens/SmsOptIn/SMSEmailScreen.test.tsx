import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { getItem } from '@/platform/keyValueStore';
import { NavigationService } from '@/routing/NavigationService';
import { ann } from '@/services/testing/customers';
import { store } from '@/store';
import { socialSignIn } from '@/store/authentication/AuthenticationSlice';
import { featureFlagReceive } from '@/store/featureFlags';
import { setCustomerId, setPersonalInfo } from '@/store/profile';

import { SMSEmailScreen } from './SMSEmailScreen';

const mockPatch = jest.fn(async (..._request: unknown[]) => ({}));
const mockPost = jest.fn(async (..._request: unknown[]) => ({}));
jest.mock('@/services/http/OCAPI', () => ({ OCAPI: { patch: (...request: unknown[]) => mockPatch(...request) } }));
jest.mock('@/services/http/ApiGo', () => ({ ApiGo: { post: (...request: unknown[]) => mockPost(...request) } }));
jest.mock('react-native-safe-area-context', () => ({
  ...jest.requireActual('react-native-safe-area-context'),
  useSafeAreaInsets: () => ({ top: 0, bottom: 0, left: 0, right: 0 }),
}));

const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation(() => undefined);

beforeEach(() => {
  jest.clearAllMocks();
  store.dispatch(setCustomerId('customer-1'));
  store.dispatch(setPersonalInfo(ann));
  store.dispatch(featureFlagReceive({ FF_SMS_CHECKOUT: true }));
  const signIn = { provider: 'Kestrine_Facebook', appInfo: '' } as const;
  store.dispatch(socialSignIn.pending('', signIn));
  store.dispatch(socialSignIn.fulfilled({ isVerified: true }, '', signIn));
  render(
    <Provider store={store}>
      <SMSEmailScreen route={{ params: { parentScreen: 'ProfileScreen' } }} />
    </Provider>,
  );
});

const press = (testID: string) => act(async () => fireEvent.press(screen.getByTestId(testID)));
const typePhone = (text: string) => fireEvent.changeText(screen.getByTestId('opt-in-phone'), text);

test('keeps the stored phone number if the field is empty, and opens the next step', async () => {
  await press('opt-in-email-consent');
  await press('opt-in-continue');
  expect(mockPatch.mock.calls[0]?.slice(0, 2)).toEqual([
    'customers/customer-1',
    { c_email_tovrin_optedIn: false, c_email_kestrine_optedIn: true, c_email_loyalty_optedIn: true },
  ]);
  expect(mockPost).not.toHaveBeenCalled();
  expect(store.getState().userProfile.optInComplete).toBe(true);
  expect(navigate).toHaveBeenCalledWith('LoginStack', {
    screen: 'OnboardingPersonalInfoScreen',
    params: { parentScreen: 'ProfileScreen' },
  });
});

test('requires a complete phone number for text messages, and continues even if the subscription fails', async () => {
  await press('opt-in-sms-consent');
  typePhone('514555');
  await press('opt-in-continue');
  expect(screen.getByRole('alert')).toBeTruthy();
  expect(mockPatch).not.toHaveBeenCalled();
  expect(navigate).not.toHaveBeenCalled();

  mockPost.mockRejectedValueOnce(new Error('down'));
  typePhone('5145550142');
  expect(screen.queryByRole('alert')).toBeNull();
  await press('opt-in-continue');
  expect(mockPost.mock.calls[0]?.[1]).toMatchObject({ phoneNumber: '(514)555-0142', location: 'registration' });
  expect(mockPatch.mock.calls[0]?.[1]).toMatchObject({ phone_home: '(514)555-0142' });
  expect(navigate).toHaveBeenCalledTimes(1);
  expect(await getItem('NODELETE_FB_SMSandEmailOptedInWasShowed')).toBe('true');
});

test('does not subscribe to text messages without consent', async () => {
  typePhone('5145550142');
  await press('opt-in-continue');
  expect(mockPatch).toHaveBeenCalled();
  expect(mockPost).not.toHaveBeenCalled();
});

test('while the feature flag is off, hides the consent to text messages and accepts any phone number', async () => {
  act(() => void store.dispatch(featureFlagReceive({ FF_SMS_CHECKOUT: false })));
  expect(screen.queryByTestId('opt-in-sms-consent')).toBeNull();
  typePhone('514');
  await press('opt-in-continue');
  expect(navigate).toHaveBeenCalled();
});
