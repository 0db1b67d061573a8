import type { FastifyRequest } from 'fastify';

import { addressOf, type SandboxService } from '../service';
import type { World } from '../world';
import { newId } from '../world/baskets';
import { promisePoints } from '../world/memberships';
import { cancelOrder, charge, type Order, takeGoods } from '../world/orders';
import { newGiftCard, type Payment, type SavedCard, sharePayments } from '../world/payments';
import { addRecord } from '../world/records';
import { basketDocument, paymentDocument } from './basketDocument';
import { ownBasket } from './baskets';
import { addUp, toCents, toDollars } from './basketSums';
import { pastOrderDocument } from './pastOrderDocument';
import { type Instrument, refusePlainCard } from './payments';
import { readerOf } from './productDocument';
import { requireShopper, shopFault } from './shopperLogin';

/** Payment types that redirect the customer to a page outside the app, which returns a result. */
const REDIRECTS = ['klarna_account', 'paypal'];

const CAPTURED_AFTER_MS = 2 * 60_000;
const LISTED_AFTER_MS = 60_000;
const UNPAID_UNTIL_MS = 60 * 60_000;

const chargedPayments = ({ payments }: Order) => payments.filter(({ isCharged }) => isCharged);

const isPaid = (order: Order) =>
  chargedPayments(order).some(({ type = '' }) => REDIRECTS.includes(type)) ||
  chargedPayments(order).reduce((sum, { amount }) => sum + amount, 0) >= order.total;

/** The shop sets `paid` only minutes after the authorisation, when the payment is captured. */
function paymentStatusOf(order: Order) {
  if (order.status === 'new') return Date.now() - Date.parse(order.changedAt) < CAPTURED_AFTER_MS ? 'not_paid' : 'paid';
  return chargedPayments(order).length ? 'part_paid' : 'not_paid';
}

function errorCodeOf({ verdict, giftCard, type, methodId }: Payment): string {
  if (verdict === 'fraud') return 'SignifydError';
  if (giftCard) return 'SmartclixxAuthFail';
  if (type === 'klarna_account') return 'KlarnaAuthFail';
  return methodId === 'CREDIT_CARD' ? '3009' : 'PaymentAuthError';
}

/** Returns the step that the customer has to complete before the payment is charged, or undefined. */
function actionOf({ type = '', verdict }: Payment, page: string) {
  if (verdict === 'challenge') return { type: 'threeDS2', subtype: 'challenge', paymentMethodType: type };
  return REDIRECTS.includes(type) ? { url: page, paymentMethodType: type, method: 'GET', type: 'redirect' } : undefined;
}

function orderDocument(order: Order, address: string) {
  return {
    ...order.document,
    order_no: order.number,
    status: order.status,
    last_modified: order.changedAt,
    payment_status: paymentStatusOf(order),
    c_SignifydPolicy: order.refused?.verdict === 'fraud' ? 'REJECT' : undefined,
    c_appError: order.refused && errorCodeOf(order.refused),
    c_Adyen_paymentMethod: order.payments.findLast(({ isCharged, type }) => isCharged && type)?.type,
    payment_instruments: order.payments.map((payment) => {
      const action = payment.isCharged ? undefined : actionOf(payment, `${address}/payment-pages/${order.number}`);
      return {
        ...paymentDocument(payment, payment.amount),
        c_adyenPaymentData: action && JSON.stringify({ fullResponse: { action } }),
      };
    }),
  };
}

/** Sends the e-mail gift cards of a paid order. */
function sendGiftCards(world: World, order: Order) {
  for (const { sku, quantity, giftCard } of order.basket.lines) {
    const { variant } = world.catalogue.variantBySku.get(sku)!;
    for (let count = variant.cardType === 'EGC' ? quantity : 0; count > 0; count--) {
      const { number, pin } = newGiftCard(world, toCents(Number(variant.size)));
      addRecord(world.records, 'mail', { to: giftCard?.c_giftCardToEmail, purpose: 'gift-card', number, pin });
    }
  }
}

