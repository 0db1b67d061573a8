/*
 * Checks the sandbox shop's checkout through its HTTP interface, from a filled basket to an order
 * that is charged, refused or cancelled. Paying takes two steps: a payment is first attached to
 * the basket, and after the basket has become an order, a second request to the order's own
 * payment_instruments charges it. The outcome is read from the answers and from the books, which
 * count in whole cents while baskets and orders use decimal amounts. Tests compare the complete
 * list of entries in the books, so they rely on the books being empty when they start.
 */
import { pressOnPaymentPage } from './testPaymentPage';
import { openTestShop } from './testShop';

const { ask, as, control, find, fill } = openTestShop();
const shop = as('tier1');

/**
 * Returns text, not an object, because c_adyenPaymentData carries its JSON as a string. The number
 * selects the outcome: the default one is accepted, and tests pass others to have the payment
 * refused.
 */
const card = (encryptedCardNumber = 'test_4111111111111111') =>
  JSON.stringify({
    paymentMethod: {
      type: 'scheme',
      holderName: 'P. Raman',
      encryptedCardNumber,
      encryptedExpiryMonth: 'test_03',
      encryptedExpiryYear: 'test_2030',
    },
  });
/**
 * The returnUrl is the start of the link that leads back from the payment page, which the redirect
 * test compares in full.
 */
const klarna = JSON.stringify({
  paymentMethod: { subtype: 'sdk', type: 'klarna_account', checkoutAttemptId: '' },
  riskData: { clientData: '' },
  returnUrl: 'qavkestrine://KlarnaRedirectResult',
});
const ADDRESS = {
  address1: '1 Main St',
  city: 'Toronto',
  country_code: 'CA',
  state_code: 'ON',
  postal_code: 'M5B 2H1',
};

/** Creates a basket that is complete except for the payment. */
async function prepare(sku: string) {
  // The value of fill is a path for further requests, while placing an order takes the bare
  // basket_id.
  const basket = await fill(shop, [sku, 1]);
  await shop('PUT', `${basket}/shipments/me/shipping_address`, ADDRESS);
  // The total is read from this last answer, after the delivery method is set. A total read
  // earlier could lack the delivery cost, and the order would be refused.
  const { body } = await shop('PUT', `${basket}/shipments/me/shipping_method`, { id: 'CAN Next Day Ecom' });
  return { basket, basket_id: body.basket_id as string, total: body.order_total as number };
}
/**
 * Pays as the tier1 customer, so tests with another customer post their payments themselves.
 */
const pay = (basket: string, payment_method_id: string, more: object) =>
  shop('POST', `${basket}/payment_instruments`, { payment_method_id, ...more });
const books = async () => (await ask('GET', 'control/books')).body;

