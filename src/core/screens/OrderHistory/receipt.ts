import { OtherOrderHistoryPaymentTypes, PaymentMethodTypes, PaymentTypes } from '@/constants/payments';
import type { PastOrder, WalletId } from '@/domain/order';
import { mergedTranslator } from '@/localisation';
import { isEnglish } from '@/localisation/locale';
import { parseText } from '@/services/http/responseFields';
import { checkTransactionType, isPickup } from '@/utilities/orders';
import { toSentenceCase } from '@/utilities/texts';

// The texts, amounts and parcels on the receipt of an order.

type Line = NonNullable<PastOrder['product_items']>[number];
type Payment = NonNullable<PastOrder['payment_instruments']>[number];

const t: typeof mergedTranslator.t = (...text) => mergedTranslator.t(...text);

/** Formats the order date in the device's time zone. Returns "" if the date is missing or invalid. */
export function getDate({ creation_date = '' }: Pick<PastOrder, 'creation_date'>): string {
  const date = new Date(creation_date);
  if (Number.isNaN(date.getTime())) return '';
  const day = String(date.getDate()).padStart(2, '0');
  const month = String(date.getMonth() + 1).padStart(2, '0');
  return [...(isEnglish() ? [month, day] : [day, month]), date.getFullYear()].join('/');
}

const words = (...parts: (string | null | undefined)[]) => parts.filter((part) => part?.trim()).join(' ');

/** Returns the destination that the list of orders shows: the pick-up store, or the recipient's name and address. */
export function getDestination(order: PastOrder): string {
  const shipment = order.shipments?.[0];
  const { first_name, address1, city, state_code } = shipment?.shipping_address ?? {};
  const address = words(address1, city, state_code);
  if (isPickup(order)) return shipment?.c_fromStoreName ?? address;
  return [first_name, address].filter(Boolean).join(', ');
}

function getDeliveryLine(order: PastOrder, storePhone: string): string | undefined {
  const shipment = order.shipments?.[0];
  const address = shipment?.shipping_address;
  if (!address) return undefined;
  const { address1, address2, city, state_code, postal_code } = address;
  return isPickup(order)
    ? words(
        t('profile.orderHistory.pickupInStore'),
        shipment.c_fromStoreName,
        address1,
        city,
        state_code,
        postal_code,
        storePhone,
      )
    : words(t('profile.orderHistory.receipt.shippedTo'), address1, address2, city, state_code);
}

interface HeaderTexts {
  title: string;
  subtitle?: string;
  topLine: string;
  botLine?: string;
}

export function getReceiptHeaderText(order: PastOrder, storePhone = ''): HeaderTexts {
  const date = getDate(order);
  const purchase = {
    title: t('profile.orderHistory.receipt.purchaseTitle'),
    subtitle: t('profile.orderHistory.receipt.purchaseSubtitle'),
  };
  switch (checkTransactionType(order)) {
    case 'CANCELLED':
      return {
        title: t('profile.orderHistory.receipt.cancelledTitle'),
        topLine: t('profile.orderHistory.receipt.cancelledOn', { date }),
      };
    case 'RETURNED':
      return {
        title: t('profile.orderHistory.receipt.returnTitle'),
        subtitle: t('profile.orderHistory.receipt.returnSubtitle'),
        topLine: t('profile.orderHistory.receipt.returnedOnDate', { date }),
      };
    case 'PURCHASED':
      return { ...purchase, topLine: t('profile.orderHistory.receipt.purchasedOnInStoreDate', { date }) };
    default:
      return {
        ...purchase,
        topLine: t('profile.orderHistory.receipt.purchasedOn', { date }),
        botLine: getDeliveryLine(order, storePhone),
      };
  }
}

type WalletText = 'paypal' | 'klarna' | 'applepay' | 'giftCard';

/** Text keys by payment id. Some payment methods have several ids. Unknown ids are shown as cash. */
const WALLETS: Record<string, WalletText> & Record<WalletId, WalletText> = {
  [PaymentTypes.GiftCard]: 'giftCard',
  [PaymentTypes.PayPal]: 'paypal',
  [PaymentMethodTypes.PayPal]: 'paypal',
  [PaymentTypes.Multipay]: 'klarna',
  [PaymentMethodTypes.Multipay]: 'klarna',
  [OtherOrderHistoryPaymentTypes.Multipay]: 'klarna',
  [PaymentTypes.ApplePay]: 'applepay',
  [PaymentMethodTypes.ApplePay]: 'applepay',
  [OtherOrderHistoryPaymentTypes.ApplePay]: 'applepay',
};

function namePayment({ payment_method_id: method, payment_card: card = {} }: Payment, component?: string): string {
  if (method === PaymentTypes.CreditCard) {
    const { card_type: type = '', number_last_digits: digits, masked_number: masked = '' } = card;
    const brand = toSentenceCase(type);
    const ending = digits || masked.slice(-4);
    return words(brand, ending && t('profile.orderHistory.receipt.ending'), ending);
  }
  // Payments by PayPal, Klarna and Apple Pay can have the same id (`OtherPaymentMethodID`). In this case, only
  // `component` identifies the payment method.
  const wallet = WALLETS[method] ?? WALLETS[component ?? ''];
  return t(`profile.orderHistory.receipt.${wallet ?? 'cash'}`);
}

