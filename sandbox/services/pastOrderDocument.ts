import type { World } from '../world';
import { brandName } from '../world/basics';
import type { Address } from '../world/baskets';
import type { PastLine, PastOrder } from '../world/pastOrders';
import { SHIPPING_METHODS } from '../world/shipping';
import { taxRate } from '../world/taxes';
import { toCents, toDollars } from './basketSums';
import type { Reader } from './productDocument';

/** Status codes in `c_OMNIStatus` and `c_OMNIStatuses`. Orders get their first code when they are processed. */
const CODES: Partial<Record<PastOrder['state'], string>> = {
  inProgress: '1100',
  ready: '3600',
  handedOver: '7000',
  returned: '8500',
  cancelled: '9000',
};

/** Values of `status`, if the order isn't completed. */
const STATUSES: Partial<Record<PastOrder['state'], string>> = {
  failed: 'failed',
  cancelled: 'cancelled',
  cancelledEarly: 'cancelled',
};

const DAY = 86_400_000;
const FREE_FROM = 10_000;
/** Highest shipping discount for orders of at least `FREE_FROM`. Both amounts are in cents. */
const SHIPPING_DISCOUNT = 995;

/** Builds the response for one of the sample past orders. */
export function pastOrderDocument(world: World, order: PastOrder, reader: Reader) {
  const { isStoreOrder, state, storeId, methodId = 'CAN Standard Ecom', paidBy = ['CREDIT_CARD'] } = order;
  const [card_type, digits] = order.card ?? ['VISA', '1111'];
  const code = CODES[state];
  const store = world.stores.find(({ id }) => id === storeId);
  const method = SHIPPING_METHODS.find(({ id }) => id === methodId);
  const { address1, address2, city, state_code, postal_code } = homeOf(reader);

  const lines = order.lines.map((line) => lineDocument(world, line, reader, code));
  const sumOf = (some: typeof lines) => some.reduce((sum, line) => sum + toCents(line.price_after_item_discount), 0);
  const subTotal = sumOf(lines);
  const couponOf = (cents: number) => (order.promoCode ? Math.round(cents / 10) : 0);
  const discountOf = (cents: number) => couponOf(cents) + toCents(order.dollarsOff ?? 0);
  const taxOf = (cents: number) => Math.round((cents * (taxRate(reader.country, state_code) ?? 0)) / 100);
  const shipping = isStoreOrder ? 0 : toCents(method?.price ?? 0);
  const shippingDiscount = subTotal >= FREE_FROM ? Math.min(shipping, SHIPPING_DISCOUNT) : 0;
  const goods = subTotal - discountOf(subTotal);
  const tax = taxOf(goods);
  const total = goods + tax + shipping - shippingDiscount;

  const isPartlyReturned = state !== 'returned' && order.lines.some(({ isReturned }) => isReturned);
  const kept = sumOf(lines.filter((_, index) => !order.lines[index]!.isReturned));
  const keptTax = taxOf(kept - discountOf(kept));

  return {
    _type: 'order',
    order_no: order.number,
    status: STATUSES[state] ?? 'completed',
    payment_status: code ? 'paid' : 'not_paid',
    creation_date: new Date(Date.now() - order.daysAgo * DAY).toISOString(),
    c_isStoreOrder: Boolean(isStoreOrder),
    c_ATGLegacyOrder: order.isLegacy,
    ...(isStoreOrder
      ? { c_storeDetail: { banner: brandName(store!.brands[0]!), name: store!.mall } }
      : { c_OMNIStatus: code }),
    product_items: lines,
    ...(order.promoCode
      ? {
          coupon_items: [{ coupon_item_id: 'code', code: order.promoCode }],
          order_price_adjustments: [
            { coupon_code: order.promoCode, price: -toDollars(couponOf(isPartlyReturned ? kept : subTotal)) },
            ...(order.dollarsOff ? [{ price: -order.dollarsOff }] : []),
          ],
        }
      : {}),
    shipments: isStoreOrder
      ? []
      : [
          {
            shipment_id: 'me',
            shipping_method: { id: methodId, name: method?.name.en },
            shipping_address: {
              first_name: reader.customer?.firstName,
              last_name: reader.customer?.lastName,
              ...(store
                ? { address1: store.address1, city: store.city, state_code: store.state, postal_code: store.postalCode }
                : { address1, address2, city, state_code, postal_code }),
            },
            c_fromStoreId: store?.id,
            c_fromStoreName: store?.mall,
          },
        ],
    payment_instruments: paidBy.map((payment_method_id, index) => ({
      payment_instrument_id: `${order.number}-${index}`,
      payment_method_id,
      amount: toDollars(index ? 0 : total),
      ...(payment_method_id === 'CREDIT_CARD'
        ? { payment_card: { card_type, masked_number: `************${digits}`, number_last_digits: digits } }
        : {}),
    })),
    c_trackingLinks: [...new Set(order.lines.flatMap(({ parcel }) => parcel ?? []))].map(
      (parcel) => `${reader.address}/parcels/${parcel}`,
    ),
    product_sub_total: toDollars(subTotal),
    shipping_total: toDollars(shipping),
    shipping_discount: toDollars(shippingDiscount),
    tax_total: toDollars(tax),
    order_total: toDollars(total),
    ...(isPartlyReturned
      ? {
          c_OMNIOrderSubTotal: toDollars(kept),
          c_OMNIOrderTaxTotal: toDollars(keptTax),
          c_OMNIOrderTotal: toDollars(kept - discountOf(kept) + keptTax + shipping - shippingDiscount),
        }
      : {}),
  };
}

function lineDocument(world: World, line: PastLine, reader: Reader, code?: string) {
  const { product, variant } = world.catalogue.variantBySku.get(line.sku)!;
  const unit = variant.prices[reader.country] || product.prices[reader.country];
  const price = toCents(unit) * line.quantity;
  const discount = Math.round((price * (line.percentOff ?? 0)) / 100);
  const paid = toDollars(price - discount);
  const status = { statusID: Number(line.isReturned ? CODES.returned : code), trackingNumber: line.parcel };
  return {
    item_id: `line-${line.sku}`,
    product_id: line.sku,
    product_name: product.style.name[reader.language],
    quantity: line.quantity,
    price: toDollars(price),
    price_after_item_discount: paid,
    ...(discount
      ? {
          price_adjustments: [
            { price: -toDollars(discount), applied_discount: { _type: 'discount', type: 'percentage' } },
          ],
        }
      : {}),
    c_OMNIStatuses: line.parcel || line.isReturned || code === CODES.cancelled ? JSON.stringify([status]) : '[]',
    c_OMNIRefundDetail: line.isReturned ? JSON.stringify({ [`R${line.sku}`]: paid }) : undefined,
  };
}

/** Returns the customer's sample address for past orders, or a default address in the shop's country. */
function homeOf({ customer, country }: Reader): Address & { state_code: string } {
  const saved = customer?.formerHome;
  if (saved) return { ...saved, state_code: saved.state_code ?? 'QC' };
  return country === 'US'
    ? { address1: '1912 Pike Place', city: 'Seattle', state_code: 'WA', postal_code: '98101' }
    : { address1: '88 Ossington Avenue', city: 'Toronto', state_code: 'ON', postal_code: 'M6J 2Z4' };
}