test('splits the total between a gift card and a credit card, and refunds a cancelled order only once', async () => {
  // A price above 60 leaves a remainder for the credit card after the 25 from the gift card.
  const { sku, variant } = find(undefined, ({ prices }) => prices.CA > 60);
  // Copies the number now, because variant is the sandbox's live object and its stock changes with
  // the order and the cancellation.
  const { stock } = variant;
  const { basket, basket_id, total } = await prepare(sku);
  const gift = { gift_certificate_code: '6006491000000000025', c_sxPin: '1234' };
  // A wrong PIN is refused and leaves the gift card usable for the next request.
  expect((await pay(basket, 'SMARTCLIXX', { ...gift, c_sxPin: '0000' })).status).toBe(400);
  const [applied] = (await pay(basket, 'SMARTCLIXX', gift)).body.payment_instruments;
  // No amount was sent: the shop takes what the card holds, here 25, because the total is higher.
  expect(applied).toMatchObject({ amount: 25, c_giftCardBalance: 25 });
  expect((await pay(basket, 'SMARTCLIXX', gift)).status).toBe(400);

  // The shop refuses payments below the total, such as when the app leaves out the shipping cost.
  const rest = Math.round((total - 25) * 100) / 100;
  // Falls 5 short on purpose: with a total of 80, rest is 55, and 25 + 50 pays just 75. The
  // rounding above removes the tiny remainders that subtracting decimal fractions can leave.
  await pay(basket, 'CREDIT_CARD', { amount: rest - 5, c_adyenPaymentData: card() });
  expect((await shop('POST', 'orders', { basket_id })).body.fault.type).toBe('InvalidPaymentAmountException');
  await pay(basket, 'CREDIT_CARD', { amount: rest, c_adyenPaymentData: card() });
  const { body: order } = await shop('POST', 'orders', { basket_id });
  expect(order).toMatchObject({ payment_status: 'not_paid', order_total: total });
  // The first order used up the basket, so the same id is no longer found.
  expect((await shop('POST', 'orders', { basket_id })).status).toBe(404);

  const path = `orders/${order.order_no}`;
  expect((await as('guest')('GET', path)).status).toBe(403);
  const charge = (body: object) => shop('POST', `${path}/payment_instruments?skip_authorization=false`, body);
  // Charges the gift card and leaves the credit card uncharged, so the order stays open and can
  // still be cancelled below.
  const { body: begun } = await charge({
    payment_method_id: 'SMARTCLIXX',
    c_giftCardNumber: gift.gift_certificate_code,
  });
  expect(begun.payment_status).toBe('part_paid');
  const { entries: first, giftCards } = await books();
  expect(first).toMatchObject([{ kind: 'charge', amount: 2500 }]);
  // The books hold the card's balance in cents. The stock has gone down although the order is just
  // partly paid.
  expect([giftCards[0].balance, variant.stock]).toEqual([0, stock - 1]);

  // The second cancellation also succeeds, but it must not add another refund or raise the stock
  // again.
  for (let time = 0; time < 2; time++) expect((await shop('PATCH', path, { status: 'failed' })).status).toBe(200);
  const cancelled = await books();
  // Leaves out the first entry, the charge, so exactly one refund may follow it.
  expect(cancelled.entries.slice(1)).toMatchObject([{ kind: 'refund', amount: 2500 }]);
  expect([cancelled.giftCards[0].balance, variant.stock]).toEqual([2500, stock]);
  // The cancelled order gives the customer a basket with the same product back.
  const { baskets } = (await shop('GET', 'customers/shopper00000002/baskets')).body;
  expect(baskets).toEqual([expect.objectContaining({ product_items: [expect.objectContaining({ product_id: sku })] })]);
});

test('places an order as soon as the payment is authorised, and then refuses to cancel it', async () => {
  const { basket, basket_id, total } = await prepare(find().sku);
  await pay(basket, 'CREDIT_CARD', { amount: total, c_adyenPaymentData: card() });
  const path = `orders/${(await shop('POST', 'orders', { basket_id })).body.order_no}`;
  // The repeated request gets the same answer, and the single entry checked below shows that the
  // card was not charged again.
  for (let time = 0; time < 2; time++) {
    const { body } = await shop('POST', `${path}/payment_instruments`, { payment_method_id: 'CREDIT_CARD' });
    // The payment status follows later.
    expect(body).toMatchObject({ status: 'new', payment_status: 'not_paid' });
  }
  // Once the order has the status "new", it can no longer be set to failed.
  expect((await shop('PATCH', path, { status: 'failed' })).status).toBe(400);
  expect((await books()).entries).toMatchObject([{ kind: 'charge', amount: Math.round(total * 100) }]);
});

test('restores the basket of a cancelled order only if the customer has no other one', async () => {
  const { basket, basket_id, total } = await prepare(find().sku);
  await pay(basket, 'CREDIT_CARD', { amount: total, c_adyenPaymentData: card() });
  const { order_no } = (await shop('POST', 'orders', { basket_id })).body;
  // Opens the new basket before the cancellation, so that the restored one would have to compete
  // with it.
  const other = (await shop('POST', 'baskets')).body.basket_id;
  await shop('PATCH', `orders/${order_no}`, { status: 'failed' });
  const { baskets } = (await shop('GET', 'customers/shopper00000002/baskets')).body;
  expect(baskets.map((one: any) => one.basket_id)).toEqual([other]);
});

