import { randomBytes } from 'node:crypto';

import type { Payment } from './payments';

export type Address = Partial<
  Record<
    | 'first_name'
    | 'last_name'
    | 'address1'
    | 'address2'
    | 'city'
    | 'country_code'
    | 'state_code'
    | 'postal_code'
    | 'phone',
    string
  >
>;

/** In a customer's address book. */
export type SavedAddress = Address & { address_id: string; preferred: boolean };

export type BasketLine = {
  id: string;
  sku: string;
  quantity: number;
  /** What goes with a gift card by e-mail. */
  giftCard?: Record<string, string>;
};

/** What the shopper has chosen. Every price and total follows from it each time it is asked for. */
export type Basket = {
  id: string;
  customerId: string;
  createdAt: string;
  changedAt: string;
  lines: BasketLine[];
  /** Codes as typed. */
  promoCodes: { id: string; code: string }[];
  pointsToSpend: number;
  hasBirthdayGift: boolean;
  /** Of the fraud check. */
  fraudSessionId?: string;
  shipping: {
    address?: Address;
    methodId?: string;
    storeId?: string;
    /** The app asked whether couriers come to this address. */
    mayComeSameDay?: boolean;
  };
  billingAddress?: Address;
  payments: Payment[];
};

export const newId = () => randomBytes(13).toString('hex');

export function createBasket(baskets: Basket[], customerId: string): Basket {
  const now = new Date().toISOString();
  const basket: Basket = {
    id: newId(),
    customerId,
    createdAt: now,
    changedAt: now,
    lines: [],
    promoCodes: [],
    pointsToSpend: 0,
    hasBirthdayGift: false,
    shipping: {},
    payments: [],
  };
  baskets.push(basket);
  return basket;
}
