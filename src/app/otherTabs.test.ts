import { StorageKeys } from '@/config/storageKeys';
import { multiRemove, setItem } from '@/platform/keyValueStore';
import { restartTab } from '@/platform/otherTabs';
import { preventRestart } from '@/platform/outsideFlow';
import { AuthType } from '@/services/authentication/AuthorizationService';
import { noteOwner } from '@/services/authentication/commerceTokens';
import { store } from '@/store';
import { setCustomerId } from '@/store/profile';

import { followOtherTabs } from './otherTabs';

let mockChange: (key: string) => void;
jest.mock('@/platform/otherTabs', () => ({
  ...jest.requireActual('@/platform/otherTabs'),
  onStoredElsewhere: (listener: typeof mockChange) => {
    mockChange = listener;
    return () => undefined;
  },
  restartTab: jest.fn(),
}));

const ANNA = { customerId: 'anna', userId: '1' };
const BEN = { customerId: 'ben', userId: '2' };

async function signInElsewhere(owner: typeof ANNA) {
  await noteOwner(owner);
  await setItem(StorageKeys.AuthTokenType, AuthType.Credentials);
  mockChange(StorageKeys.AuthTokenType);
}

async function signOutElsewhere() {
  await multiRemove([StorageKeys.AuthTokenType, StorageKeys.SessionOwner]);
  mockChange(StorageKeys.SessionOwner);
}

let stop: () => void;
beforeEach(async () => {
  jest.useFakeTimers();
  store.dispatch(setCustomerId('anna'));
  stop = followOtherTabs();
  await signInElsewhere(ANNA);
});
afterEach(() => {
  stop();
  jest.clearAllMocks();
  jest.useRealTimers();
});

async function beginSignInElsewhere() {
  await noteOwner('nobody');
  mockChange(StorageKeys.SessionOwner);
}

test.each([
  ['the same customer signs in again', 0, () => signInElsewhere(ANNA)],
  ['another customer is about to sign in', 0, beginSignInElsewhere],
  ['another customer signs in', 1, () => signInElsewhere(BEN)],
  ['the customer signs out', 1, signOutElsewhere],
])('when %s in another tab, this tab restarts %i times', async (_what, restarts, change) => {
  await change();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(restartTab).toHaveBeenCalledTimes(restarts);
});

test('does not restart the tab until a running payment has finished', async () => {
  const leavePayment = preventRestart();
  await signOutElsewhere();
  await jest.advanceTimersByTimeAsync(600_000);
  expect(restartTab).not.toHaveBeenCalled();
  leavePayment();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(restartTab).toHaveBeenCalledTimes(1);
});
