import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

const { app, m } = setUpSandboxApp(() => {
  jest.requireActual('./wire');
  return {
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    storage: jest.requireActual<typeof import('@/platform/keyValueStore')>('@/platform/keyValueStore'),
    auth: jest.requireActual<typeof import('@/store/authentication/AuthenticationSlice')>(
      '@/store/authentication/AuthenticationSlice',
    ),
    bag: jest.requireActual<typeof import('@/store/cart')>('@/store/cart'),
    loyalty: jest.requireActual<typeof import('@/store/loyalty')>('@/store/loyalty'),
    orders: jest.requireActual<typeof import('@/store/orderHistory')>('@/store/orderHistory'),
    wishlist: jest.requireActual<typeof import('@/store/wishlist')>('@/store/wishlist'),
    profile: jest.requireActual<typeof import('@/store/profile')>('@/store/profile'),
    addresses: jest.requireActual<typeof import('@/store/profile/addresses')>('@/store/profile/addresses'),
    cards: jest.requireActual<typeof import('@/store/profile/paymentInstruments')>(
      '@/store/profile/paymentInstruments',
    ),
    personalInfo: jest.requireActual<typeof import('@/store/profile/personalInfo')>('@/store/profile/personalInfo'),
  };
});

const signIn = (email: string) => m.store.dispatch(m.auth.emailSignIn({ email, password: 'Sandbox1!' }));
const state = () => m.store.getState();

async function onDevice(): Promise<Record<string, string | null>> {
  const keys = await m.storage.getAllKeys();
  return Object.fromEntries(await Promise.all(keys.map(async (key) => [key, await m.storage.getItem(key)] as const)));
}

/** Everything of a customer that is read when they open their pages. Reads of new features belong here. */
const openPages = () =>
  Promise.all([
    m.store.dispatch(m.personalInfo.fetchProfile()),
    m.store.dispatch(m.addresses.fetchUserAddress()),
    m.store.dispatch(m.cards.loadSavedCards()),
    m.store.dispatch(m.loyalty.fetchLoyaltyData()),
    m.store.dispatch(m.loyalty.fetchLoyaltyHistory()),
    m.store.dispatch(m.orders.fetchOrderHistory()),
    m.store.dispatch(m.wishlist.fetchWishlistScreen()),
    m.store.dispatch(m.wishlist.fetchWishlistCarousel()),
    m.store.dispatch(m.bag.getAllInfoForBasket()),
    m.store.dispatch(m.auth.updatePushPreference()),
  ]);

/** Holds back the answers to what is asked from now on. */
function holdAnswers() {
  const network = globalThis.fetch;
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  let held = 0;
  globalThis.fetch = async (...request) => {
    held += 1;
    const answer = await network(...request);
    await released;
    return answer;
  };
  return {
    count: () => held,
    /** Later requests are answered at once. */
    stop: () => {
      globalThis.fetch = network;
    },
    release,
  };
}

test('the next customer finds nothing of the one before, not even in late answers', async () => {
  await m.store.dispatch(m.auth.checkSession());
  await signIn('tier2@example.com');
  await m.store.dispatch(m.bag.addProductToCart({ productId: '10204003000' }));
  await openPages();
  const [address] = state().userProfile.addresses;
  m.store.dispatch(m.profile.setAddressForm(address!));
  await m.store.dispatch(m.bag.handleSetShippingAddress(address!));

  const before = app.sandbox.world.customers.list.find(({ email }) => email === 'tier2@example.com')!;
  const marks = [
    ...[before.id, before.userId, before.contactId, before.email, before.lastName, before.phone!],
    ...[before.postalCode!, before.membership.number, '412 Avenue', '75 Rideau', '10204003000'],
  ];
  const marksIn = (slots: object) =>
    Object.entries(slots).flatMap(([name, value]) => {
      const text = JSON.stringify(value) ?? '';
      return marks.filter((mark) => text.includes(mark)).map((mark) => `${name}: ${mark}`);
    });
  expect(new Set(marksIn(state()).map((found) => found.split(': ')[1]))).toEqual(
    new Set(marks.filter((mark) => mark !== before.contactId)),
  );
  expect(marksIn(await onDevice())).not.toEqual([]);

  const late = holdAnswers();
  const pages = openPages();
  await waitUntil(() => late.count() >= 6);
  late.stop();
  await m.store.dispatch(m.auth.signOut());
  expect(marksIn({ ...state(), ...(await onDevice()) })).toEqual([]);

  await signIn('fresh@example.com');
  late.release();
  await pages;
  expect(marksIn({ ...state(), ...(await onDevice()) })).toEqual([]);
  await openPages();
  expect(marksIn({ ...state(), ...(await onDevice()) })).toEqual([]);
  expect(state().userProfile.personalInfo?.email).toBe('fresh@example.com');
});
