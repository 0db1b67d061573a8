import type { ColourProduct, Variant, World } from '../world';
import type { Basket, BasketLine } from '../world/baskets';
import { variantPrices } from '../world/prices';
import { BIRTHDAY_GIFT, birthdayDollars, DOLLARS_FOR_POINTS, type PromoCode } from '../world/promotions';
import { FREE_SHIPPING_FROM, SAME_DAY_TOWNS, SHIPPING_METHODS, type ShippingMethod } from '../world/shipping';
import { taxRate } from '../world/taxes';
import type { Reader } from './productDocument';

type Buyer = Pick<Reader, 'country' | 'language' | 'isMember' | 'customer'>;

export const toCents = (dollars: number) => Math.round(dollars * 100);
export const toDollars = (cents: number) => cents / 100;

/** Amounts are in cents, except the prices in `unit`, which are in dollars. */
type LineSums = {
  line: BasketLine;
  variant: Variant;
  product: ColourProduct;
  unit: ReturnType<typeof variantPrices>;
  price: number;
  afterItemDiscount: number;
  afterOrderDiscount: number;
};
type OrderDiscount = { code: string; id: string; text: string; cents: number };

export type BasketSums = {
  lines: LineSums[];
  discounts: OrderDiscount[];
  /** All lines after product discounts. */
  subTotal: number;
  /** All lines after product and order discounts. */
  productTotal: number;
  /** The amount that points can pay for. It excludes gift cards and is 0 when the birthday gift is used. */
  forPoints: number;
  /** Price of the merchandise after all discounts. Gift cards that the customer buys are not included. */
  goods: number;
  shipping?: { method: ShippingMethod; price: number; discount: number };
  tax: number;
  /** Undefined until a valid shipping method is chosen. */
  total?: number;
};

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

export const isGiftCard = ({ style }: ColourProduct) => style.kind === 'giftcard';

/** Finds a promo code. Ignores case and the space that keyboards add after a word. */
export const findPromoCode = (world: World, typed: string): PromoCode | undefined =>
  world.promoCodes.find(({ code }) => code === typed.trim().toUpperCase());

export const pointsCode = (points: number) => `CASHOFF${DOLLARS_FOR_POINTS[points]}`;

function sumLine(world: World, line: BasketLine, { country, isMember }: Buyer): LineSums {
  const { variant, product } = world.catalogue.variantBySku.get(line.sku)!;
  const unit = variantPrices(product, variant, country, isMember);
  const afterItemDiscount = toCents(unit.finalPrice) * line.quantity;
  return {
    line,
    variant,
    product,
    unit,
    price: toCents(unit.price) * line.quantity,
    afterItemDiscount,
    afterOrderDiscount: afterItemDiscount,
  };
}

/** Applies promo codes first, then either points or the birthday gift. No discount exceeds the remaining amount. */
function orderDiscounts(world: World, basket: Basket, merchandise: number, buyer: Buyer): OrderDiscount[] {
  const { language, customer } = buyer;
  const discounts: OrderDiscount[] = [];
  const left = () => merchandise - sum(discounts.map(({ cents }) => cents));
  const take = (discount: OrderDiscount) => {
    const cents = Math.min(discount.cents, left());
    if (cents > 0) discounts.push({ ...discount, cents });
  };
  for (const { code } of basket.promoCodes) {
    const promo = findPromoCode(world, code);
    if (!promo || promo.isExpired || merchandise < toCents(promo.from ?? 0)) continue;
    const cents = promo.dollars ? toCents(promo.dollars) : Math.round((merchandise * (promo.percent ?? 0)) / 100);
    take({ code, id: `CODE-${promo.code}`, text: promo.text[language], cents });
  }
  const cash = toCents(DOLLARS_FOR_POINTS[basket.pointsToSpend] ?? 0);
  // Points are used only if the remaining amount is higher than their value.
  if (cash && left() > cash) {
    const text = { en: `${basket.pointsToSpend} points`, fr: `${basket.pointsToSpend} points` }[language];
    take({ code: pointsCode(basket.pointsToSpend), id: 'POINTS', text, cents: cash });
  } else if (basket.hasBirthdayGift && customer) {
    const { code, text } = BIRTHDAY_GIFT;
    take({ code, id: 'BIRTHDAY', text: text[language], cents: toCents(birthdayDollars(world, customer) ?? 0) });
  }
  return discounts;
}

