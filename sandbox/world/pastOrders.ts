import type { Catalogue } from './types';

/**
 * Status of an order. "handedOver" means shipped, picked up or bought in a store. "cancelledEarly" means that customer
 * service has cancelled the order before it was processed and paid.
 */
type State = 'inProgress' | 'ready' | 'handedOver' | 'returned' | 'cancelled' | 'cancelledEarly';

export type PastLine = {
  sku: string;
  quantity: number;
  /** Tracking number of the parcel. */
  parcel?: string;
  isReturned?: boolean;
  /** Discount of a promotion on this line. */
  percentOff?: number;
};

/** An order of the sample order history. `pastOrderDocument` builds its response. */
export type PastOrder = {
  email: string;
  number: string;
  daysAgo: number;
  /** The shop also lists failed orders. The app has to hide them. */
  state: State | 'failed';
  /** Store where the order was bought or picked up. */
  storeId?: string;
  isStoreOrder?: boolean;
  methodId?: string;
  /** Ids of payment methods. */
  paidBy?: string[];
  /** Card type and last digits, if they differ from the default card. */
  card?: readonly [string, string];
  promoCode?: string;
  /** Discount in dollars on the whole order by a promotion without a code. */
  dollarsOff?: number;
  /** Whether the order comes from the former shop system. */
  isLegacy?: boolean;
  lines: PastLine[];
};

type Row = Omit<PastOrder, 'email' | 'number' | 'lines'> & {
  /** Quantity of each line. "r" stands for one returned piece. */
  goods: (number | 'r')[];
  /** Discount on the first line. */
  percentOff?: number;
  /** Number of parcels, if there are several. */
  parcels?: number;
};

const till = (storeId: string) => ({ isStoreOrder: true, storeId, state: 'handedOver' }) as const;
const pickup = (storeId: string, methodId = 'pickUpInStore') => ({ methodId, storeId });

// Some of these orders also appear in the points history (`past` in customers.ts). If you change `daysAgo`, change the
// purchase there, too.
const ROWS: Record<string, readonly Row[]> = {
  'tier1@example.com': [
    { daysAgo: 12, state: 'handedOver', goods: [1, 2, 1], parcels: 2, promoCode: 'WELCOME10' },
    { daysAgo: 20, state: 'failed', goods: [1] },
    { daysAgo: 41, state: 'handedOver', ...pickup('304'), goods: [1], paidBy: ['SMARTCLIXX'] },
    { daysAgo: 300, state: 'handedOver', goods: [1, 'r'], paidBy: ['SMARTCLIXX', 'CREDIT_CARD'] },
  ],
  'tier2@example.com': [
    { daysAgo: 2, state: 'inProgress', goods: [1, 1] },
    { daysAgo: 4, state: 'ready', ...pickup('301'), goods: [1] },
    { daysAgo: 9, state: 'handedOver', goods: [2, 1], percentOff: 20, paidBy: ['KLARNA_PAYMENTS'] },
    { daysAgo: 15, ...till('301'), goods: [1, 1] },
    {
      ...{ daysAgo: 22, state: 'handedOver', methodId: 'CAN Next Day Ecom', goods: [1, 'r', 1] },
      ...{ promoCode: 'WELCOME10', dollarsOff: 5, card: ['AMEX', '0005'] },
    },
    { daysAgo: 30, state: 'cancelled', goods: [1], paidBy: ['PayPal'] },
    { daysAgo: 37, state: 'returned', goods: [1, 1], card: ['VISA', '4242'] },
    { daysAgo: 45, state: 'handedOver', methodId: 'CAN Uber Same Day', goods: [1], paidBy: ['CHASE_APPLE_PAY'] },
    { daysAgo: 61, state: 'handedOver', ...pickup('306', 'shipToStore'), goods: [1, 1], paidBy: ['SMARTCLIXX'] },
    { daysAgo: 70, state: 'failed', goods: [1] },
    ...Array.from({ length: 14 }, (_, index): Row => {
      const daysAgo = 90 + index * 30;
      return index % 4 === 2
        ? { daysAgo, ...till('302'), goods: [1] }
        : { daysAgo, state: 'handedOver', goods: [1 + (index % 2), 1] };
    }),
    { daysAgo: 1600, state: 'handedOver', isLegacy: true, goods: [1] },
  ],
  'tier3@example.com': [
    { daysAgo: 6, state: 'handedOver', methodId: 'USA Standard Ecom', goods: [1, 2] },
    { daysAgo: 33, ...till('314'), goods: [1] },
    { daysAgo: 40, state: 'cancelledEarly', methodId: 'USA Standard Ecom', goods: [1] },
  ],
};

const digits = (value: number, length: number) => String(value).padStart(length, '0');

/** Creates the sample orders. They are the same at every start, with dates relative to today. */
export function createPastOrders({ products }: Catalogue): PastOrder[] {
  const goods = products.filter(({ isSearchable }) => isSearchable);
  let serial = 0;
  return Object.entries(ROWS).flatMap(([email, rows]) =>
    rows.map(({ goods: quantities, parcels = 1, percentOff, ...row }, index): PastOrder => {
      serial += 1;
      const { storeId = '', isStoreOrder, isLegacy, state } = row;
      const isSent = state === 'handedOver' && !storeId;
      // Orders bought in a store have long receipt numbers that contain the store's id.
      const number = isStoreOrder
        ? `00${storeId}${digits(40_000 - row.daysAgo, 6)}${digits(serial * 37, 6)}`
        : `${isLegacy ? 3 : 1}0764${digits(99_000 - row.daysAgo * 30 - index, 5)}`;
      return {
        ...row,
        email,
        number,
        lines: quantities.map((quantity, line) => ({
          sku: goods[(serial * 17 + line * 41) % goods.length]!.variants[0]!.sku,
          quantity: quantity === 'r' ? 1 : quantity,
          isReturned: quantity === 'r' || state === 'returned',
          percentOff: line ? undefined : percentOff,
          parcel: isSent ? `7302${digits(serial, 4)}${digits(line % parcels, 4)}` : undefined,
        })),
      };
    }),
  );
}
