/*
 * Tests of the experiment attributes and of event tracking, with a fake SDK client and fake remote
 * settings. The tests run in order against one loaded copy of the experiments module, so its
 * session id, its pending install id and the stored values carry over from one test to the next.
 * Storage writes and tracking finish in the background, which is why the tests pause before they
 * check the outcome.
 */
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { QAV } from '@/runtime/QAV';

import { flatten, getAttributesForBFF, trackExperiment } from './experiments';

const mockTrack = jest.fn();
jest.mock('@/platform/experimentsSdk', () => ({ createExperimentsInstance: () => ({ track: mockTrack }) }));

const mockRemote: Record<string, string> = {};
jest.mock('@/platform/remoteConfigService', () => ({
  getValue: (key: string) => ({ asString: () => mockRemote[key] ?? '' }),
}));

/**
 * Builds the whole attribute list anew on each call, so asking for any key also reads or creates
 * the install id.
 */
const attribute = async (wanted: string) => (await getAttributesForBFF()).find(({ key }) => key === wanted)?.value;
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

test('concurrent first calls share one install id, which is stored until the storage is cleared', async () => {
  const [first, second] = await Promise.all([attribute('installId'), attribute('installId')]);
  // At this point, the id may not have been stored yet.
  const third = await attribute('installId');
  // Lets the background write finish, so that the module drops its pending id. Otherwise the call
  // after the removal would still get the first id from memory.
  await settled();
  expect(first).toMatch(/^[\da-f-]{36}$/);
  expect([second, third, await getItem('OPTI_INSTALL_ID')]).toEqual([first, first, first]);

  // Simulate a sign-out, which clears the storage.
  await removeItem('OPTI_INSTALL_ID');
  const next = await attribute('installId');
  expect(next).not.toBe(first);
  await settled();
  expect(await attribute('installId')).toBe(next);
});

test('returns the attributes for the content backend in a fixed order, with the user id last', async () => {
  QAV.USER_TYPE = 'GUEST';
  const attributes = await getAttributesForBFF();
  expect(attributes.map(({ key }) => key)).toEqual(['brand', 'locale', 'userType', 'sessionId', 'installId', 'userId']);
  // Holds because no customer id has been stored up to this point.
  expect(attributes.at(-1)?.value).toBe('unknown');
  await setItem('ocapi_customer_id', 'customer-1');
  expect(await attribute('userId')).toBe('customer-1');
  expect(await attribute('sessionId')).toBe(attributes[3]?.value);
});

// For guests, the setting must be exactly 'true', so '1' and 'TRUE' send nothing. Registered
// customers are tracked even with 'false'.
test.each([
  ['GUEST', '1', 0],
  ['GUEST', 'TRUE', 0],
  ['GUEST', 'true', 1],
  ['REGISTERED', 'false', 1],
] as const)('user type %s, guest tracking "%s": sends %i events', async (userType, switchedTo, times) => {
  mockTrack.mockClear();
  const { createExperimentsClient } = jest.requireActual<typeof import('./experiments')>('./experiments');
  createExperimentsClient();
  QAV.USER_TYPE = userType;
  mockRemote.TRACK_GUEST_USER_IN_OPTIMIZELY = switchedTo;
  trackExperiment('purchase', { value: 1 });
  // `trackExperiment` returns before the event is sent. The pause also gives an unwanted event
  // time to show up in the cases that expect 0.
  await settled();
  expect(mockTrack).toHaveBeenCalledTimes(times);
});

test('flattens nested tags', () => {
  expect(flatten({ a: { b: 1 }, items: [{ id: 'x' }, { id: 'y' }], c: undefined })).toEqual({
    'a.b': 1,
    'items.0.id': 'x',
    'items.1.id': 'y',
    c: undefined,
  });
});
