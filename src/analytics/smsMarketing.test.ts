import type { Product } from '@/domain/product';

import { inBuild } from '../../scripts/inBuild';
import { AttentiveService, Locations, smsSuscriptionHelper, subscribeUsersToAttentive } from './smsMarketing';

const mockPost = jest.fn(async (_path: string, _body: any, _options?: object) => ({ data: {} }));
jest.mock('@/services/http/ApiGo', () => ({
  ApiGo: { post: (path: string, body: object, options?: object) => mockPost(path, body, options) },
}));

const mockLog = jest.fn();
jest.mock('@/runtime/LogService', () => ({ LogService: { error: (...entry: unknown[]) => mockLog(...entry) } }));

beforeEach(() => jest.clearAllMocks());
const body = () => mockPost.mock.calls[0]?.[1];

const product = {
  masterProductId: 'm1',
  name: 'Wrap dress',
  images: ['front.png', 'back.png'],
  salePrice: 30,
  listPrice: 40,
  variants: [
    { product_id: 'sku-1', price: 30 },
    { product_id: 'sku-2', price: 35 },
  ],
} as Product;

test.each([
  ['the price of each size', {}, [30, 35]],
  ['the promotion price for all sizes', { promotionPrice: 20 }, [20, 20]],
  ['no promotion price if there is no sale price', { promotionPrice: 20, salePrice: 0 }, [30, 35]],
])('the event for a viewed product contains %s', async (_, prices, expected) => {
  const userProfile = { email: 'ann@example.com', phone: '(514)555-0142' };
  await AttentiveService.productView({ product: { ...product, ...prices }, userProfile });
  const { items, ...event } = body();
  expect(event).toEqual({
    user: { email: 'ann@example.com', phone: '+15145550142' },
    trigger: 'product-view',
    brand: 'kestrine',
    country: 'CA',
  });
  expect(items.map((item: any) => item.price[0].value)).toEqual(expected);
  expect(items[1]).toMatchObject({ productVariantId: 'sku-2', productImage: 'front.png' });
  expect(items[1].productUrl).toMatch(/\/kestrine\/ca\/p\/sku-2\.html$/);
});

test('sends an event without a phone number, but not if the e-mail address is missing as well', async () => {
  const selection = { product, selectedSkuId: 'sku-1', selectedPrice: 30 };
  await AttentiveService.addToCart({ ...selection, userProfile: { email: 'ann@example.com', phone: ' ' } });
  expect(body().user).toEqual({ email: 'ann@example.com' });

  mockPost.mockClear();
  await AttentiveService.addToCart({ ...selection, userProfile: { email: ' ' } });
  expect(mockPost).not.toHaveBeenCalled();
  expect(mockLog.mock.calls[0]?.slice(0, 2)).toEqual(['AttentiveService', 'Error with the addToCart']);
});

test("reports a purchase with master product ids and the country's currency", async () => {
  const american = inBuild({ country: 'us' }, () => require('./smsMarketing') as typeof import('./smsMarketing'));
  const line = { productId: 'sku-1', c_variationGroupId: '123456_07', salePrice: 20, listPrice: 30, quantity: 2 };
  const giftCard = { ...line, c_variationGroupId: 'GIFTCARD' };
  await american.AttentiveService.purchase({ cartData: [line, giftCard], userProfile: { email: 'ann@example.com' } });
  expect(body().items).toEqual([
    expect.objectContaining({ productId: '123456', quantity: 2, price: [{ value: 20, currency: 'USD' }] }),
    expect.objectContaining({ productId: 'GIFTCARD' }),
  ]);
});

test('passes a failed subscription on to the form and logs it without personal data', async () => {
  const failure = Object.assign(new Error('Network Error'), {
    config: { url: 'gcf/smsSubscriptionAction', data: 'ann@example.com' },
  });
  mockPost.mockRejectedValueOnce(failure);
  const form = { smsSubscription: true, phone: '(514)555-0142', email: 'ann@example.com' };
  await expect(smsSuscriptionHelper(form)).rejects.toThrow('Network Error');
  expect(mockLog.mock.calls[0]?.[1]).not.toContain('ann@example.com');
  expect(body()).toMatchObject({ subscribe: true, locale: 'en_CA', location: Locations.REGISTRATION });

  mockPost.mockClear();
  await smsSuscriptionHelper({ ...form, smsSubscription: false });
  expect(mockPost).not.toHaveBeenCalled();
  await subscribeUsersToAttentive({ email: 'ann@example.com', phoneNumber: '(514)555-0142', subscribe: true });
  expect(JSON.parse(JSON.stringify(body()))).not.toHaveProperty('location');
});