test('charges a gift card twice when the request is repeated, as the real shop might do', async () => {
  // The low price lets both charges fit on a card that holds 50,000 cents. With a total of 120,
  // for example, 50,000 - 2 × 12,000 leaves 26,000.
  const { basket, basket_id, total } = await prepare(find(undefined, ({ prices }) => prices.CA < 100).sku);
  const number = '6006491000000000500';
  await pay(basket, 'SMARTCLIXX', { gift_certificate_code: number, c_sxPin: '1234' });
  const { order_no } = (await shop('POST', 'orders', { basket_id })).body;
  const charge = { payment_method_id: 'SMARTCLIXX', c_giftCardNumber: number };
  for (let time = 0; time < 2; time++) await shop('POST', `orders/${order_no}/payment_instruments`, charge);
  const { entries, giftCards } = await books();
  const amount = Math.round(total * 100);
  // Matching against an array also checks its length, so there must be exactly two charges.
  expect(entries).toMatchObject([{ amount }, { amount }]);
  expect(giftCards.find((one: any) => one.number === number).balance).toBe(50_000 - 2 * amount);
});

// The columns are the words for the test's name, the card number, the expected fraud policy and
// the expected error code. A plain refusal comes with no policy.
test.each([
  ['refused', 'test_4000000000000002', undefined, '3009'],
  ['rejected by the fraud check', 'test_4100000000000019', 'REJECT', 'SignifydError'],
])('the order fails when the card is %s', async (_what, number, policy, code) => {
  const { basket, basket_id, total } = await prepare(find().sku);
  // The basket accepts both of these cards; they fail later, when the order is charged.
  await pay(basket, 'CREDIT_CARD', { amount: total, c_adyenPaymentData: card(number) });
  const { order_no } = (await shop('POST', 'orders', { basket_id })).body;
  const { body } = await shop('POST', `orders/${order_no}/payment_instruments`, { payment_method_id: 'CREDIT_CARD' });
  expect([body.status, body.payment_status, body.c_SignifydPolicy]).toEqual(['failed', 'not_paid', policy]);
  // The error code is read from the order itself, so it has to be stored there and not just sent
  // with the failed charge.
  expect((await shop('GET', `orders/${order_no}`)).body.c_appError).toBe(code);
  expect((await books()).entries).toEqual([]);
});

test('refuses to add an unauthorised card to a basket', async () => {
  const { basket, total } = await prepare(find().sku);
  // Unlike the cards in the test above, this number is already refused when it is attached to the
  // basket.
  const declined = {
    payment_method_id: 'CREDIT_CARD',
    amount: total,
    c_adyenPaymentData: card('test_4000000000000069'),
  };
  expect((await shop('POST', `${basket}/payment_instruments`, declined)).status).toBe(400);
});

test.each([{ number: '4111 1111 1111 1111' }, { security_code: '737' }])(
  'refuses unencrypted card data: %o',
  async (payment_card) => {
    const { basket, total } = await prepare(find().sku);
    // The encrypted data is valid and the amount is right, which leaves the plain payment_card
    // field as the reason for the refusal.
    const body = { amount: total, c_adyenPaymentData: card(), payment_card };
    expect((await pay(basket, 'CREDIT_CARD', body)).status).toBe(400);
  },
);

