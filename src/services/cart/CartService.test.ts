import { localStorage } from '@/config/localStorage';
import { initializeAppConfig } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';

import { CartService } from './CartService';

const app = setUpSandboxApp();
beforeAll(() => initializeAppConfig());
const GUEST = 'guest';

beforeEach(async () => {
  await app.reset();
  await app.enterShop();
  QAV.BASKET_ID = '';
});

const bodyOf = (path: string) => JSON.parse(app.sentTo(path).at(-1)!.body) as Record<string, unknown>;
const variants = () => app.sandbox.world.catalogue.products.flatMap((product) => product.variants);

/** Creates a bag with one item and makes `CartService` use it. */
async function fillBag() {
  const { basket_id } = await CartService.create();
  await CartService.get(GUEST);
  const { sku } = variants().find(({ stock }) => stock > 5)!;
  const { data } = await CartService.addItem(sku);
  return { basketId: basket_id, line: data.product_items![0]! };
}

test('remembers the id of a bag that it has loaded, but not of a bag that it has just created', async () => {
  const { basket_id } = await CartService.get(GUEST);
  await expect(CartService.getBasketId()).rejects.toThrow();
  await CartService.get(GUEST);
  expect(await CartService.getBasketId()).toBe(basket_id);
});

test("returns the bag's items together with their products", async () => {
  const { line } = await fillBag();
  const { cartItems } = await CartService.getItems(GUEST);
  expect(cartItems).toMatchObject([{ productId: line.product_id, item_id: line.item_id, quantity: 1 }]);
});

test.each([true, false])(
  'refuses a quantity above the stock (the product has several lengths: %s)',
  async (hasLengths) => {
    const { line } = await fillBag();
    const wanted = variants().find(({ stock, length }) => stock > 1 && !!length === hasLengths)!;
    const put = (quantity: number) =>
      CartService.updateItem(line.item_id, wanted.sku, quantity, wanted.length, [], GUEST);

    app.requests.length = 0;
    await expect(put(wanted.stock + 1)).rejects.toThrow('OutOfStock');
    expect(app.requests.filter(({ method }) => method !== 'GET')).toEqual([]);
    const { data } = await put(wanted.stock);
    expect(data.product_items).toMatchObject([{ product_id: wanted.sku, quantity: wanted.stock }]);
  },
);

test("looks up the buyer's marketing key once, then uses the stored one", async () => {
  await fillBag();
  const keys: unknown[] = [];
  for (let time = 0; time < 2; time += 1) {
    await CartService.setCustomerInfo('Priya', 'Raman', 'tier1@example.com');
    keys.push(bodyOf('/customer').c_subscriber_key);
  }
  expect(keys).toEqual([expect.any(String), keys[0]]);
  expect(app.sentTo('/sfid/customer')).toHaveLength(1);
  expect(bodyOf('/customer')).toMatchObject({ customer_name: 'Priya Raman', email: 'tier1@example.com' });
});

test("sends the buyer's data even if the marketing key can't be read", async () => {
  await fillBag();
  await localStorage.setItem(StorageKeys.SubscriberKey, 'no JSON');
  await CartService.setCustomerInfo('Priya', 'Raman', 'tier1@example.com');
  expect(bodyOf('/customer')).toMatchObject({ c_subscriber_key: null });
});

test('sends only known payment fields to the order, and no card number', async () => {
  const paymentCard = { cardType: 'Visa', number: '4111111111111111', securityCode: '737', expirationYear: 2030 };
  const payment = { amount: 5, paymentMethodId: 'CREDIT_CARD', c_paypalPayerID: 'p', more: 1, paymentCard };
  await CartService.setOrderPaymentInstrument('1', payment);
  expect(bodyOf('/payment_instruments')).toEqual({
    amount: 5,
    payment_method_id: 'CREDIT_CARD',
    c_paypalPayerID: 'p',
    payment_card: { card_type: 'Visa', expiration_year: 2030 },
  });
});

const answered = <Body>(answer: { data: Body } | Error): Body => {
  if (answer instanceof Error) throw answer;
  return answer.data;
};

test('turns a bag into an order, and rejects when a cancelled order is loaded', async () => {
  const { basketId } = await fillBag();
  const address = { firstName: 'Priya', lastName: 'Raman', addressOne: '218 Queen Street', city: 'Toronto' };
  await CartService.setShippingAddress({ ...address, state: 'ON', country: 'CA', zipcode: 'M5V 1Z4' }, basketId, 'me');
  const { data } = await CartService.getShippingMethods(basketId, 'me');
  await CartService.setShippingMethod(data.applicable_shipping_methods[0]!.id, basketId, 'me', '');
  const giftCard = { paymentMethodId: 'SMARTCLIXX', giftCertificateCode: '6006491000000000500', c_sxPin: '1234' };
  const [paid] = answered(await CartService.addPaymentInstrument(giftCard)).payment_instruments!;
  const cancelled = answered(await CartService.createOrder()).order_no;
  await expect(CartService.getBasketId()).rejects.toThrow();
  answered(await CartService.cancelOrder(cancelled));
  const refused = CartService.getCompleteOrderConfirmation(cancelled);
  await expect(refused).rejects.toMatchObject({ data: { order_no: cancelled, status: 'failed' } });

  // The cancellation has restored the bag without its payment.
  await CartService.get(GUEST);
  answered(await CartService.addPaymentInstrument(giftCard));
  const { order_no } = answered(await CartService.createOrder());
  answered(await CartService.addBrandId(order_no));
  const payment = {
    amount: paid!.amount,
    paymentMethodId: 'SMARTCLIXX',
    c_giftCardNumber: paid!.c_giftCardNumber,
  };
  answered(await CartService.setOrderPaymentInstrument(order_no, payment));
  const order = await CartService.getCompleteOrderConfirmation(order_no);
  expect(order.data).toMatchObject({ order_no, status: 'new' });
});

test('methods for placing and cancelling orders resolve with the error instead of rejecting', async () => {
  await fillBag();
  jest.spyOn(LogService, 'error').mockReturnValue();
  app.cutAfter(0);
  const answers = await Promise.all([
    CartService.setBillingAddress({}),
    CartService.setCustomerInfo('', '', ''),
    CartService.addPaymentInstrument({}),
    CartService.setOrderPaymentInstrument('1', {}),
    CartService.createOrder(),
    CartService.addBrandId('1'),
    CartService.cancelOrder('1'),
  ]);
  expect(answers.filter((answer) => !(answer instanceof Error))).toEqual([]);
});
