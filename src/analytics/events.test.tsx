/*
 * Checks the events from the function call down to the records that would leave the app. The
 * platform's `sendRecord` is replaced by a mock that collects records in `mockSent`, so most of
 * the code between the event functions and the platform runs for real. Tests then look up records
 * by name and compare names, order and parameters. Two more mocks let a test make the analytics
 * service fail and let a page regain focus.
 */
import { act, renderHook } from '@testing-library/react-native';

import type { Basket, BasketLine, CartProductContent } from '@/domain/basket';
import type { PersonalInfo } from '@/domain/customer';
import type { Product } from '@/domain/product';

import { inBuild } from '../../scripts/inBuild';
import {
  addPaymentInfoEvent,
  analyticsOptionsEventRaised,
  analyticViewItemListEvent,
  appsFlyerAddToCartEvent,
  productDetailsViewEvent,
  purchaseEvent,
  useProductView,
} from './events';
import { AttentiveService } from './smsMarketing';
import { syteCheckoutComplete } from './visualSearch';

/**
 * Records differ by service: analytics events carry `params`, attribution events `values` and
 * experiment events `tags`.
 */
interface Sent {
  kind: string;
  name?: string;
  params?: Record<string, any>;
  values?: Record<string, any>;
  [field: string]: unknown;
}
/**
 * Jest moves `jest.mock` calls above the imports and lets their factories use outside variables
 * only if the names start with `mock`. Keep that prefix when renaming.
 */
const mockSent: Sent[] = [];
/**
 * `beforeEach` doesn't reset this flag, so a test that sets it has to set it back.
 */
const mockService = { isRefusing: false };
jest.mock('@/platform/records', () => ({
  sendRecord: (kind: string, fields: object) => {
    // Only analytics records are refused. The other services keep working, and a refused record
    // never reaches `mockSent`.
    if (mockService.isRefusing && kind === 'analytics') throw new Error('refused');
    mockSent.push({ kind, ...fields });
  },
}));
// Replaces the visual search functions, so that the purchase test can make one of them throw.
jest.mock('./visualSearch');

/**
 * Holds the latest focus effect of the page. Calling `come` acts as a return to the page without
 * rendering it again.
 */
const mockFocus: { come?: () => void } = {};
jest.mock('@react-navigation/native', () => {
  const { useEffect } = jest.requireActual('react');
  return {
    useFocusEffect: (effect: () => void) => {
      // Runs the effect on mount and again whenever the hook passes a new function. A
      // `useProductView` that created a new function in every render would therefore send extra
      // views here and fail the test.
      useEffect(() => {
        mockFocus.come = effect;
        effect();
      }, [effect]);
    },
  };
});

// Empties the array in place, because the mock keeps writing to this same array. `void` drops the
// removed records that `splice` returns.
beforeEach(() => void mockSent.splice(0));
const names = () => mockSent.map(({ name }) => name);
/**
 * Finds the first record of that name. Several services can use one name, as with `purchase`, so
 * filter `mockSent` where that matters.
 */
const sent = (name: string) => mockSent.find((event) => event.name === name)!;

test('the event for a product list contains current prices, and "not found" for missing values', () => {
  // Each product covers one price rule. A promotional price of 0 is skipped in favour of the sale
  // price 25, the empty product has no price at all, and a promotional price of 20 wins over 25
  // and 40.
  analyticViewItemListEvent('dresses', undefined, 'Dresses', [
    { masterProductId: 'm1', name: 'Wrap dress', c_promotionalPrice: 0, salePrice: 25, listPrice: 40 },
    {},
    { masterProductId: 'm2', c_promotionalPrice: 20, salePrice: 25, listPrice: 40 },
  ]);
  expect(names()).toEqual(['af_list_view', 'view_item_list']);
  // The product without an id stays in the list as undefined and isn't dropped.
  expect(sent('af_list_view').values).toEqual({ af_content_type: 'Dresses', af_content_list: ['m1', undefined, 'm2'] });
  const { items, ...list } = sent('view_item_list').params!;
  expect(list).toEqual({ item_list_id: 'dresses', item_list_name: 'Dresses' });
  expect(items[0]).toMatchObject({ item_id: 'm1', item_variant: 'item variant not found', price: 25 });
  expect(items[1]).toMatchObject({
    item_id: 'item id not found',
    item_category2: 'item category2 not found',
    price: 'item price not found',
  });
  expect(items[2]).toMatchObject({ item_id: 'm2', price: 20 });
});