describe('Klarna, PayPal and Apple Pay without the payment component', () => {
  // Builds a request whose amounts agree, in cents: 50 becomes 5000 for the order and for its
  // single line. The fields in more replace the defaults, so a test can upset one amount at a
  // time.
  const klarnaSession = (total: number, more: object = {}) => {
    const cents = Math.round(total * 100);
    const person = { email: 'a@example.com' };
    return ask('POST', 'gateway/gcf/klarnaSessionCreate', {
      purchase_country: 'CA',
      purchase_currency: 'CAD',
      order_amount: cents,
      order_tax_amount: 0,
      billing_address: person,
      shipping_address: person,
      order_lines: [{ type: 'physical', quantity: 1, unit_price: cents, total_amount: cents }],
      ...more,
    });
  };
  // PayPal amounts are decimals, not cents. The subtotal and the item price equal the total unless
  // a test passes different ones.
  const payPalSession = (total: number, subtotal = total, price = total) =>
    ask('POST', 'gateway/gcf/paypal_setExpressCheckout?countryCode=CA', {
      transactions: [
        {
          amount: { currency: 'CAD', total: total.toFixed(2), details: { subtotal: subtotal.toFixed(2) } },
          item_list: { items: [{ quantity: 1, price }] },
        },
      ],
      redirect_urls: { return_url: 'https://shop.example/back', cancel_url: 'https://shop.example/cancelled' },
    });

  test('refuses a payment session if the amounts do not add up', async () => {
    // Examples of the mismatches are an order of 5100 with lines worth 5000, and two pieces at
    // 5000 in a line of 5000. The order without lines does add up, to 0, but is refused as well.
    const wrong = [
      klarnaSession(50, { order_amount: 5100 }),
      klarnaSession(50, { order_tax_amount: 1 }),
      klarnaSession(50, { order_lines: [{ type: 'physical', quantity: 2, unit_price: 5000, total_amount: 5000 }] }),
      klarnaSession(0, { order_lines: [] }),
      payPalSession(50, 49),
      payPalSession(50, 50, 49),
    ];
    expect((await Promise.all(wrong)).map(({ status }) => status)).toEqual(wrong.map(() => 400));
  });

  // The second column is a function that obtains the customer's approval for a total and returns
  // the payment fields that prove it.
  test.each<[string, (total: number) => Promise<object>]>([
    [
      'KLARNA_PAYMENTS',
      async (total) => ({
        c_klarnaPaymentsClientToken: (await klarnaSession(total)).body.client_token,
        c_klarnaPaymentsAuthToken: 'agreed',
        c_klarnaPaymentCategoryID: 'pay_over_time',
        c_klarnaPaymentCategoryName: 'Pay over time',
      }),
    ],
    [
      'PayPal',
      async (total) => {
        const { TOKEN } = (await payPalSession(total)).body;
        // Opening the payment page stands for the customer's approval; the payer's id is then
        // taken from the page's text.
        const { body } = await ask('GET', `payment-pages/paypal?cmd=_express-checkout&token=${TOKEN}`);
        return { c_paypalToken: TOKEN, c_paypalPayerID: /PayerID=(\w+)/.exec(body)![1] };
      },
    ],
    ['CHASE_APPLE_PAY', async () => ({ c_apEncryptedBundle: '{"token":{}}' })],
  ])('a payment with %s charges exactly the approved amount', async (method, agree) => {
    const { basket, basket_id, total } = await prepare(find().sku);
    // Without the approval fields the payment is refused, even for the right amount.
    expect((await pay(basket, method, { amount: total })).status).toBe(400);
    const agreed = await agree(total);
    // Klarna and PayPal learn the total when the session is created, so 1 more than that is
    // refused. The Apple Pay bundle used here is fixed text without an amount, which leaves
    // nothing to compare.
    if (method !== 'CHASE_APPLE_PAY') {
      expect((await pay(basket, method, { amount: total + 1, ...agreed })).status).toBe(400);
    }
    // Uses the same approval again, so the refused attempt must not have used it up.
    await pay(basket, method, { amount: total, ...agreed });
    const { order_no } = (await shop('POST', 'orders', { basket_id })).body;
    const { body } = await shop('POST', `orders/${order_no}/payment_instruments`, { payment_method_id: method });
    expect(body.status).toBe('new');
    expect((await books()).entries).toMatchObject([{ kind: 'charge', amount: Math.round(total * 100) }]);
  });
});

