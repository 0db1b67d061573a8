import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';

import { inputs } from '@/app/testing/openedApp';
import { type PersonalInfo } from '@/domain/customer';
import { setItem } from '@/platform/keyValueStore';
import { SF_IDP } from '@/services/http/SF_IDP';
import { ann } from '@/services/testing/customers';
import { store } from '@/store';
import {
  clearAuthState,
  showCheckEmailPopup,
  verifiedUserFromStorage,
} from '@/store/authentication/AuthenticationSlice';
import { customerLeft } from '@/store/customerLeft';
import { featureFlagReceive } from '@/store/featureFlags';
import { setPersonalInfo } from '@/store/profile';

import { AddPhone } from './AddPhone';
import { OnboardingPersonalInfo } from './OnboardingPersonalInfo';

jest.mock('@/core/shared/useScreenViewAnalytics', () => ({
  ...jest.requireActual('@/core/shared/useScreenViewAnalytics'),
  useScreenViewAnalytics: () => undefined,
}));

const navigate = jest.fn();
const patch = jest.spyOn(SF_IDP, 'patch');
const sentFields = () => patch.mock.calls.map(([, fields]) => fields);

function open<Props extends object>(Step: ComponentType<Props>, info?: Partial<PersonalInfo>, params = {}) {
  if (info) store.dispatch(setPersonalInfo({ ...ann, firstName: '', email: '', ...info }));
  const props = { navigation: { navigate }, route: { params } } as unknown as Props;
  render(
    <Provider store={store}>
      <Step {...props} />
    </Provider>,
  );
}

const type = (id: string, text: string) => fireEvent.changeText(screen.getByTestId(id), text);
const press = (id: string) => act(async () => fireEvent.press(screen.getByTestId(id)));
const saveProfile = () => press('button-save-onboarding-form');

beforeAll(() => setItem('CONTACT_ID', 'contact-1'));
beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 1, 10, 9), doNotFake: ['nextTick', 'setImmediate'] });
  jest.clearAllMocks();
  patch.mockResolvedValue({ data: {} } as never);
  store.dispatch(customerLeft());
  store.dispatch(clearAuthState());
  store.dispatch(showCheckEmailPopup(false));
});
afterEach(() => jest.useRealTimers());

const FIRST_NAME = 'input-first-name-onboarding-form';
const POSTAL_CODE = 'input-zipcode-postalcode-onboarding-form';

it.each<[string, Partial<PersonalInfo>, object]>([
  ['no birthday', {}, { FirstName: 'Mary Ann' }],
  [
    'stored values',
    { lastName: ' Roy', birthYear: 1990, birthMonth: 3, birthDay: 5, postalCode: 'H2X 1Y4' },
    { FirstName: 'Mary Ann', LastName: 'Roy', Birthdate: '1990-03-05', MailingPostalCode: 'H2X 1Y4' },
  ],
  // The latest selectable date means "no birthday".
  ['the latest selectable birthday', { birthYear: 2012, birthMonth: 2, birthDay: 10 }, { FirstName: 'Mary Ann' }],
])('saves the filled-in fields of a profile with %s', async (_, info, expected) => {
  open(OnboardingPersonalInfo, info);
  type(FIRST_NAME, 'Mary Ann ');
  await saveProfile();
  expect(sentFields()).toEqual([expected]);
  expect(navigate).toHaveBeenCalledWith('AddPhone');
});

it.each([
  ['Loyalty', 'MainTabNavigator'],
  ['ProfileScreen', 'AddPhone'],
])('when the parent screen is %s, skipping the profile step opens %s', async (parentScreen, next) => {
  open(OnboardingPersonalInfo, undefined, { parentScreen });
  await press('skip_profile');
  expect(navigate.mock.calls).toEqual([[next]]);
});

it('sets the keyboard type, the autofill hint and the next field of each input', async () => {
  open(OnboardingPersonalInfo);
  expect(inputs()).toEqual([
    'First Name: default, given-name, Last Name',
    'Last Name: default, family-name, Birthday',
    'Postal Code: default, postal-code, ',
  ]);
  screen.unmount();
  open(AddPhone);
  expect(inputs()).toEqual(['Phone Number: phone-pad, tel, ']);
});

it('saves the profile only if it has changed and is valid, and stays on the screen after a failure', async () => {
  open(OnboardingPersonalInfo, { postalCode: 'H2X 1Y4' });
  await saveProfile();
  type(POSTAL_CODE, 'H2X 1Y');
  await saveProfile();
  expect(patch).not.toHaveBeenCalled();

  type(POSTAL_CODE, 'h2x1y5');
  patch.mockRejectedValueOnce(new Error('down'));
  await saveProfile();
  expect(screen.getByText('Something went wrong, please try again.')).toBeTruthy();
  expect(navigate).not.toHaveBeenCalled();
  // The error is cleared before the next step opens, so it isn't there when the customer comes back.
  await saveProfile();
  expect(navigate).toHaveBeenCalledWith('AddPhone');
  expect(screen.queryByText('Something went wrong, please try again.')).toBeNull();
});

it.each([
  [false, true],
  [true, false],
])(
  'closing a step shows guests the popup about the confirmation e-mail (signed in: %s, popup: %s)',
  async (isSignedIn, isAsked) => {
    if (isSignedIn) store.dispatch(verifiedUserFromStorage());
    for (const Step of [OnboardingPersonalInfo, AddPhone] as ComponentType<object>[]) {
      store.dispatch(showCheckEmailPopup(false));
      open(Step, undefined, { parentScreen: 'Loyalty' });
      await press('button-close');
      expect(navigate).toHaveBeenLastCalledWith('MainTabNavigator');
      expect(store.getState().auth.showConfirmEmailPopup).toBe(isAsked);
      screen.unmount();
    }
  },
);

it('saves a valid phone number without consent to text messages, then opens the tabs', async () => {
  await setItem('CONTACT_PREF_ID', 'preference-1');
  open(AddPhone);
  type('input-phone-onboarding', '514555014');
  await press('button-save-phone');
  expect(patch).not.toHaveBeenCalled();
  type('input-phone-onboarding', '5145550142');
  patch.mockRejectedValueOnce(new Error('down'));
  await press('button-save-phone');
  screen.getByText('Something went wrong, please try again.');
  expect(navigate).not.toHaveBeenCalled();
  patch.mockClear();
  await press('button-save-phone');
  expect(sentFields()).toEqual([
    { MobilePhone: '(514)555-0142' },
    { SMS_OptInDate__c: null, SMS_UnsubDate__c: '2026-02-10' },
  ]);
  expect(navigate).toHaveBeenCalledWith('MainTabNavigator');
  expect(store.getState().auth.showConfirmEmailPopup).toBe(true);
});

it('opens the tabs without saving when the phone step is skipped', async () => {
  open(AddPhone);
  await press('skip-phone');
  expect(patch).not.toHaveBeenCalled();
  expect(navigate).toHaveBeenCalledWith('MainTabNavigator');
});

it("doesn't save a phone number that is already stored, unless the customer agrees to text messages", async () => {
  await setItem('CONTACT_PREF_ID', 'preference-1');
  store.dispatch(featureFlagReceive({ FF_SMS_SIGNUP: true }));
  open(AddPhone, { phone: '(514)555-0142' });
  await press('button-save-phone');
  expect(patch).not.toHaveBeenCalled();
  await press('checkbox-sms-onboarding');
  await press('button-save-phone');
  expect(patch).toHaveBeenCalledTimes(2);
});
