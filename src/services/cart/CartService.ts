import { OrderStatus } from '@/constants/payments';
import type { AddressFormRecord, Basket, BasketLine, GiftCardDetails, ShippingMethod } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import type { BadgeDefinition } from '@/domain/product';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import * as orders from '@/services/checkout/orders';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { inSnakeCase } from '@/services/http/fieldNames';
import { ProductService } from '@/services/product/ProductService';
import { getStockLevelBySku } from '@/services/product/skus';

import { linesOf } from './basketLines';
import * as baskets from './baskets';
import * as delivery from './delivery';
import { cartItemMapper, type MappedCart } from './mappers';

/** A client's answer, as far as anybody reads it. */
interface Answer<Body> {
  data: Body;
}

const answer = async <Body>(request: Promise<Body>): Promise<Answer<Body>> => ({ data: await request });

/** Resolves with the failure in place of an answer: callers have to tell them apart. */
async function orError<Body>(operation: string, text: string, request: Promise<Body>): Promise<Answer<Body> | Error> {
  try {
    return await answer(request);
  } catch (error) {
    LogService.error(`CartService.${operation}`, text, error);
    return error as Error;
  }
}

const shown = <Result>(isOverlayShown: boolean, work: () => Promise<Result>) =>
  isOverlayShown ? underActivityIndicator(work) : work();

type Fields = Record<string, unknown>;

const pick = (record: Fields, names: readonly string[]): Fields =>
  Object.fromEntries(names.filter((name) => Object.hasOwn(record, name)).map((name) => [name, record[name]]));

/** What an order takes of a payment. Numbers and security codes of cards go in the encrypted data only. */
const PAYMENT_FIELDS = [
  'amount',
  'paymentMethodId',
  'customerPaymentInstrumentId',
  'paymentCard',
  'c_adyenPaymentData',
  'c_giftCardNumber',
  'c_sxPin',
  'c_chaseCustomerReferenceNumber',
  'c_chaseMID',
  'c_klarnaPaymentsClientToken',
  'c_klarnaPaymentsAuthToken',
  'c_klarnaPaymentCategoryID',
  'c_klarnaPaymentCategoryName',
  'c_apEncryptedBundle',
  'c_paypalToken',
  'c_paypalPayerID',
];
const CARD_FIELDS = ['cardType', 'creditCardToken', 'expirationMonth', 'expirationYear', 'holder', 'issueNumber'];

const GIFT_CARD_NAMES = ['Gift Card', 'E-Gift Card'];

/**
 * Basket and order as the older generation asks for them. Operations without a basket id take that of the bag read
 * last. The store reads the bag by `readBasket` and places orders in `store/checkout/placement.ts` instead: `get`
 * would give a new bag to a customer whose order is being paid, and nobody remembers an order made here.
 */
export class CartService {
  static create(): Promise<Basket> {
    return baskets.createBasket();
  }

  static async getBasketId(customerId = ''): Promise<string> {
    return QAV.BASKET_ID || (await CartService.get(customerId)).basket_id;
  }

  /** The customer's bag. Who has none gets one. */
  static async get(customerId: string): Promise<Basket> {
    const [first] = await baskets.findUserBaskets(customerId);
    QAV.BASKET_ID = first?.basket_id ?? '';
    return first ?? baskets.createBasketOnce(customerId);
  }

  static getContent(lines: readonly BasketLine[] = []) {
    return ProductService.getByIds(
      lines.map(({ product_id }) => product_id),
      baskets.EVERYTHING,
    );
  }

  static async getItemsFromBasket(basket: Basket): Promise<MappedCart> {
    return cartItemMapper({ products: await CartService.getContent(linesOf(basket)), basket });
  }

  static async getItems(customerId: string): Promise<MappedCart> {
    return CartService.getItemsFromBasket(await CartService.get(customerId));
  }

  static async removeItem(itemId: string) {
    return answer(baskets.removeProductFromBasket(await CartService.getBasketId(), itemId));
  }

  static setShippingAddress(
    address: Partial<AddressFormRecord>,
    basketId: string,
    shipmentId: string,
    shouldValidateForSameDayShipping = true,
  ) {
    return answer(delivery.sendShippingAddress(address, basketId, shipmentId, shouldValidateForSameDayShipping));
  }

  /** Stores around a postal code or a position where the products can be picked up. */
  static getStoresAvailabilityBOPIS(...search: Parameters<typeof delivery.getPickupStores>) {
    return answer(delivery.getPickupStores(...search));
  }