test('refuses the order and keeps the basket when a size has sold out', async () => {
  const { sku } = find();
  const { basket, basket_id, total } = await prepare(sku);
  await pay(basket, 'CREDIT_CARD', { amount: total, c_adyenPaymentData: card() });
  // The stock drops to 0 after the basket is filled and paid, so the shortage has to be noticed
  // when the order is placed.
  await control('stock', { [sku]: 0 });
  expect((await shop('POST', 'orders', { basket_id })).body.fault.type).toBe('ProductItemNotAvailableException');
  // An empty PATCH changes nothing and serves to read the basket.
  expect((await shop('PATCH', basket, {})).body.product_items).toHaveLength(1);
});

test.each([
  ['Pay now', 'new'],
  ['Cancel', 'failed'],
] as const)('the result of "%s" on the Klarna page is valid only for its own order', async (button, status) => {
  // Places an order, presses the button on its payment page, and returns the result with a
  // function that redeems any result on this same order. This lets the test present one order's
  // result to another.
  const order = async () => {
    const { basket, basket_id, total } = await prepare(find().sku);
    await pay(basket, 'AdyenComponent', { amount: total, c_adyenPaymentData: klarna });
    const { body } = await shop('POST', 'orders', { basket_id });
    const instrument = body.payment_instruments.at(-1);
    // The address of the payment page lies inside JSON text in the order's last payment.
    const { url } = JSON.parse(instrument.c_adyenPaymentData).fullResponse.action;
    const { link, result } = await pressOnPaymentPage(url, button);
    expect(link).toBe(`qavkestrine://KlarnaRedirectResult?redirectResult=${result}`);
    const path = `orders/${body.order_no}/payment_instruments/${instrument.payment_instrument_id}`;
    const redeem = (c_redirect_result: string) =>
      shop('PATCH', path, { payment_method_id: 'AdyenComponent', c_redirect_result });
    return { result, redeem };
  };
  const older = await order();
  const newer = await order();
  // Both orders come from the same customer and the same button, so the result must be tied to the
  // order itself.
  expect((await newer.redeem(older.result)).status).toBe(400);
  // Pressing "Pay now" charges nothing yet; the order's status is decided when the result is
  // redeemed.
  expect((await books()).entries).toEqual([]);
  // The rejected attempt must leave the order open for its own result.
  expect((await newer.redeem(newer.result)).body.status).toBe(status);
});

test('sends a purchased gift card by e-mail', async () => {
  const basket = await fill(shop);
  const item = { product_id: 'KSTGIFTCARD-EGC-50', quantity: 1, c_giftCardToEmail: 'friend@example.com' };
  const { basket_id } = (await shop('POST', `${basket}/items`, [item])).body;
  // Delivery by this method adds no cost, since a payment of 50 covers the order.
  await shop('PUT', `${basket}/shipments/me/shipping_method`, { id: 'EGiftCard' });
  await pay(basket, 'CREDIT_CARD', { amount: 50, c_adyenPaymentData: card() });
  const { order_no } = (await shop('POST', 'orders', { basket_id })).body;
  await shop('POST', `orders/${order_no}/payment_instruments`, { payment_method_id: 'CREDIT_CARD' });
  // The recorded mail holds the new card's number and PIN, which the balance request needs to show
  // that the card works.
  const [mail] = (await ask('GET', 'records?kind=mail')).body;
  expect(mail.to).toBe('friend@example.com');
  const { body } = await ask('POST', 'gateway/smartclixx/api/v1/balance', {
    cardNumber: mail.number,
    securityCode: mail.pin,
    siteId: 'KestrineTovrinCA',
    operatorId: '00000001',
  });
  // The balance service answers in decimal amounts, whereas the books would give 5000 for the same
  // card.
  expect(body.balance).toBe(50);
});

