import '@/app/wire';

import { render } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { Provider } from 'react-redux';

import * as push from '@/platform/push';
import { OCAPI } from '@/services/http/OCAPI';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { emailSignIn, setAppLaunchTokenLoaded } from '@/store/authentication/AuthenticationSlice';
import { featureFlagReceive } from '@/store/featureFlags';
import { fetchLoyaltyData } from '@/store/loyalty';
import { hasPendingRequest } from '@/store/requests';

import { BadgeNotificationHandler } from './BadgeNotificationHandler';

jest.mock('@/store/older/unseenRewards', () => ({ selectUnseenRewards: () => 3 }));

setUpSandboxApp();

it('loads the rewards after a sign-in, and shows no error if loading fails', async () => {
  store.dispatch(featureFlagReceive({ FF_LOYALTY_V2: true }));
  store.dispatch(setAppLaunchTokenLoaded(true));
  await store.dispatch(emailSignIn({ email: 'tier2@example.com', password: 'Sandbox1!' }));
  const get = jest.spyOn(OCAPI, 'get').mockRejectedValue(new Error('down'));
  await render(
    <Provider store={store}>
      <BadgeNotificationHandler>{null}</BadgeNotificationHandler>
    </Provider>,
  );
  await waitUntil(() => !hasPendingRequest(store.getState().loyaltyCore, fetchLoyaltyData.typePrefix));
  expect(get).toHaveBeenCalledWith(expect.stringContaining('customers/'), expect.anything());
  expect(store.getState().app.toasts).toEqual([]);
});

it('shows the number of unseen rewards on the app icon, also after the customer has left the app', async () => {
  const set = jest.spyOn(push, 'setBadgeCount').mockImplementation(() => undefined);
  const listen = jest.spyOn(AppState, 'addEventListener');
  await render(
    <Provider store={store}>
      <BadgeNotificationHandler>{null}</BadgeNotificationHandler>
    </Provider>,
  );
  expect(set.mock.calls).toEqual([[3]]);
  set.mockClear();
  listen.mock.calls.forEach(([, tell]) => tell('background'));
  expect(set).toHaveBeenLastCalledWith(3);
});
