import { getBuildSetting } from '@/config/buildSettings';
import { getCountry, getCurrency } from '@/config/country';
import { URLS } from '@/constants/urls';
import type { AddressFormRecord, Basket } from '@/domain/basket';
import { getLocaleForSalesforce } from '@/localisation/locale';
import { linesOf } from '@/services/cart/basketLines';
import { orderSummaryMapper } from '@/services/cart/mappers';
import { ApiGo } from '@/services/http/ApiGo';
import { inSnakeCase } from '@/services/http/fieldNames';

// Payment sessions of Klarna and PayPal through the integration gateway, without the payment component.
// No screen uses this file.

const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);

// Klarna: amounts in cents.

export const MultipayOrderLineType = {
  Physical: 'physical',
  Tax: 'sales_tax',
  Shipping: 'shipping_fee',
  Discount: 'discount',
} as const;

interface MultipayOrderLineItem {
  type: (typeof MultipayOrderLineType)[keyof typeof MultipayOrderLineType];
  name: string;
  quantity: number;
  unitPrice: number;
  totalAmount: number;
  totalDiscountAmount: number;
  reference?: string;
}

export interface MultipayOrder {
  brand: string | undefined;
  locale: string;
  purchaseCountry: string;
  purchaseCurrency: string;
  orderAmount: number;
  orderTaxAmount: number;
  billingAddress: MultipayAddress;
  shippingAddress: MultipayAddress;
  orderLines: MultipayOrderLineItem[];
}

type MultipayAddress = ReturnType<typeof buildMultipayAddress>;

export const buildMultipayAddress = ({ address, email }: { address: Partial<AddressFormRecord>; email: string }) => ({
  email,
  given_name: address.firstName ?? '',
  family_name: address.lastName ?? '',
  phone: address.phone ?? '',
  street_address: address.addressOne,
  street_address2: address.addressTwo,
  city: address.city,
  region: address.state,
  postal_code: address.zipcode,
  country: address.country ?? '',
});

const toCents = (amount: number) => Math.round(amount * 100);

const multipayLine = (
  type: keyof typeof MultipayOrderLineType,
  name: string,
  amount: number,
  quantity = 1,
): MultipayOrderLineItem => ({
  type: MultipayOrderLineType[type],
  name,
  quantity,
  unitPrice: toCents(amount / quantity),
  totalAmount: toCents(amount),
  totalDiscountAmount: 0,
});

interface Addresses {
  billingAddress: MultipayAddress;
  /** The store's address for pickup orders. */
  shippingAddress: MultipayAddress;
}

/**
 * Creates the order data for Klarna. Discounts are separate lines with negative amounts, so that all lines add up to
 * the order total.
 */
export function multipayOrder(basket: Basket, { billingAddress, shippingAddress }: Addresses): MultipayOrder {
  const summary = orderSummaryMapper({ basket });
  const lines = linesOf(basket);
  const discounts = [summary.orderDiscounts, summary.shippingAmountAfterDiscount].filter((amount) => amount !== 0);
  return {
    brand: getBuildSetting('PROJECT'),
    locale: getLocaleForSalesforce(),
    purchaseCountry: getCountry(),
    purchaseCurrency: getCurrency(),
    orderAmount: toCents(summary.orderTotal),
    orderTaxAmount: toCents(summary.orderTaxes),
    billingAddress,
    shippingAddress,
    orderLines: [
      ...lines
        .filter(({ quantity }) => quantity > 0)
        .map(({ product_name = '', price, quantity }) => ({
          ...multipayLine('Physical', product_name, price, quantity),
          reference: 'app',
        })),
      ...lines
        .flatMap(({ price_adjustments = [] }) => price_adjustments)
        .map(({ item_text = 'discount', price }) => multipayLine('Discount', item_text, price)),
      ...discounts.map((amount) => multipayLine('Discount', 'discount', amount)),
      multipayLine('Shipping', 'Shipping & Handling', summary.shippingAmountBeforeDiscount),
      multipayLine('Tax', 'Tax', summary.orderTaxes),
    ],
  };
}

