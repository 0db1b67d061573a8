import * as remoteConfig from '@/config/remoteConfig';

import { HttpService } from '../http/HttpService';
import { encryptTypedCard } from './cardEncryption';

test.each([
  ['test', 'checkoutshopper-test.adyen.com'],
  ['live-eu', 'checkoutshopper-live.adyen.com'],
  ['live-us', 'checkoutshopper-live-us.adyen.com'],
])('loads the key of environment "%s" from %s', async (environment, host) => {
  jest.spyOn(remoteConfig, 'getSetting').mockReturnValue(environment);
  const get = jest.spyOn(HttpService, 'get').mockResolvedValueOnce({ data: { publicKey: 'key' } });
  await encryptTypedCard({ number: '4111111111111111', expiryMonth: '03', expiryYear: '2030' });
  expect(new URL(get.mock.lastCall![0]).host).toBe(host);
});
