import { newId } from './baskets';
import type { World } from './index';

export type GiftCard = { number: string; pin: string; /** In cents. */ balance: number };

type CardOnFile = { type: string; lastDigits: string; holder: string; month: number; year: number };

/** A way to pay, on a basket and then on its order. Numbers of credit cards are never kept. */
export type Payment = {
  id: string;
  methodId: string;
  /** In cents, as the app asked for it. Gift cards pay what they can. */
  amount?: number;
  giftCard?: { number: string; pin: string };
  /** Type at the payment provider, such as "scheme" or "klarna_account". */
  type?: string;
  returnUrl?: string;
  card?: CardOnFile;
  /** What the provider will say when it is asked to charge. */
  verdict?: 'declined' | 'refused' | 'fraud' | 'challenge';
};

export type SavedCard = CardOnFile & { id: string; customerId: string };

/** What Klarna or PayPal have been told to expect. */
export type WalletSession = {
  token: string;
  method: 'KLARNA_PAYMENTS' | 'PayPal';
  /** In cents. */
  amount: number;
  /** Who agrees on PayPal's page, and where that leads. */
  payer?: { id: string; returnUrl: string; cancelUrl: string };
};

/** What money has really moved, in cents. */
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

/** Test numbers of cards that the provider doesn't take, the first not even onto a basket. */
const VERDICTS: Record<string, Payment['verdict']> = {
  '4000000000000069': 'declined',
  '4000000000000002': 'refused',
  '4100000000000019': 'fraud',
  // The bank wants to ask the customer first.
  '4917610000000000': 'challenge',
};

const CARD_TYPES: readonly (readonly [type: string, number: RegExp])[] = [
  ['Visa', /^4/],
  ['Master', /^(5|2[2-7])/],
  ['Amex', /^3[47]/],
  ['Discover', /^6/],
  ['JCB', /^35/],
];

/** How the payment component calls them. */
export const BRAND_CODES: Record<string, string> = {
  Visa: 'visa',
  Master: 'mc',
  Amex: 'amex',
  Discover: 'discover',
  JCB: 'jcb',
};

/**
 * The payment component's data. In its test environment an encrypted field is the plain value behind
 * "test_". Nothing comes back when it is no data of the component, or names a card that isn't among the saved ones.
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

/** Each payment with what it is worth for this total, and what is left to pay. */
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