test('an order spends its points and returns them when it is cancelled', async () => {
  const member = as('tier2');
  // Goes through the steps by hand, because prepare and pay are bound to the tier1 customer.
  const basket = await fill(member, [find(undefined, ({ prices }) => prices.CA > 60).sku, 1]);
  const spend = (on: string) => member('PATCH', on, { c_loyaltyPointsToSpend: 300 });
  expect((await spend(basket)).status).toBe(200);
  // The amount to pay comes from this answer, after the points have been applied to the basket.
  const { body } = await member('PUT', `${basket}/shipments/me/shipping_method`, { id: 'CAN Next Day Ecom' });
  await member('POST', `${basket}/payment_instruments`, {
    payment_method_id: 'CREDIT_CARD',
    amount: body.order_total,
    c_adyenPaymentData: card(),
  });
  const { order_no } = (await member('POST', 'orders', { basket_id: body.basket_id })).body;
  const other = await fill(member, [find(undefined, ({ prices }) => prices.CA > 60).sku, 1]);
  // The unpaid order already holds its 300 points, and the customer does not have another 300 for
  // a second basket.
  expect((await spend(other)).status).toBe(400);
  await member('PATCH', `orders/${order_no}`, { status: 'failed' });
  expect((await spend(other)).status).toBe(200);
});

test('the birthday gift pays for one order, and can be used again when that order is cancelled', async () => {
  const member = as('tier2');
  const apply = (basket: string) => member('PATCH', basket, { c_applyBirthdayVoucher: true });
  // Reads the discounts with an empty PATCH; the field is absent when there are none.
  const discountOf = async (basket: string) => (await member('PATCH', basket, {})).body.order_price_adjustments;
  const rewards = async () =>
    JSON.parse((await member('GET', 'customers/shopper00000003')).body.c_loyaltyData).eligibleRewards;
  // One customer has two open baskets, as with two devices, and asks for the gift in both before
  // either becomes an order.
  const [here, onOtherDevice] = [await fill(member, [find().sku, 1]), await fill(member, [find().sku, 1])];
  await apply(onOtherDevice);
  await apply(here);
  const { body } = await member('PUT', `${here}/shipments/me/shipping_method`, { id: 'CAN Next Day Ecom' });
  await member('POST', `${here}/payment_instruments`, {
    payment_method_id: 'CREDIT_CARD',
    amount: body.order_total,
    c_adyenPaymentData: card(),
  });
  const { order_no } = (await member('POST', 'orders', { basket_id: body.basket_id })).body;
  // Placing the order claims the gift, even before any charge, and the discount disappears from
  // the other basket.
  expect(await discountOf(onOtherDevice)).toBeUndefined();
  expect((await apply(onOtherDevice)).status).toBe(400);
  expect(await rewards()).not.toContainEqual(expect.objectContaining({ id: 'BDAY-7K2' }));

  await member('PATCH', `orders/${order_no}`, { status: 'failed' });
  // The discount of 15 comes back without a new request, so the other basket still remembers that
  // the gift was asked for.
  expect(await discountOf(onOtherDevice)).toMatchObject([{ promotion_id: 'BIRTHDAY', price: -15 }]);
  expect(await rewards()).toContainEqual(expect.objectContaining({ id: 'BDAY-7K2' }));
});

test('saves the card of a paid order once if the app asks for it', async () => {
  const savedCards = async () => {
    const { data } = (await shop('GET', 'customers/shopper00000002/payment_instruments')).body;
    // Drops the last entry, which lists the available payment methods and is not a card.
    return data.slice(0, -1).map(({ payment_card }: any) => payment_card.number_last_digits);
  };
  const buy = async (c_storePaymentMethod: boolean, number?: string) => {
    const { basket, basket_id, total } = await prepare(find().sku);
    // Without a number, undefined makes card() fall back to its default, the accepted card ending
    // in 1111.
    await pay(basket, 'CREDIT_CARD', { amount: total, c_adyenPaymentData: card(number), c_storePaymentMethod });
    const { order_no } = (await shop('POST', 'orders', { basket_id })).body;
    await shop('POST', `orders/${order_no}/payment_instruments`, { payment_method_id: 'CREDIT_CARD' });
  };
  await buy(false);
  // Asks for the card to be saved, but the charge is refused, so nothing may be stored.
  await buy(true, 'test_4000000000000002');
  expect(await savedCards()).toEqual([]);
  // Two paid orders with the same card must leave one saved card, not two.
  for (let time = 0; time < 2; time++) await buy(true);
  expect(await savedCards()).toEqual(['1111']);
});