/** Saves the card of a paid order, unless the customer has already saved the same card. */
function saveCard(world: World, { customerId, payments }: Order) {
  const card = payments.find(({ isCharged, isCardToBeSaved }) => isCharged && isCardToBeSaved)?.card;
  const isSame = (saved: SavedCard) =>
    saved.customerId === customerId &&
    (['type', 'lastDigits', 'month', 'year'] as const).every((name) => saved[name] === card?.[name]);
  if (card && !world.savedCards.some(isSame)) world.savedCards.push({ ...card, id: newId(), customerId });
}

type OrderRoute = { Params: { number: string } };

const orders: SandboxService = async (app, { world, settings }) => {
  // Like many shops, cancel orders that stay unpaid. This hook runs only for the routes below.
  app.addHook('onRequest', async () => {
    // Not `Date.now()`: tests replace that function to move the app's clock. This also moves the clock of other parts of
    // the local shop, but must not cancel orders.
    const now = new Date().getTime();
    const isOverdue = ({ status, changedAt }: Order) =>
      status === 'created' && now - Date.parse(changedAt) >= UNPAID_UNTIL_MS;
    for (const order of world.orders.filter(isOverdue)) cancelOrder(world, order, settings.restoresBaskets);
  });

  function ownOrder(request: FastifyRequest): Order {
    const { number } = request.params as OrderRoute['Params'];
    requireShopper(request, world);
    const order = world.orders.find((one) => one.number === number);
    if (!order) throw shopFault(404, 'OrderNotFoundException', `No order "${number}" exists.`);
    requireShopper(request, world, order.customerId);
    return order;
  }

  app.post<{ Body: { basket_id?: unknown } | undefined }>('/orders', async (request) => {
    const { basket, reader } = ownBasket(request, world, { basketId: String(request.body?.basket_id) });
    const missing = basket.lines.find(
      ({ sku, quantity }) => quantity > world.catalogue.variantBySku.get(sku)!.variant.stock,
    );
    if (missing) {
      throw shopFault(
        400,
        'ProductItemNotAvailableException',
        `"${missing.sku}" is no longer in stock in this quantity.`,
      );
    }
    const { total, discounts, coupons } = addUp(world, basket, reader);
    const invalid = coupons.find(({ isValid }) => !isValid);
    if (invalid) throw shopFault(400, 'InvalidCouponItemException', `"${invalid.code}" is no longer valid.`);
    if (!basket.lines.length || total === undefined) {
      throw shopFault(400, 'InvalidBasketException', 'The basket is empty or has no shipping method.');
    }
    const { shares, open } = sharePayments(world, basket.payments, total);
    const asked = shares.findLast(({ payment }) => !payment.giftCard)?.amount ?? 0;
    if (open > 0 && asked !== open) {
      throw shopFault(
        400,
        'InvalidPaymentAmountException',
        `The payment must be ${toDollars(open)}, not ${toDollars(asked)}.`,
      );
    }

    // Don't deduct points that gave no discount.
    if (!discounts.some(({ id }) => id === 'POINTS')) basket.pointsToSpend = 0;
    const now = new Date().toISOString();
    const order: Order = {
      number: String(76_400_001 + world.orders.length),
      customerId: basket.customerId,
      // No payment follows if nothing has to be paid.
      status: total > 0 ? 'created' : 'new',
      listedAt: Date.now() + LISTED_AFTER_MS,
      changedAt: now,
      basket,
      hasGivenBasketBack: false,
      total,
      payments: shares.map(({ payment, amount }) => ({
        ...payment,
        amount,
        isCharged: false,
        results: { paid: newId(), refused: newId() },
      })),
      // The shop stores the time of baskets with milliseconds, but the time of orders in whole seconds.
      document: { ...basketDocument(world, basket, reader), _type: 'order', creation_date: `${now.slice(0, 19)}.000Z` },
    };
    takeGoods(world, basket, 1);
    world.baskets.splice(world.baskets.indexOf(basket), 1);
    world.orders.push(order);
    return orderDocument(order, addressOf(request));
  });

  // One page of the customer's orders, newest first. The real shop lists a new order only after some time, when the
  // customer has usually paid. To save tests from waiting, only the first response lacks a new unpaid order.
  app.get<{ Querystring: { start?: string; count?: string } }>(
    '/custom_objects/PaginatedOrders/orders',
    async (request) => {
      const { customerId } = requireShopper(request, world);
      const reader = readerOf(request, world);
      const start = Number(request.query.start ?? 0);
      const own = world.orders.filter((order) => order.customerId === customerId);
      const placed = own.filter(({ listedAt, status }) => listedAt <= Date.now() || status === 'new').reverse();
      for (const order of own) order.listedAt = 0;
      const past = world.pastOrders.filter(({ email }) => email === reader.customer?.email);
      const all = [
        ...placed.map((order) => () => orderDocument(order, reader.address)),
        ...past.map((order) => () => pastOrderDocument(world, order, reader)),
      ];
      const page = all.slice(start, start + Number(request.query.count ?? 10));
      return { c_count: all.length, ...(page.length ? { c_orders: page.map((write) => write()) } : {}) };
    },
  );

  app.get<OrderRoute>('/orders/:number', async (request) => orderDocument(ownOrder(request), addressOf(request)));

  app.patch<OrderRoute & { Body: { status?: unknown; c_brandId?: unknown } | undefined }>(
    '/orders/:number',
    async (request) => {
      const order = ownOrder(request);
      if (request.body?.status === 'failed' && !['created', 'failed'].includes(order.status)) {
        throw shopFault(400, 'StatusTransitionNotPossibleException', 'The order has already been placed.');
      }
      if (request.body?.status === 'failed') cancelOrder(world, order, settings.restoresBaskets);
      else if (!request.body?.c_brandId) throw shopFault(400, 'InvalidPropertyValueException', 'Nothing to change.');
      return orderDocument(order, addressOf(request));
    },
  );

  function settle(order: Order, payment: Order['payments'][number]) {
    if (payment.verdict === 'challenge') return;
    const wasPlaced = order.status === 'new';
    if (!charge(world, order, payment)) {
      if (wasPlaced) return;
      order.status = 'failed';
      order.refused = payment;
    } else if (!wasPlaced && isPaid(order)) {
      order.status = 'new';
      order.changedAt = new Date().toISOString();
      sendGiftCards(world, order);
      const buyer = world.customers.list.find(({ id }) => id === order.customerId);
      const points = Number(order.document.c_loyaltyV2PointsEarned ?? 0);
      if (buyer) saveCard(world, order);
      if (buyer && points) promisePoints(buyer.membership, points, settings.pointsAfterSeconds);
    }
  }

  // The order already contains the basket's payments. This request charges one of them.
  app.post<OrderRoute & { Body: Instrument | undefined }>('/orders/:number/payment_instruments', async (request) => {
    const order = ownOrder(request);
    const { payment_method_id: methodId, c_giftCardNumber: number } = request.body ?? {};
    refusePlainCard(request.body ?? {});
    const payment = order.payments.findLast(
      (one) => one.methodId === methodId && (!one.giftCard || one.giftCard.number === number),
    );
    if (!payment || order.status === 'failed') {
      throw shopFault(400, 'InvalidPaymentInstrumentException', 'The order can not be paid that way.');
    }
    settle(order, payment);
    return orderDocument(order, addressOf(request));
  });

  app.patch<{ Params: { number: string; id: string }; Body: { c_redirect_result?: unknown } | undefined }>(
    '/orders/:number/payment_instruments/:id',
    async (request) => {
      const order = ownOrder(request);
      const payment = order.payments.find(({ id }) => id === request.params.id);
      if (!payment || order.status === 'failed') {
        throw shopFault(404, 'PaymentInstrumentNotFoundException', 'The order has no such payment.');
      }
      const result = request.body?.c_redirect_result;
      const { paid, refused } = payment.results;
      if (result !== paid && result !== refused) {
        throw shopFault(400, 'InvalidPaymentInstrumentException', 'The result does not belong to this payment.');
      }
      if (result === refused) payment.verdict = 'refused';
      settle(order, payment);
      return orderDocument(order, addressOf(request));
    },
  );
};

export default orders;
