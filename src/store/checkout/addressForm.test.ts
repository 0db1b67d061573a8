import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

function loadApp() {
  jest.requireActual('@/app/wire');
  return {
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    auth: jest.requireActual<typeof import('../authentication/AuthenticationSlice')>(
      '../authentication/AuthenticationSlice',
    ),
    cart: jest.requireActual<typeof import('../cart')>('../cart'),
    profile: jest.requireActual<typeof import('../profile')>('../profile'),
    book: jest.requireActual<typeof import('../profile/addresses')>('../profile/addresses'),
    form: jest.requireActual<typeof import('./addressForm')>('./addressForm'),
    billing: jest.requireActual<typeof import('./addressFormBilling')>('./addressFormBilling'),
    submission: jest.requireActual<typeof import('./addressFormSubmission')>('./addressFormSubmission'),
    config: jest.requireActual<typeof import('@/config/remoteConfig')>('@/config/remoteConfig'),
    graph: jest.requireActual<typeof import('@/services/content/client')>('@/services/content/client'),
  };
}

const { app, m } = setUpSandboxApp(loadApp);
beforeAll(async () => {
  await m.config.initializeAppConfig();
  await m.graph.createBFFClient();
});

const home = {
  firstName: 'Élise',
  lastName: "O'Brien",
  addressOne: '218 Queen Street West',
  addressTwo: '',
  country: 'CA',
  city: 'Toronto',
  state: 'ON',
  zipcode: 'M6J 1H4',
  phone: '(416)555-0134',
};
const notification = { setText: jest.fn(), showNotification: jest.fn() };

const slot = () => m.store.getState().addressFormNew;
const customerId = () => m.store.getState().userProfile.customerID!;
/** What the shop holds. */
const bag = () => app.sandbox.world.baskets.find((basket) => basket.customerId === customerId())!;
const book = () => app.sandbox.world.customers.list.find(({ email }) => email === 'tier1@example.com')!.addresses;
const type = (fields: Partial<typeof home>) => m.store.dispatch(m.form.updateShippingField(fields));
const submit = () => m.store.dispatch(m.submission.submitAddress(notification));