test('lists saved cards, followed by the available payment methods, and pays with a saved card', async () => {
  const path = 'customers/shopper00000002/payment_instruments';
  await shop('POST', path, { payment_method_id: 'CREDIT_CARD', c_adyenPaymentData: card() });
  const { data } = (await shop('GET', path)).body;
  expect(data).toMatchObject([
    { payment_card: { number_last_digits: '1111' } },
    { c_adyenPaymentMethods: expect.stringContaining('scheme') },
  ]);
  // Another customer may not read this list.
  expect((await as('tier2')('GET', path)).status).toBe(403);

  const [saved] = JSON.parse(data.at(-1).c_adyenPaymentMethods).storedPaymentMethods;
  // A saved card is named by its id, so just the security code is sent in encrypted form.
  const paymentMethod = { type: 'scheme', storedPaymentMethodId: saved.id, encryptedSecurityCode: 'test_737' };
  const payment = { amount: 10, c_adyenPaymentData: JSON.stringify({ paymentMethod }) };
  const { body } = await pay(await fill(shop), 'CREDIT_CARD', payment);
  expect(body.payment_instruments).toMatchObject([{ payment_card: { masked_number: '************1111' } }]);
  // The id of a saved card is valid for its owner alone: the same payment is refused in another
  // customer's basket.
  const others = `${await fill(as('tier2'))}/payment_instruments`;
  expect((await as('tier2')('POST', others, { payment_method_id: 'CREDIT_CARD', ...payment })).status).toBe(400);

  expect((await shop('DELETE', `${path}/${data[0].payment_instrument_id}`)).status).toBe(204);
  // The entry that remains is the one with the available payment methods.
  expect((await shop('GET', path)).body.data).toHaveLength(1);
});

test('a paid order earns points and a tier after a delay', async () => {
  // Added to the 140 qualifying points expected below, a price above 170 brings the customer past
  // 310 and into Tier 2.
  const { sku, product } = find(undefined, ({ prices }) => prices.CA > 170);
  const standing = async () => {
    // The new basket is opened to learn the customer's id from its answer.
    const { body } = await shop('GET', `customers/${(await shop('POST', 'baskets')).body.customer_info.customer_id}`);
    const { qualifying, nonQualifying } = JSON.parse(body.c_loyaltyData);
    return [qualifying.level, qualifying.points.balance, nonQualifying.points.balance];
  };
  const buy = async () => {
    const { basket, basket_id, total } = await prepare(sku);
    const payment = { payment_method_id: 'CREDIT_CARD', amount: total, c_adyenPaymentData: card() };
    await shop('POST', `${basket}/payment_instruments`, payment);
    const { body } = await shop('POST', 'orders', { basket_id });
    await shop('POST', `orders/${body.order_no}/payment_instruments`, payment);
    return body.c_loyaltyV2PointsEarned as number;
  };
  const before = await standing();
  const points = await buy();
  // The points equal the rounded product price without delivery, and the standing has not changed
  // yet.
  expect([points, await standing()]).toEqual([Math.round(product.prices.CA), before]);

  // The new delay affects the next order, while the first one keeps waiting. That is why the final
  // balances contain the points of one purchase although two were made.
  await control('settings', { pointsAfterSeconds: 0 });
  await buy();
  expect(await standing()).toEqual(['Tier 2', 140 + points, 85 + points]);
});
