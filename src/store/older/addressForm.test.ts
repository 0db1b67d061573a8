import '@/app/wire';

import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { checkSession, emailSignIn, signOut } from '../authentication/AuthenticationSlice';
import { AddressFormActions } from '.';

const app = setUpSandboxApp();

const home = {
  firstName: 'Élise',
  lastName: "O'Brien",
  addressOne: '218 Queen St. W',
  city: 'Toronto',
  state: 'ON',
  zipcode: 'M5V 1Z4',
  phone: '4165550123',
};

const slot = () => store.getState().addressForm;
const book = () => app.sandbox.world.customers.list.find(({ email }) => email === 'tier1@example.com')!.addresses;
const type = (fields: Partial<typeof home>) => {
  for (const [name, value] of Object.entries(fields))
    store.dispatch(AddressFormActions.updateFieldAndValidate({ name: name as keyof typeof home, value }));
};
const save = () => store.dispatch(AddressFormActions.saveAddress());

beforeEach(async () => {
  await app.reset();
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
});
afterEach(() => store.dispatch(signOut()));

test('saves a valid address once, and both the current and the older address book contain it', async () => {
  type({ ...home, city: '' });
  await save();
  expect(slot().error.city).toBe('Please enter the city');
  expect(book()).toEqual([]);

  type(home);
  await Promise.all([save(), save()]);
  expect(book()).toEqual([expect.objectContaining({ last_name: "O'Brien", address1: '218 Queen St. W' })]);
  expect(store.getState().userProfile.addresses).toEqual([expect.objectContaining(home)]);
  await waitUntil(() => store.getState().profile.addresses.length === 1);
  expect(slot().addressForm.addressOne).toBe('');
});

test('keeps the address in the form when saving fails', async () => {
  type(home);
  app.cutAfter(0);
  await save();
  expect(slot().addressForm).toMatchObject(home);
  expect(store.getState().app.toasts).toHaveLength(1);
  app.cutAfter(Infinity);
  await save();
  expect(book()).toHaveLength(1);
});
