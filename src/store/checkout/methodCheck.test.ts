import type { Basket } from '@/domain/basket';

import { checkMethod, firstCheck, type MethodCheck } from './methodCheck';

const bag = (): Basket => ({ basket_id: '1', currency: 'CAD' });
const sameBag = bag();
const unpaid = { basket: sameBag, isReading: false, stage: 'none', giftCards: 0, isCovered: false } as const;
const partlyPaid = { ...unpaid, giftCards: 25 };
const covered = { ...unpaid, giftCards: 90, isCovered: true };
const last = (changes: Partial<MethodCheck>): MethodCheck => ({ ...firstCheck, basket: sameBag, ...changes });

const RESET = { isOutdated: true, isNewlyCovered: false };
const RESET_WITH_MESSAGE = { isOutdated: true, isNewlyCovered: true };
const KEPT = { isOutdated: false, isNewlyCovered: false };

test.each<[title: string, before: MethodCheck, now: Parameters<typeof checkMethod>[1], expected: object]>([
  ['is kept when the bag is loaded without gift cards', last({}), { ...unpaid, basket: bag() }, KEPT],
  ['is kept when a gift card is removed', last({ giftCards: 25 }), { ...unpaid, basket: bag() }, KEPT],
  ['is kept while the bag is unchanged', last({ giftCards: 25 }), { ...partlyPaid, isReading: true }, KEPT],
  ['is reset when a gift card pays a part', last({}), { ...partlyPaid, basket: bag() }, RESET],
  ['is reset when such a bag is loaded again', last({ giftCards: 25 }), { ...partlyPaid, basket: bag() }, RESET],
  [
    'is kept after a payment page if the gift cards pay the same amount',
    last({ giftCards: 25, isViaPaymentPage: true }),
    { ...partlyPaid, basket: bag() },
    KEPT,
  ],
  [
    'is reset after a payment page if the gift cards pay another amount',
    last({ giftCards: 50, isViaPaymentPage: true }),
    { ...partlyPaid, basket: bag() },
    RESET,
  ],
  ['is reset when gift cards cover the order', last({}), { ...covered, basket: bag() }, RESET_WITH_MESSAGE],
  [
    'is reset without a second message when a covered bag is loaded again',
    last({ giftCards: 90, isCovered: true }),
    { ...covered, basket: bag() },
    RESET,
  ],
  ['is kept during a cancellation', last({ giftCards: 25 }), { ...unpaid, basket: bag(), stage: 'cancelling' }, KEPT],
  [
    'is reset if the gift cards are missing after a cancellation',
    last({ giftCards: 25, isCancelling: true }),
    unpaid,
    RESET,
  ],
  [
    'is reset without a message if the bag is covered after a cancellation',
    last({ isCancelling: true }),
    covered,
    RESET,
  ],
])('the chosen payment method %s', (_, before, now, expected) => {
  expect(checkMethod(before, now)).toMatchObject(expected);
});

test('a return from a payment page counts until the bag has been loaded', () => {
  const page = checkMethod(last({ giftCards: 25 }), { ...partlyPaid, stage: 'redirected' });
  const loading = checkMethod(page, { ...partlyPaid, basket: bag(), isReading: true });
  expect(loading).toMatchObject({ ...KEPT, isViaPaymentPage: true });
  const loaded = checkMethod(loading, { ...partlyPaid, basket: bag() });
  expect(loaded).toMatchObject({ ...KEPT, isViaPaymentPage: false });
  expect(checkMethod(loaded, { ...partlyPaid, basket: bag() })).toMatchObject(RESET);
});