test.each([
  ['kestrine', 'kst_search', 'KST Search results'],
  ['tovrin', 'tov_search', 'TOV Search results'],
] as const)('search results of %s are reported under a fixed list name', (brand, id, name) => {
  // Loads the module inside the callback to get it for the given brand. The functions imported at
  // the top can't be used for this.
  const events = inBuild({ brand }, () => require('./events') as typeof import('./events'));
  // An empty list id together with a search term selects the search list. The name passed by the
  // caller is then not used.
  events.analyticViewItemListEvent('', 'red socks', 'ignored', []);
  expect(sent('view_item_list').params).toEqual({ item_list_id: id, item_list_name: name, items: [] });
  mockSent.splice(0);
  // With neither a list id nor a search term, no service gets an event.
  events.analyticViewItemListEvent(undefined, '', 'neither', []);
  expect(mockSent).toEqual([]);
});

describe('product page', () => {
  const product = (id: string, masterProductId: string) => ({ id, masterProductId, name: 'Wrap dress' }) as Product;
  const show = (first: Product | null, price?: number) =>
    renderHook(({ shown }: { shown: Product | null }) => useProductView(shown, price, { params: {} }), {
      initialProps: { shown: first },
    });

  it('sends select_item once per master product and view_item for every view', async () => {
    // The page starts without a product, as while it is loading. Nothing may be sent for null,
    // which the complete list of names below confirms.
    const { rerender } = show(null, 30);
    await act(async () => rerender({ shown: product('red', 'm1') }));
    // The same product as a new object, as after a stock update.
    await act(async () => rerender({ shown: product('red', 'm1') }));
    await act(async () => mockFocus.come?.());
    await act(async () => rerender({ shown: product('blue', 'm1') }));
    // The first product gives `select_item` and `view_item`. The equal object adds nothing, the
    // return to the page adds a `view_item`, and so does the other colour, which shares the master
    // product `m1`.
    expect(names()).toEqual(['select_item', 'view_item', 'view_item', 'view_item']);
    expect(sent('select_item').params).toMatchObject({ item_list_id: 'item_list_id not found' });
    await act(async () => rerender({ shown: product('coat', 'm2') }));
    expect(names().slice(4)).toEqual(['select_item', 'view_item']);
  });

  it('sends a failed select_item again when the page next gains focus', async () => {
    // While the service refuses, both events of the first view are lost. The next focus must send
    // `select_item` again, so a failed attempt may not count as done for this master product.
    mockService.isRefusing = true;
    show(product('red', 'm1'), 30);
    await act(async () => undefined);
    mockService.isRefusing = false;
    expect(names()).not.toContain('view_item');
    await act(async () => mockFocus.come?.());
    expect(names().slice(-2)).toEqual(['select_item', 'view_item']);
  });

  it('reports a price of 0 as "price not found", and omits the total value', async () => {
    // A price of 0 counts as unknown, so it mustn't appear as a total either.
    show(product('red', 'm1'), 0);
    await act(async () => undefined);
    const { value, items } = sent('view_item').params!;
    expect(value).toBeUndefined();
    expect(items[0]).toMatchObject({ item_id: 'red', price: 'price not found', quantity: 1 });
  });

  it('reports the first size of a product with lengths to the attribution service', () => {
    // The sizes are grouped by length. The expected `sku-1` is the first size of the first group.
    const skus = { Regular: [{ skuId: 'sku-1' }], Short: [{ skuId: 'sku-2' }] };
    const trousers = { ...product('grey', 'm3'), skus } as unknown as Product;
    productDetailsViewEvent({ product: trousers, price: 60, categoryId: 'c1', isSignedInMember: false });
    expect(sent('af_content_view').values).toMatchObject({ af_content: 'sku-1', af_price: 60, af_currency: 'CAD' });
    expect(sent('fb_mobile_content_view')).toBeDefined();
  });

  it.each([
    [true, 'dresses', 1],
    [true, undefined, 0],
    [false, 'dresses', 0],
  ])(
    'reports views to SMS marketing only for members, and only with a category (member: %s, category: %s, reports: %i)',
    (isSignedInMember, categoryId, times) => {
      // The stub keeps the real method from running and counts its calls. It is restored below so
      // that it doesn't affect later tests.
      const tell = jest.spyOn(AttentiveService, 'productView').mockResolvedValue();
      const personalInfo = { email: 'ann@example.com' } as PersonalInfo;
      productDetailsViewEvent({ product: product('red', 'm1'), price: 30, categoryId, personalInfo, isSignedInMember });
      expect(tell).toHaveBeenCalledTimes(times);
      tell.mockRestore();
    },
  );
});

