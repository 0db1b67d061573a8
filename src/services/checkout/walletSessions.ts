import { getBuildSetting } from '@/config/buildSettings';
import { getCountry, getCurrency } from '@/config/country';
import { URLS } from '@/constants/urls';
import type { Basket, ShopAddress } from '@/domain/basket';
import { getLocaleForSalesforce } from '@/localisation/locale';
import { getGiftCardsOnBasket, getOrderTotal, linesOf } from '@/services/cart/basketLines';
import { ApiGo } from '@/services/http/ApiGo';

// Payment sessions of Klarna and PayPal through the integration gateway, without the payment component.
// No screen opens one.

const toCents = (amount: number) => Math.round(amount * 100);
const toDollars = (amount: number) => Math.round(amount * 100) / 100;
const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);

const klarnaAddress = (address: ShopAddress, email: string) => ({
  email,
  given_name: address.first_name ?? '',
  family_name: address.last_name ?? '',
  phone: address.phone ?? '',
  street_address: address.address1,
  street_address2: address.address2,
  city: address.city,
  region: address.state_code,
  postal_code: address.postal_code,
  country: address.country_code ?? '',
});

interface KlarnaCustomer {
  email: string;
  billing: ShopAddress;
  /** That of the store for an order to be picked up. */
  shipping: ShopAddress;
}

/** Discounts are lines of their own, below 0. */
export function klarnaOrder(basket: Basket, { email, billing, shipping }: KlarnaCustomer) {
  const line = (type: string, name: string, amount: number, quantity = 1) => ({
    type,
    name,
    quantity,
    unit_price: toCents(amount / quantity),
    total_amount: toCents(amount),
    total_discount_amount: 0,
  });
  const lines = linesOf(basket).filter(({ quantity }) => quantity > 0);
  const tax = basket.tax_total ?? 0;
  return {
    brand: getBuildSetting('PROJECT'),
    locale: getLocaleForSalesforce(),
    purchase_country: getCountry(),
    purchase_currency: getCurrency(),
    order_amount: toCents(basket.order_total ?? 0),
    order_tax_amount: toCents(tax),
    billing_address: klarnaAddress(billing, email),
    shipping_address: klarnaAddress(shipping, email),
    order_lines: [
      ...lines.map((item) => ({
        ...line('physical', item.product_name, item.price, item.quantity),
        reference: 'app',
      })),
      ...[...lines.flatMap((item) => item.price_adjustments ?? []), ...(basket.order_price_adjustments ?? [])].map(
        ({ item_text, price }) => line('discount', item_text ?? 'discount', price),
      ),
      line('shipping_fee', 'Shipping & Handling', basket.shipping_total ?? 0),
      line('sales_tax', 'Tax', tax),
    ],
  };
}

interface KlarnaSession {
  session_id: string;
  client_token: string;
  payment_method_categories: { identifier: string; name: string }[];
}

export const createKlarnaSession = async (basket: Basket, customer: KlarnaCustomer): Promise<KlarnaSession> =>
  (await ApiGo.post<KlarnaSession>('/gcf/klarnaSessionCreate', klarnaOrder(basket, customer))).data;

/** Gift cards and discounts of the order are spread over its pieces. */
export function payPalOrder(basket: Basket) {
  const currency = getCurrency();
  const lines = linesOf(basket);
  const reduction =
    sum(getGiftCardsOnBasket(basket).map(({ amount }) => amount)) -
    sum((basket.order_price_adjustments ?? []).map(({ price }) => price));
  const perPiece = reduction / sum(lines.map(({ quantity }) => quantity));
  return {
    intent: 'Authorization',
    payer: { payment_method: 'paypal' },
    transactions: [
      {
        payment_options: { allowed_payment_method: 'IMMEDIATE_PAY' },
        amount: {
          currency,
          total: getOrderTotal(basket).toFixed(2),
          details: {
            subtotal: ((basket.product_sub_total ?? 0) - reduction).toFixed(2),
            tax: basket.tax_total ?? 0,
            shipping: basket.shipping_total ?? 0,
            shipping_discount: 0,
          },
        },
        item_list: {
          items: lines.map(({ product_id, product_name, quantity, price, price_after_item_discount = price }) => ({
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
    redirect_urls: {
      return_url: `${URLS.WEB_ROOT}/PayPalReturned`,
      cancel_url: `${URLS.WEB_ROOT}/PayPalCancelled`,
    },
  };
}

/** Resolves with the page on which the customer confirms the payment. */
export async function createPayPalSession(basket: Basket): Promise<{ token: string; approvalUrl: string }> {
  if (getOrderTotal(basket) <= 0) throw new Error('PayPal: Order amount must be greater than 0');
  const { data } = await ApiGo.post<{ TOKEN?: string }>('/gcf/paypal_setExpressCheckout', payPalOrder(basket), {
    params: { countryCode: getCountry() },
  });
  if (!data.TOKEN) throw new Error('PayPal: request error');
  const query = `cmd=_express-checkout&token=${encodeURIComponent(data.TOKEN)}`;
  return { token: data.TOKEN, approvalUrl: `${getBuildSetting('PAYPAL_APPROVAL_URL')}?${query}` };
}