/** Distributes an order discount over the lines in proportion to their prices. No cent is lost by rounding. */
function spread(lines: LineSums[], discount: number) {
  let worth = sum(lines.map(({ afterItemDiscount }) => afterItemDiscount));
  let left = discount;
  for (const line of lines) {
    const share = worth ? Math.round((left * line.afterItemDiscount) / worth) : 0;
    line.afterOrderDiscount = line.afterItemDiscount - share;
    worth -= line.afterItemDiscount;
    left -= share;
  }
}

/** Returns the shipping methods for the basket. Baskets with only e-mail gift cards have a separate method. */
export function applicableMethods(world: World, basket: Basket, { country }: Pick<Buyer, 'country'>) {
  const { address, mayComeSameDay } = basket.shipping;
  const needsNoParcel =
    basket.lines.length > 0 &&
    basket.lines.every(({ sku }) => world.catalogue.variantBySku.get(sku)?.variant.cardType === 'EGC');
  // The shop doesn't deliver to Nunavut.
  if (!needsNoParcel && address?.state_code === 'NU') return [];
  const isNearCourier = mayComeSameDay && SAME_DAY_TOWNS.includes(address?.city?.trim().toLowerCase() ?? '');
  return SHIPPING_METHODS.filter(({ id, countries, contentAssetId }) => {
    if (!countries.includes(country) || (id === 'EGiftCard') !== needsNoParcel) return false;
    return !contentAssetId || isNearCourier;
  });
}

/** Returns the price of a shipping method and its discount in cents. */
export function shippingCharge(method: ShippingMethod, goods: number, { customer }: Buyer) {
  const price = toCents(method.price);
  // New members have no tier yet, but already get the free shipping of the first tier.
  const freeFrom = FREE_SHIPPING_FROM[customer ? (customer.membership.tier ?? 'Tier 1') : 'everybody'];
  return { price, discount: method.isFreeOnLargeOrders && goods >= toCents(freeFrom) ? price : 0 };
}

export function addUp(world: World, basket: Basket, buyer: Buyer): BasketSums {
  const lines = basket.lines.map((line) => sumLine(world, line, buyer));
  const merchandise = lines.filter(({ product }) => !isGiftCard(product));
  const worth = sum(merchandise.map((line) => line.afterItemDiscount));
  const discounts = orderDiscounts(world, basket, worth, buyer);
  spread(merchandise, sum(discounts.map(({ cents }) => cents)));

  const paidForGoods = sum(merchandise.map((line) => line.afterOrderDiscount));
  const productTotal = sum(lines.map((line) => line.afterOrderDiscount));
  const { address, methodId } = basket.shipping;
  const method = applicableMethods(world, basket, buyer).find(({ id }) => id === methodId);
  const { price, discount } = method ? shippingCharge(method, paidForGoods, buyer) : { price: 0, discount: 0 };
  // In Canada, shipping is taxed, too.
  const taxed = paidForGoods + (buyer.country === 'CA' ? price - discount : 0);
  const tax = Math.round((taxed * (taxRate(buyer.country, address?.state_code ?? '') ?? 0)) / 100);
  return {
    lines,
    discounts,
    subTotal: sum(lines.map((line) => line.afterItemDiscount)),
    productTotal,
    forPoints: discounts.some(({ id }) => id === 'BIRTHDAY')
      ? 0
      : sum([worth, ...discounts.filter(({ id }) => id !== 'POINTS').map(({ cents }) => -cents)]),
    goods: paidForGoods,
    shipping: method && { method, price, discount },
    tax,
    total: method && productTotal + price - discount + tax,
  };
}