/** Describes how an online order was paid. Returns "" for store orders. */
export function getPaymentTextOnline(order: PastOrder): string {
  const { c_isStoreOrder, payment_instruments: payments = [], c_Adyen_paymentMethod: component } = order;
  if (c_isStoreOrder || !payments.length) return '';
  const state = checkTransactionType(order);
  const prefix = state === 'RETURNED' ? 'returnedBy' : state === 'CANCELLED' ? 'cancelledBy' : 'paymentBy';
  const names = new Set(payments.map((payment) => namePayment(payment, component)).filter(Boolean));
  if (!names.size) return '';
  return `${t(`profile.orderHistory.receipt.${prefix}`)} ${[...names].join(' & ')}`;
}

function readJson(text: string | undefined, parse: (text: string) => unknown): unknown {
  try {
    return text ? parse(text) : undefined;
  } catch {
    return undefined;
  }
}

interface LineStatus {
  statusID?: string | number;
  trackingNumber?: string;
}

/** Returns the latest status of a line, if there is one. */
function getLineStatus({ c_OMNIStatuses }: Line): LineStatus | undefined {
  const statuses = readJson(c_OMNIStatuses, parseText);
  return Array.isArray(statuses) ? ((statuses[0] as LineStatus | null) ?? undefined) : undefined;
}

/** Returns -1 for returned and cancelled lines, whose quantities and prices are shown as negative. */
export function getLineSign(line: Line): 1 | -1 {
  return ['8500', '9000'].includes(String(getLineStatus(line)?.statusID)) ? -1 : 1;
}

/** For a returned line, returns the receipt number of the original purchase. */
export function getOriginalReceipt({ c_OMNIRefundDetail }: Line): string | undefined {
  // The first key is the receipt number.
  const detail = readJson(c_OMNIRefundDetail, JSON.parse);
  return typeof detail === 'object' && detail !== null ? Object.keys(detail)[0] : undefined;
}

interface Parcel {
  number: string;
  address: string;
}

/** Returns the parcels that can be tracked, each with the URL of the carrier's page. */
export function getParcels(order: PastOrder): Parcel[] {
  const { c_OMNIStatus, c_trackingLinks = [], product_items = [], shipments } = order;
  const isByCourier = /same day/i.test(shipments?.[0]?.shipping_method?.id ?? '');
  if (!c_OMNIStatus || isByCourier) return [];
  const addresses = [c_trackingLinks].flat();
  const numbers = [...new Set(product_items.map((line) => getLineStatus(line)?.trackingNumber ?? ''))].filter(Boolean);
  return numbers.flatMap((number) => {
    const own = addresses.find((address) => address.endsWith(number));
    const address = own ?? (numbers.length === 1 ? addresses[0] : undefined);
    return address ? [{ number, address }] : [];
  });
}

interface Totals {
  subtotal?: number;
  taxes?: number;
  total?: number;
}

/**
 * Returns the totals of an order, reduced if the customer has sent back some of the items. If the whole order was sent
 * back, the totals are negative.
 */
export function getTotals(order: PastOrder): Totals {
  const { product_sub_total: subtotal, tax_total: taxes, order_total: total } = order;
  if (order.c_OMNIOrderTotal && order.c_OMNIOrderTotal > 0) {
    return {
      subtotal: order.c_OMNIOrderSubTotal ?? subtotal,
      taxes: order.c_OMNIOrderTaxTotal ?? taxes,
      total: order.c_OMNIOrderTotal,
    };
  }
  const isReturned = checkTransactionType(order) === 'RETURNED';
  const signed = (amount?: number) => (amount && isReturned ? -amount : amount);
  return { subtotal: signed(subtotal), taxes: signed(taxes), total: signed(total) };
}

/** Returns the total discount on the whole order, from promotions, coupons and points. */
export function getOrderDiscount({ order_price_adjustments: adjustments = [] }: PastOrder): number {
  const sum = adjustments.reduce((total, { price }) => total + Math.abs(price), 0);
  // Round to cents: a sum such as 3.0999999999999996 would otherwise be shown as $3.09.
  return Math.round(sum * 100) / 100;
}

interface CouponRow {
  label: string;
  price?: number;
}

/** Returns the rows below the products: the discounts of the last product, or else the coupons of the order. */
export function getCouponRows(order: PastOrder): CouponRow[] {
  const coupon = t('cart.coupon.coupon');
  const last = order.product_items?.at(-1);
  const reductions = last?.price_adjustments ?? [];
  if (last && reductions.some(({ price }) => price)) {
    return reductions.map(({ applied_discount, price }) => {
      const type = applied_discount?._type ?? coupon;
      const defaultValue = `${type.charAt(0).toUpperCase()}${type.slice(1)}`;
      const name = mergedTranslator.lookup(`profile.orderHistory.receipt.discounts.${type}`, { defaultValue });
      return { label: `${name} (x${last.quantity})`, price };
    });
  }
  if (!order.coupon_items?.length) return [];
  // Skip the discounts of promotions without a code.
  const ofCoupons = (order.order_price_adjustments ?? []).filter(({ coupon_code }) => coupon_code);
  return ofCoupons.map(({ coupon_code, price }) => ({
    label: `${coupon}: ${coupon_code} (x1)`,
    price: price || undefined,
  }));
}
