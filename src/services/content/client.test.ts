import { AuthorizationService } from '@/services/authentication/AuthorizationService';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';

import { connectSession } from '../sessionHooks';
import { createBFFClient, queryAddressValidation, queryChangesets, queryHomeScreen } from './client';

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
  await expect(home()).rejects.toThrow('returned an error for');
  expect(app.sentTo('/content').map(({ headers }) => headers.authorization)).toEqual(['', '']);

  await app.enterShop();
  await expect(queryChangesets()).rejects.toThrow('returned an error for');
  expect(app.sentTo('/content')).toHaveLength(3);

  app.sandbox.settings.down = ['content'];
  await expect(home()).rejects.toMatchObject({ status: 503 });
});

test("the error for a rejected address doesn't contain the address", async () => {
  await app.enterShop();
  const place = { address1: '75 Rideau Street', city: 'Ottawa', stateCode: 'ON', postalCode: 'K1N 5T5' };
  const withUnknownField = { ...place, countryCode: 'CA', county: 'Carleton' };
  const failure: unknown = await queryAddressValidation(withUnknownField, 'CAN').catch((error: unknown) => error);
  expect(failure).toMatchObject({ status: 400 });
  expect(String(failure)).not.toMatch(/Rideau|Ottawa|K1N/);
});
