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

/** The part of an HTTP response that callers use. */
interface Answer<Body> {
  data: Body;
}

const answer = async <Body>(request: Promise<Body>): Promise<Answer<Body>> => ({ data: await request });

/** Logs a failure and resolves with the error instead of rejecting. Callers must check the result. */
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

/**
 * Payment fields that an order accepts. Never add a credit card's number or security code: `c_adyenPaymentData`
 * contains them in encrypted form.
 */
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
 * Basket and order requests of the older slices (`store/older/`). Methods without a basket id use the bag that was read
 * last. Current slices use `readBasket` and `store/checkout/placement.ts` instead. They must not call these methods:
 * `get` creates a new bag while an order is being paid, and orders created here aren't recorded on the device.
 */
export class CartService {
  static create(): Promise<Basket> {
    return baskets.createBasket();
  }

  static async getBasketId(customerId = ''): Promise<string> {
    return QAV.BASKET_ID || (await CartService.get(customerId)).basket_id;
  }

  /** Loads the customer's bag, or creates one. */
  static async get(customerId: string): Promise<Basket> {
    const [first] = await baskets.findUserBaskets(customerId);
    QAV.BASKET_ID = first?.basket_id ?? '';
    return first ?? baskets.createBasketOnce(customerId);
  }

  static getContent(lines: readonly BasketLine[] = []) {
    return ProductService.getByIds(
      lines.map(({ product_id }) => product_id),
      baskets.PRODUCT_DETAILS,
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

  /** Finds stores where the products can be picked up, near a postal code or a position. */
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

  /** Charges a payment method or gift card for the order. */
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

  /** Loads an order. If the order has failed, rejects with an error whose `data` is the order. */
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

  /** Changes the size or quantity of a bag item. Rejects with "OutOfStock" if the quantity exceeds the stock. */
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
