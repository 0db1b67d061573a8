import { newId } from './baskets';
import type { World } from './index';

export type GiftCard = { number: string; pin: string; /** In cents. */ balance: number };

type CardOnFile = { type: string; lastDigits: string; holder: string; month: number; year: number };

/** A payment of a basket or order. Credit card numbers are never stored. */
export type Payment = {
  id: string;
  methodId: string;
  /** Amount in cents as sent by the app. Undefined for gift cards, which pay as much as possible. */
  amount?: number;
  giftCard?: { number: string; pin: string };
  /** Type at the payment provider, such as "scheme" or "klarna_account". */
  type?: string;
  returnUrl?: string;
  card?: CardOnFile;
  /** Whether the shop saves the card for the customer once the order is paid. */
  isCardToBeSaved?: boolean;
  /** The provider's response to a charge, if it isn't accepted. */
  verdict?: 'declined' | 'refused' | 'fraud' | 'challenge';
};

export type SavedCard = CardOnFile & { id: string; customerId: string };

/** A payment session that the app has created at Klarna or PayPal. */
export type WalletSession = {
  token: string;
  method: 'KLARNA_PAYMENTS' | 'PayPal';
  /** Amount in cents. */
  amount: number;
  /** PayPal only: the payer's id, and the pages that open after approval or cancellation. */
  payer?: { id: string; returnUrl: string; cancelUrl: string };
};

/** A charge or refund. Amounts are in cents. */
export type BookEntry = {
  kind: 'charge' | 'refund';
  order: string;
  payment: string;
  method: string;
  amount: number;
};

const card = (number: string, pin: string, dollars: number): GiftCard => ({ number, pin, balance: dollars * 100 });

export const createGiftCards = (): GiftCard[] => [
  card('6006491000000000025', '1234', 25),
  card('6006491000000000100', '1234', 100),
  card('6006491000000000500', '1234', 500),
  card('6006491000000000000', '1234', 0),
];

/** Test credit cards that the provider doesn't accept, with the provider's response. */
const VERDICTS: Record<string, Payment['verdict']> = {
  // This card is already refused before the order is created.
  '4000000000000069': 'declined',
  '4000000000000002': 'refused',
  '4100000000000019': 'fraud',
  // The bank requires 3-D Secure authentication.
  '4917610000000000': 'challenge',
};

const CARD_TYPES: readonly (readonly [type: string, number: RegExp])[] = [
  ['Visa', /^4/],
  ['Master', /^(5|2[2-7])/],
  ['Amex', /^3[47]/],
  ['Discover', /^6/],
  ['JCB', /^35/],
];

/** Card types as named by the payment component. */
export const CARD_BRANDS: Record<string, string> = {
  Visa: 'visa',
  Master: 'mc',
  Amex: 'amex',
  Discover: 'discover',
  JCB: 'jcb',
};

/**
 * Parses the data of the payment component. In its test environment, encrypted fields contain the plain value after
 * the prefix "test_". Returns undefined if the data is invalid or refers to an unknown saved card.
 */
export function readPaymentData(
  text: unknown,
  savedCards: readonly SavedCard[] = [],
): Pick<Payment, 'type' | 'returnUrl' | 'card' | 'verdict'> | undefined {
  let data: { paymentMethod?: Record<string, unknown>; returnUrl?: unknown };
  try {
    data = JSON.parse(String(text)) as typeof data;
  } catch {
    return undefined;
  }
  const method = data?.paymentMethod;
  if (typeof method?.type !== 'string') return undefined;
  const returnUrl = typeof data.returnUrl === 'string' ? data.returnUrl : undefined;
  if (method.type !== 'scheme') return { type: method.type, returnUrl };
  const field = (name: string) => /^test_(\d+)$/.exec(String(method[name]))?.[1] ?? '';
  if (method.storedPaymentMethodId !== undefined) {
    const card = savedCards.find(({ id }) => id === method.storedPaymentMethodId);
    return card && field('encryptedSecurityCode') ? { type: method.type, returnUrl, card } : undefined;
  }
  const number = field('encryptedCardNumber');
  if (!/^\d{12,19}$/.test(number)) return undefined;
  return {
    type: method.type,
    returnUrl,
    verdict: VERDICTS[number],
    card: {
      type: CARD_TYPES.find(([, pattern]) => pattern.test(number))?.[0] ?? 'Visa',
      lastDigits: number.slice(-4),
      holder: String(method.holderName ?? ''),
      month: Number(field('encryptedExpiryMonth')),
      year: Number(field('encryptedExpiryYear')),
    },
  };
}

/** Returns the amount of each payment, and what remains of the total after gift cards. */
export function sharePayments(world: World, payments: readonly Payment[], total: number) {
  let open = total;
  const shares = payments.map((payment) => {
    if (!payment.giftCard) return { payment, amount: payment.amount ?? 0 };
    const { number } = payment.giftCard;
    const amount = Math.min(open, world.giftCards.find((one) => one.number === number)?.balance ?? 0);
    open -= amount;
    return { payment, amount };
  });
  return { shares, open };
}

export function newGiftCard(world: World, cents: number): GiftCard {
  const number = `6006492${String(world.giftCards.length).padStart(12, '0')}`;
  const giftCard = { number, pin: String(1000 + (parseInt(newId().slice(0, 6), 16) % 9000)), balance: cents };
  world.giftCards.push(giftCard);
  return giftCard;
}
