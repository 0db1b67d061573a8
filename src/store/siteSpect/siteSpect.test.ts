import { store } from '@/store';

import { fetchHomePageCarousel, initializeSiteSpect, triggerMetricEvent } from '.';

const mockEngine = jest.fn();
jest.mock('@/services/http/HttpService', () => ({
  ...jest.requireActual('@/services/http/HttpService'),
  HttpService: { post: async (_url: string, body: object) => ({ data: mockEngine(body) }) },
}));
jest.mock('@/services/http/OCAPI', () => ({
  OCAPI: {
    get: async (path: string) => {
      const id = /\((.+)\)$/.exec(path)?.[1];
      if (id === 'gone') throw new Error('404');
      return { data: { data: [{ id, c_listprice: 40, price: id === 'p1' ? 0 : 30 }] } };
    },
  },
}));

const slot = () => store.getState().siteSpect;
const METRICS = [{ ID: 502, Name: 'Subtotal (Engine API)' }];
const campaign = (...ids: string[]) => ({
  Name: 'Home carousel',
  Metrics: METRICS,
  VariationGroup_LiveVariables: Object.fromEntries(ids.map((id, index) => [`product${index}`, id])),
});

beforeEach(async () => {
  mockEngine.mockReset();
  mockEngine.mockReturnValueOnce({ '401': {} });
  mockEngine.mockReturnValueOnce({ '20': campaign('p9'), '10': campaign('p1', 'gone', 'p3') });
  await store.dispatch(initializeSiteSpect());
});

test('uses the campaign with the lowest id, and skips products that fail to load', () => {
  expect(mockEngine.mock.calls).toEqual([[{}], [{ visits: [{ AsmtCounted: ['401'] }] }]]);
  expect(slot()).toMatchObject({
    campaignId: '10',
    metrics: METRICS,
    status: 'SUCCESS',
    data: [
      { id: 'p1', salePrice: 40 },
      { id: 'p3', salePrice: 30 },
    ],
  });
});

test.each([
  ['one metric, without amounts', { MetricIDMain: 501, subtotal: 60 }, { 501: { Hits: 1 } }],
  [
    'two metrics, with subtotal and quantity',
    { MetricIDMain: 502, MetricIDAdditional: 503, subtotal: 60, quantity: 3 },
    { 502: { Hits: 1, ValueCapture: 60 }, 503: { Hits: 1, ValueCapture: 3 } },
  ],
])('sends the metrics of an event: %s', async (_, hit, Data) => {
  await store.dispatch(triggerMetricEvent(hit));
  expect(mockEngine).toHaveBeenLastCalledWith({ visits: [{ AsmtCounted: ['10'], Data }] });
});

test('stores an error and keeps the current campaign when the engine returns none', async () => {
  await store.dispatch(fetchHomePageCarousel({}));
  expect(slot()).toMatchObject({ status: 'ERROR', campaignId: '10', error: expect.stringContaining('campaign') });
});
