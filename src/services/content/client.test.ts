import { AuthorizationService } from '@/services/authentication/AuthorizationService';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';

import { connectSession } from '../sessionHooks';
import { createBFFClient, queryChangesets, queryHomeScreen } from './client';

const app = setUpSandboxApp();
connectSession({
  signOut: jest.fn(),
  openSession: async () => undefined,
  customerSignedIn: jest.fn(),
  retryBag: jest.fn(),
  getUserAttributes: async () => [],
});
beforeAll(() => createBFFClient());
beforeEach(() => app.reset());

const home = () => queryHomeScreen('Kestrine', 'en-CA', []);

test('renews an expired token once for two simultaneous queries, and both succeed', async () => {
  await AuthorizationService.signInAsGuest();
  app.sandbox.world.customers.shopperSessions.clear();
  const [one, other] = await Promise.all([home(), home()]);
  expect(one.data.screen.blocks?.length).toBeGreaterThan(0);
  expect(other).toEqual(one);
  expect(app.sentTo('oauth2/token')).toHaveLength(2);
  expect(app.sentTo('/content')).toHaveLength(4);
});

test('retries an unauthorized query only once, and rejects immediately after other errors', async () => {
  await expect(home()).rejects.toThrow('Unauthorized');
  expect(app.sentTo('/content').map(({ headers }) => headers.authorization)).toEqual(['', '']);

  await app.enterShop();
  await expect(queryChangesets()).rejects.toThrow('Forbidden');
  expect(app.sentTo('/content')).toHaveLength(3);

  app.sandbox.settings.down = ['content'];
  await expect(home()).rejects.toMatchObject({ status: 503 });
});