beforeEach(async () => {
  await app.reset();
  await m.store.dispatch(m.auth.checkSession());
  await m.store.dispatch(m.auth.emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  const sku = app.sandbox.world.catalogue.products[0]!.variants.find(({ stock }) => stock > 5)!.sku;
  await m.store.dispatch(m.cart.addProductToCart({ productId: sku }));
  app.requests.length = 0;
});
afterEach(async () => {
  app.cutAfter(Infinity);
  await m.store.dispatch(m.auth.signOut());
});

const inShop = (address: Partial<typeof home>) => ({
  first_name: 'Élise',
  last_name: "O'Brien",
  address1: address.addressOne,
  city: address.city,
  state_code: address.state,
  postal_code: address.zipcode,
  country_code: address.country,
});

test('a first address gets into the address book, and the bill follows it', async () => {
  expect(m.form.selectHasShippingAddress(m.store.getState())).toBe(false);
  type({ ...home, city: 'Toronto ' });
  expect(m.form.selectHasShippingAddress(m.store.getState())).toBe(true);
  await submit();
  expect(book()).toEqual([expect.objectContaining({ ...inShop(home), preferred: true })]);
  expect(bag().billingAddress).toMatchObject(inShop(home));
  expect(bag().shipping.address).toMatchObject(inShop(home));
  expect(notification.setText).toHaveBeenCalledWith('ADDRESS ADDED SUCCESSFULLY');
  expect(slot().verdict).toBeNull();
  expect(m.form.selectShippingAddress(m.store.getState())).toMatchObject(home);
});

test('doubts about an address: what the customer picks goes into bill and address book too', async () => {
  type({ ...home, zipcode: 'M5V 1Z4' });
  await submit();
  const { status, suggestions } = slot().verdict!;
  expect(status).toBe('CLOSE_MATCH');
  expect(bag().shipping.address).toBeUndefined();
  await m.store.dispatch(m.submission.submitCheckedAddress(suggestions[0]));
  await waitUntil(() => book()[0]?.postal_code === home.zipcode);
  expect(book()).toHaveLength(1);
  expect(bag().billingAddress).toMatchObject(inShop(home));
  expect(bag().shipping.address).toMatchObject(inShop(home));
  expect(slot().verdict).toBeNull();
});

test('a suggestion that is accepted while the address is still being saved gets into the address book', async () => {
  app.sandbox.settings.delayMs = 200;
  type({ ...home, zipcode: 'M5V 1Z4' });
  const submitted = submit();
  await waitUntil(() => slot().verdict !== null);
  await m.store.dispatch(m.submission.submitCheckedAddress(slot().verdict!.suggestions[0]));
  await submitted;
  expect(book()).toEqual([expect.objectContaining({ ...inShop(home), preferred: true })]);
});

test("the place that was chosen for an earlier order's bill doesn't leave the next one without an address", async () => {
  m.store.dispatch(m.form.setBillingSwitch(false));
  type(home);
  await submit();
  expect(bag().billingAddress).toMatchObject(inShop(home));
  expect(slot().isBillingSwitchEnabled).toBe(true);
});

test('a check that fails holds nobody up', async () => {
  type(home);
  app.sandbox.settings.down = ['content'];
  await submit();
  expect(slot().verdict).toBeNull();
  expect(bag().shipping.address).toMatchObject(inShop(home));
});

test('the consent to text messages is sent once for a phone', async () => {
  m.store.dispatch(m.profile.setSmsSubscriptionConsent(true));
  type(home);
  await submit();
  await waitUntil(() => m.submission.selectIsPhoneSubscribed(m.store.getState()));
  await submit();
  const sent = app.sentTo('smsSubscriptionAction').map(({ body }) => JSON.parse(body) as object);
  expect(sent).toEqual([expect.objectContaining({ phoneNumber: home.phone, subscribe: true, location: 'checkout' })]);
});

describe('with saved addresses', () => {
  const office = { ...home, addressOne: '1 King Street', zipcode: 'M5H 1A1' };
  const cabin = {
    ...home,
    addressOne: '80 Pine Street',
    city: 'Seattle',
    state: 'WA',
    zipcode: '98122',
    country: 'US',
  };
  const idOf = ({ addressOne }: typeof home) =>
    m.store.getState().userProfile.addresses.find((address) => address.addressOne === addressOne)!.address_id;

  beforeEach(async () => {
    for (const address of [cabin, home, office]) {
      await m.store.dispatch(m.book.saveNewAddress({ ...address, preferred: address === cabin }, notification));
    }
  });

  test('those of the build come first; the one that is shown is the one that is sent', async () => {
    const { addresses } = m.store.getState().userProfile;
    expect(addresses.map(({ addressOne }) => addressOne)).toEqual([home, office, cabin].map((one) => one.addressOne));
    expect(m.form.selectShippingAddress(m.store.getState())).toMatchObject(home);
    m.store.dispatch(m.form.selectShippingAddressId(idOf(office)));
    await submit();
    expect(bag().billingAddress).toMatchObject(inShop(office));
    expect(bag().shipping.address).toMatchObject(inShop(office));
    expect(book()).toHaveLength(3);
  });

  test('the bill goes elsewhere once the customer says so, and stays there', async () => {
    m.store.dispatch(m.form.setBillingSwitch(false));
    await m.store.dispatch(m.billing.saveBillingAddress(cabin));
    await submit();
    m.store.dispatch(m.billing.settleBillingSwitch());
    expect(slot().isBillingSwitchEnabled).toBe(false);
    expect(bag().billingAddress).toMatchObject(inShop(cabin));

    await m.store.dispatch(m.billing.saveBillingAddress(home));
    expect(slot().isBillingSwitchEnabled).toBe(true);
  });

  test('a refused billing address changes nothing', async () => {
    m.store.dispatch(m.form.setBillingSwitch(false));
    expect(await m.store.dispatch(m.billing.saveBillingAddress({ ...home, zipcode: '' }))).toBe(false);
    expect(slot().isBillingSwitchEnabled).toBe(false);
  });

  test('a refused change of a saved address is told', async () => {
    expect(await m.store.dispatch(m.book.updateAddress('gone', home))).toBe(false);
    expect(await m.store.dispatch(m.book.updateAddress(idOf(home), { ...home, city: 'Ottawa' }))).toBe(true);
    expect(m.store.getState().userProfile.addresses[0]?.city).toBe('Ottawa');
  });
});
