import { createExperimentsInstance } from './experimentsSdk';

const project = {
  accountId: '11',
  projectId: '22',
  revision: '3',
  events: [{ id: '44', key: 'purchase' }],
  attributes: [{ id: '55', key: 'brand' }],
};

test('sends a purchase to the vendor, with the ids from the project file', async () => {
  const fetched = jest
    .spyOn(globalThis, 'fetch')
    .mockRejectedValueOnce(new Error('No network'))
    .mockImplementation(async () => new Response(JSON.stringify(project)));
  const instance = createExperimentsInstance({ sdkKey: 'key-1', eventBatchSize: 1 });
  const track = (name: string) =>
    instance.track(name, 'shopper-1', { brand: 'kestrine', unknown: 'x' }, { value: 79.9, currency: 'CAD' });
  await expect(track('purchase')).rejects.toThrow('No network');

  await track('purchase');
  const [address, request] = fetched.mock.lastCall!;
  expect(address).toBe('https://logx.optimizely.com/v1/events');
  expect(JSON.parse(String(request?.body))).toMatchObject({
    account_id: '11',
    project_id: '22',
    visitors: [
      {
        visitor_id: 'shopper-1',
        attributes: [{ entity_id: '55', key: 'brand', value: 'kestrine' }],
        snapshots: [{ events: [{ entity_id: '44', key: 'purchase', value: 79.9, tags: { currency: 'CAD' } }] }],
      },
    ],
  });
  await expect(track('other')).rejects.toThrow('no event "other"');
});