  static async getShippingMethods(
    basketId: string,
    shipmentId: string,
  ): Promise<Answer<{ applicable_shipping_methods: ShippingMethod[] }>> {
    return { data: { applicable_shipping_methods: await delivery.getShippingMethods(basketId, shipmentId) } };
  }

  static setShippingMethod(methodId: string, basketId: string, shipmentId: string, storeId: string) {
    return answer(baskets.setShippingMethod(methodId, basketId, shipmentId, storeId));
  }

  static async setBillingAddress(address: Partial<AddressFormRecord>) {
    const basketId = await CartService.getBasketId();
    const text = 'Failed setting user billing address on cart';
    return orError('setBillingAddress', text, delivery.setBillingAddress(address, basketId));
  }

  static async setCustomerInfo(firstName: string, lastName: string, email: string) {
    const basketId = await CartService.getBasketId();
    const text = 'Error saving user details on the server';
    return orError('setCustomerInfo', text, baskets.setCustomer(basketId, { firstName, lastName, email }));
  }

  static async addPaymentInstrument(instrument: Fields, isOverlayShown = true) {
    const basketId = await CartService.getBasketId();
    const text = 'Error adding user payment instrument on the server';
    const request = () => orders.addPaymentInstrument(basketId, inSnakeCase(instrument) as object);
    return orError('addPaymentInstrument', text, shown(isOverlayShown, request));
  }

  static async removePaymentInstrument(instrumentId: string, isOverlayShown = true) {
    const basketId = await CartService.getBasketId();
    return answer(shown(isOverlayShown, () => orders.removePaymentInstrument(basketId, instrumentId)));
  }

  /** Charges one of the order's payments. */
  static setOrderPaymentInstrument(orderNumber: string, instrument: Fields & { paymentCard?: Fields }) {
    const { paymentCard } = instrument;
    const known = pick(
      paymentCard ? { ...instrument, paymentCard: pick(paymentCard, CARD_FIELDS) } : instrument,
      PAYMENT_FIELDS,
    );
    const text = 'Error setting order payment instrument on the server';
    const request = orders.setOrderPaymentInstrument(orderNumber, inSnakeCase(known) as object);
    return orError('setOrderPaymentInstrument', text, request);
  }

  static async createOrder() {
    const basketId = await CartService.getBasketId();
    return orError('createOrder', 'Error creating order on the server', orders.createOrder(basketId));
  }

  static addBrandId(orderNumber: string) {
    return orError('addBrandId', 'Error adding brandId to order on the server', orders.addBrandId(orderNumber));
  }

  /** Rejects for an order that has failed; the rejection tells of it in its `data`. */
  static async getCompleteOrderConfirmation(orderNumber: string, isOverlayShown = true): Promise<Answer<ShopOrder>> {
    const order = await answer(shown(isOverlayShown, () => orders.getOrder(orderNumber)));
    if (order.data.status !== OrderStatus.FAILED) return order;
    throw Object.assign(new Error(`Order ${orderNumber} has failed.`), order);
  }

  static async addGiftCard(card: GiftCardDetails) {
    return answer(baskets.addGiftCardToBasket(await CartService.getBasketId(), card));
  }

  static async addItem(productId: string, more: object = {}, quantity = 1) {
    const basketId = await CartService.getBasketId();
    return answer(baskets.addItemToBasket(basketId, { product_id: productId, quantity, ...more }));
  }

  /** Puts another size or quantity into a line. Rejects with "OutOfStock" when the shop has fewer. */
  static async updateItem(
    itemId: string,
    productId: string,
    quantity: number,
    _length: string | undefined,
    badges: readonly BadgeDefinition[],
    customerId: string,
    basketId?: string,
  ) {
    const { name = '', skus } = await ProductService.fetchProductById(productId, badges);
    const stock = getStockLevelBySku(productId, Object.values(skus).flat());
    if (stock < quantity && !GIFT_CARD_NAMES.includes(name)) throw new Error('OutOfStock');
    return answer(
      baskets.updateCartItem(basketId || (await CartService.getBasketId(customerId)), itemId, {
        product_id: productId,
        quantity,
      }),
    );
  }

  static cancelOrder(orderNumber: string) {
    return orError('cancelOrder', 'Error canceling the order on the server', orders.cancelOrder(orderNumber));
  }
}