interface KlarnaResponse {
  session_id: string;
  client_token: string;
  payment_method_categories: { identifier: string; name: string }[];
}

/** Resolves with the session and the request that was sent. */
export async function createKlarnaSession(order: MultipayOrder) {
  const request = inSnakeCase(order) as object;
  const { data } = await ApiGo.post<KlarnaResponse>('/gcf/klarnaSessionCreate', request);
  return {
    request,
    session: {
      sessionId: data.session_id,
      clientToken: data.client_token,
      paymentMethodCategories: data.payment_method_categories,
    },
  };
}

// PayPal: amounts in dollars.

const PayPalReturnUrl = `${URLS.WEB_ROOT}/PayPalReturned`;
const PayPalCancelUrl = `${URLS.WEB_ROOT}/PayPalCancelled`;

interface PayPalOrderLineItem {
  name: string;
  description: string;
  quantity: number;
  /** Price per unit. */
  price: number;
  sku: string;
  currency: string;
}

interface PayPalTransaction {
  paymentOptions: { allowedPaymentMethod: 'IMMEDIATE_PAY' };
  amount: {
    currency: string;
    total: string;
    details: { subtotal: string; tax: number; shipping: number; shippingDiscount: number };
  };
  itemList: { items: PayPalOrderLineItem[] };
}

export interface PayPalOrder {
  intent: 'Authorization';
  payer: { paymentMethod: 'paypal' };
  transactions: [PayPalTransaction];
  redirectUrls: { returnUrl: string; cancelUrl: string };
}

const toDollars = (amount: number) => Math.round(amount * 100) / 100;

/**
 * Creates the order data for PayPal. Reduces each unit price by an equal share of the gift cards and order discounts.
 */
export function payPalOrder(basket: Basket): PayPalOrder {
  const currency = getCurrency();
  const summary = orderSummaryMapper({ basket });
  const lines = linesOf(basket);
  // `orderDiscounts` is negative.
  const reduction = summary.giftCardsAmount - summary.orderDiscounts;
  const perPiece = reduction / sum(lines.map(({ quantity }) => quantity));
  return {
    intent: 'Authorization',
    payer: { paymentMethod: 'paypal' },
    transactions: [
      {
        paymentOptions: { allowedPaymentMethod: 'IMMEDIATE_PAY' },
        amount: {
          currency,
          total: summary.orderRemainingBalance.toFixed(2),
          details: {
            subtotal: (summary.subtotal - reduction).toFixed(2),
            tax: summary.orderTaxes,
            shipping: summary.shippingAmountBeforeDiscount,
            shippingDiscount: summary.shippingAmountAfterDiscount,
          },
        },
        itemList: {
          items: lines.map(({ product_id, product_name = '', quantity, price, price_after_item_discount = price }) => ({
            name: product_name,
            description: '',
            quantity,
            price: toDollars(price_after_item_discount / quantity - perPiece),
            sku: product_id,
            currency,
          })),
        },
      },
    ],
    redirectUrls: { returnUrl: PayPalReturnUrl, cancelUrl: PayPalCancelUrl },
  };
}

const noResponse = (cause?: unknown) => new Error('PayPal: request error', { cause });

/** Resolves with the payment token, the URL of PayPal's approval page, and the request that was sent. */
export async function createPayPalToken(order: PayPalOrder) {
  if (Number(order.transactions[0].amount.total) <= 0) {
    throw new Error('PayPal: Order amount must be greater than 0');
  }
  const request = inSnakeCase(order) as object;
  const params = { countryCode: getCountry() };
  const { data } = await ApiGo.post<{ TOKEN?: string }>('/gcf/paypal_setExpressCheckout', request, { params }).catch(
    (error: unknown) => {
      throw noResponse(error);
    },
  );
  if (!data.TOKEN) throw noResponse();
  const query = `cmd=_express-checkout&token=${encodeURIComponent(data.TOKEN)}`;
  return { request, token: data.TOKEN, approvalUrl: `${getBuildSetting('PAYPAL_APPROVAL_URL')}?${query}` };
}
