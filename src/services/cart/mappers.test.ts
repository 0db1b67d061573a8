import type { Basket, BasketLine } from '@/domain/basket';
import type { ShopProduct } from '@/domain/product';
import { LogService } from '@/runtime/LogService';

import { cartItemMapper, orderSummaryMapper } from './mappers';

const empty: Basket = { basket_id: 'bag', currency: 'CAD' };
const giftCard = (amount: number) => ({
  payment_instrument_id: `card-${amount}`,
  payment_method_id: 'SMARTCLIXX',
  amount,
});

it.each<[string, Partial<Basket>, object]>([
  [
    'gift cards worth more than the bag',
    { order_total: 30, payment_instruments: [giftCard(20), giftCard(15)] },
    { orderTotal: 30, giftCardsAmount: 35, orderRemainingBalance: -5 },
  ],
  ['no delivery method chosen yet', { product_total: 80 }, { orderTotal: 80, shippingAmount: 0 }],
  ['nothing to pay', { order_total: 0, product_total: 80 }, { orderTotal: 0, orderRemainingBalance: 0 }],
  [
    'free delivery',
    { shipping_items: [{ price: 10, price_adjustments: [{ price: -10 }] }] },
    { shippingAmountBeforeDiscount: 10, shippingAmountAfterDiscount: -10 },
  ],
  ['a guest without points', {}, { loyaltyPointsEarned: undefined, orderPromotionCode: '', couponsOnProfile: [] }],
])('calculates the totals of a basket: %s', (_case, basket, summary) => {
  expect(orderSummaryMapper({ basket: { ...empty, ...basket } })).toMatchObject(summary);
});

const line = (sku: string, more: Partial<BasketLine> = {}): BasketLine => ({
  item_id: `line-${sku}`,
  product_id: sku,
  product_name: sku,
  quantity: 5,
  price: 50,
  c_listPrice: 50,
  c_prices: '{}',
  ...more,
});

const mapLine = (item: BasketLine, ...data: ShopProduct[]) =>
  cartItemMapper({ products: { data }, basket: { ...empty, product_items: [item] } }).cartItems[0];

describe('a bag item', () => {
  it('shows no more than the available stock', () => {
    expect(mapLine(line('skirt'), { id: 'skirt', inventory: { stock_level: 3 } })).toMatchObject({ quantity: 3 });
    expect(mapLine(line('skirt'), { id: 'skirt' })).toMatchObject({ quantity: 5 });
  });

  it('stays in the bag when the shop no longer has the product', () => {
    expect(mapLine(line('gone'))).toMatchObject({ item_id: 'line-gone', name: 'gone', productId: '', quantity: 5 });
  });

  it('has the amount of an electronic gift card in `electronicGiftCard`', () => {
    const card = mapLine(line('EGC-50', { c_giftCardId: '7' }), {
      id: 'EGC-50',
      c_isEGiftCard: true,
      c_cardType: 'EGC',
    });
    expect(card).toMatchObject({ electronicGiftCard: { amount: 50 }, physicalGiftCard: undefined, giftCardId: '7' });
    expect(mapLine(line('skirt'), { id: 'skirt' })).not.toHaveProperty('giftCardId');
  });

  it('lists its prices from highest to lowest and keeps the order of equal prices', () => {
    const prices = { sale: { value: 10, applied: true }, list: { value: 30, visible: true }, member: { value: 10 } };
    expect(mapLine(line('skirt', { c_prices: JSON.stringify(prices) }))?.prices).toEqual([
      { list: { value: 30, applied: false, visible: true } },
      { sale: { value: 10, applied: true, visible: false } },
      { member: { value: 10, applied: false, visible: false } },
    ]);
  });

  it('has no prices if the price data is invalid, and logs the error', () => {
    const log = jest.spyOn(LogService, 'error').mockReturnValue();
    expect(mapLine(line('skirt', { c_prices: '{' }))?.prices).toEqual([]);
    expect(log).toHaveBeenCalledTimes(1);
  });
});
