import { StorageKeys } from '@/config/storageKeys';
import type { ShopOrder } from '@/domain/order';
import { multiRemove, setItem } from '@/platform/keyValueStore';
import { restartTab } from '@/platform/otherTabs';
import { AuthType } from '@/services/authentication/AuthorizationService';
import { storeSessionOwner } from '@/services/authentication/commerceTokens';
import { store } from '@/store';
import { outcomeUnknown, paidOrderFound, stageReached } from '@/store/orderStage';
import { setCustomerId } from '@/store/profile';

import { followOtherTabs } from './otherTabs';

let mockReturn: (state: string) => void;
jest.mock('@/platform/appState', () => ({
  onAppStateChange: (listener: typeof mockReturn) => {
    mockReturn = listener;
    return () => undefined;
  },
}));
jest.mock('@/platform/otherTabs', () => ({
  ...jest.requireActual('@/platform/otherTabs'),
  restartTab: jest.fn(),
}));

const ANNA = { customerId: 'anna', userId: '1' };
const BEN = { customerId: 'ben', userId: '2' };

async function signInElsewhere(owner: typeof ANNA) {
  await storeSessionOwner(owner);
  await setItem(StorageKeys.AuthTokenType, AuthType.Credentials);
}

const signOutElsewhere = () => multiRemove([StorageKeys.AuthTokenType, StorageKeys.SessionOwner]);

async function payHere() {
  store.dispatch(outcomeUnknown());
  store.dispatch(stageReached('paying'));
}

const openConfirmation = async () => void store.dispatch(paidOrderFound({ order_no: '1' } as ShopOrder));

test.each([
  ['the same customer has signed in again', 0, [() => signInElsewhere(ANNA)]],
  ['another customer is about to sign in', 0, [() => storeSessionOwner('nobody')]],
  ['another customer has signed in', 1, [() => signInElsewhere(BEN)]],
  ['the customer has signed out', 1, [signOutElsewhere]],
  ['the customer has signed out, but a payment is running here', 0, [payHere, signOutElsewhere]],
  ['the customer has signed out, while this tab shows a paid order', 1, [openConfirmation, signOutElsewhere]],
])('on the return from a tab where %s, this tab restarts %i times', async (_what, restarts, changes) => {
  jest.mocked(restartTab).mockClear();
  store.dispatch(stageReached('none'));
  store.dispatch(setCustomerId('anna'));
  await signInElsewhere(ANNA);
  followOtherTabs();
  for (const change of changes) await change();
  mockReturn('background');
  mockReturn('active');
  await new Promise(setImmediate);
  expect(restartTab).toHaveBeenCalledTimes(restarts);
});
