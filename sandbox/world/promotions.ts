import type { Customer } from './customers';
import type { World } from './index';
import type { Text } from './types';

/** A promo code with a discount in percent or dollars, or with a free gift. It doesn't apply to gift cards. */
export type PromoCode = {
  code: string;
  text: Text;
  percent?: number;
  dollars?: number;
  /** What the percentage applies to. Default: the order. */
  appliesTo?: 'products' | 'shipping';
  /** The sku that the shop adds to the basket for free. */
  gift?: string;
  /** Minimum value of the merchandise in dollars. */
  from?: number;
  isExpired?: boolean;
};

/** A promo code listed in the rewards of members in tier 2 and 3. */
export const THANKS: PromoCode = {
  code: 'MERCI15',
  text: { en: '15% off your order', fr: '15 % de rabais sur votre commande' },
  percent: 15,
};

export const createPromoCodes = (): PromoCode[] => [
  { code: 'WELCOME10', text: { en: '10% off your order', fr: '10 % de rabais sur votre commande' }, percent: 10 },
  {
    code: 'SAVE20',
    text: { en: '$20 off orders of $150 or more', fr: '20 $ de rabais sur 150 $ ou plus' },
    dollars: 20,
    from: 150,
  },
  {
    code: 'ITEMS10',
    text: { en: '10% off each item', fr: '10 % de rabais sur chaque article' },
    percent: 10,
    appliesTo: 'products',
  },
  { code: 'SHIPFREE', text: { en: 'Free shipping', fr: 'Livraison gratuite' }, percent: 100, appliesTo: 'shipping' },
  { code: 'SCARF', text: { en: 'Free scarf', fr: 'Foulard gratuit' }, percent: 100, gift: '10494010000' },
  { code: 'SPRING25', text: { en: '25% off', fr: '25 % de rabais' }, percent: 25, isExpired: true },
  { ...THANKS },
];

export const BIRTHDAY_GIFT = {
  code: 'BDAY-7K2',
  dollars: { 'Tier 1': 5, 'Tier 2': 15, 'Tier 3': 25 },
  text: { en: 'Birthday gift', fr: "Cadeau d'anniversaire" },
} as const;

/**
 * Returns the value of the customer's birthday gift in dollars. Undefined if the customer has no tier yet, or if an
 * order has used the gift. A cancelled order returns it.
 */
export function birthdayDollars({ orders }: World, { id, membership: { tier } }: Customer): number | undefined {
  const isUsed = orders.some(
    ({ customerId, status, document }) =>
      customerId === id && status !== 'failed' && document.c_isBirthdayCouponApplied,
  );
  return tier && !isUsed ? BIRTHDAY_GIFT.dollars[tier] : undefined;
}

/** Points that a member can spend on an order, and what they are worth in dollars. */
export const DOLLARS_FOR_POINTS: Readonly<Record<number, number>> = { 150: 5, 300: 10, 450: 15, 600: 20 };