describe('add-to-bag event for the attribution service', () => {
  // The row's `productId` matches the line's `product_id`, while its own `product_id` is a
  // different id. A lookup by the wrong field would find no line and produce the fallback values.
  const row = { productId: 'sku-1', product_id: 'colour-1', productColor: 'Red' };
  // The three prices differ to show which one is reported: 24, the price after the item discount,
  // and not 30 or 27.
  const line = {
    product_id: 'sku-1',
    product_name: 'Socks',
    c_variationGroupId: '',
    price: 30,
    quantity: 0,
    price_after_item_discount: 24,
    price_after_order_discount: 27,
  };

  test.each([
    [
      'keeps empty texts and zeros from the bag',
      [line],
      { af_content_id: '', af_quantity: 0, af_price: 24, af_content_type: 'content_type not found' },
    ],
    [
      'contains fallback values if the product is missing from the bag',
      [],
      { af_content_id: 'content_id not found', af_content: 'content not found', af_quantity: 1, af_price: 0 },
    ],
  ])('the event %s', (_, product_items, expected) => {
    appsFlyerAddToCartEvent({ basket: { product_items } as Basket, productToAdd: row as CartProductContent });
    expect(sent('af_add_to_cart').values).toMatchObject(expected);
  });
});

test('the payment event takes brand and colour from the rows of the bag', () => {
  const line = { product_id: 'sku-1', product_name: 'Socks', price: 30, quantity: 2 } as BasketLine;
  // An empty colour counts as missing in this event and becomes "item_variant not found", whereas
  // the add-to-bag event keeps empty texts.
  const row = { productId: 'sku-1', product_id: 'colour-1', brand: 'Tovrin', productColor: '' } as CartProductContent;
  addPaymentInfoEvent({ lines: [line], value: 30, contents: [row] });
  expect(sent('add_payment_info').params).toMatchObject({
    payment_type: '',
    items: [{ item_brand: 'Tovrin', item_variant: 'item_variant not found', price: 30, quantity: 2 }],
  });
});

describe('purchase', () => {
  // Gives quantities of 1, 2 and 1, so four pieces at 10 match the order's value of 40. Optional
  // fields such as `item_id` are left out on purpose to bring up the fallbacks.
  const items = [1, 2, 1].map((quantity, index) => ({
    id: `colour-${index}`,
    skuId: `sku-${index}`,
    quantity,
    price: 10,
  }));
  // The order number is a text with leading zeros, which a conversion to a number would lose.
  const order = { items, value: 40, shipping: 5, tax: 3, transaction_id: '00042' };

  it('a purchase is reported to the other services if one service fails', async () => {
    // Throws for one call only, so the failure can't carry over to another purchase.
    jest.mocked(syteCheckoutComplete).mockImplementationOnce(() => {
      throw new Error('no tracker');
    });
    const experiments = jest.requireActual<typeof import('./experiments')>('./experiments');
    // The test expects an experiment record too, so the client is created before the purchase is
    // reported.
    experiments.createExperimentsClient();
    purchaseEvent(order);
    // Lets pending promises settle before the records are checked.
    await act(async () => undefined);

    expect(sent('af_purchase').values).toMatchObject({
      af_quantity: 4,
      af_content: ['sku-0', 'sku-1', 'sku-2'],
      af_content_id: [undefined, undefined, undefined],
      af_order_id: '00042',
    });
    const purchases = mockSent.filter(({ name }) => name === 'purchase');
    // The experiment record comes after the failing visual search call, so its presence proves
    // that the failure was contained.
    expect(purchases.map(({ kind }) => kind)).toEqual(['analytics', 'social', 'experiments']);
    expect(purchases[0]?.params).toMatchObject({ value: 40, items: [{ item_id: 'item_id not found' }, {}, {}] });
    expect(purchases[2]?.tags).toMatchObject({ transaction_id: '00042', 'items.1.quantity': 2 });
  });
});

test("a custom event contains the build's brand, not the caller's, and doesn't throw if the service fails", () => {
  // The caller passes a brand on purpose to show that the common fields win.
  analyticsOptionsEventRaised('login', { method: 'Email', brand: 'other' });
  expect(sent('login').params).toEqual({ method: 'Email', brand: 'Kestrine', metric1: 1 });

  mockService.isRefusing = true;
  expect(() => analyticsOptionsEventRaised('login', {})).not.toThrow();
  mockService.isRefusing = false;
});
