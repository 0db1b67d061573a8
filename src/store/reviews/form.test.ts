import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import type { Product } from '@/domain/product';
import { subscribeDialogs } from '@/platform/dialogs';
import { getAllKeys } from '@/platform/keyValueStore';
import * as photos from '@/platform/photos';
import { ApiGo } from '@/services/http/ApiGo';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';

import { store } from '..';
import { customerLeft } from '../customerLeft';
import { setUID } from '../profile';
import { wipeSession } from '../session';
import { ToastReset } from '../toasts';
import {
  checkDuplicateReview,
  getFormField,
  isFormBusy,
  onAddImageButton,
  photoValues,
  resetFilters,
  saveReviewDraft,
  submitReview,
} from '.';

const app = setUpSandboxApp();

const state = () => store.getState().reviews;
const toasts = () => store.getState().app.toasts.map(({ text }) => text);
const product = { id: '10484001', masterProductId: '10484', name: 'Bag' } as Product;
const written = {
  rating: 5,
  title: 'Holds everything',
  reviewtext: 'A book, a bottle and an umbrella fit in, and it still looks small.',
  usernickname: 'Mina22',
  useremail: 'mina@example.com',
  agreedtotermsandconditions: true,
};

beforeEach(async () => {
  await app.reset();
  store.dispatch(resetFilters());
  store.dispatch(ToastReset());
  await store.dispatch(getFormField(product.masterProductId));
});

const send = (changes: object = {}) => {
  const defaults = Object.entries(state().fieldsOrdered).map(([id, { Default = null }]) => [id, Default]);
  const values = { ...Object.fromEntries(defaults), ...written, ...changes };
  return store.dispatch(submitReview({ product, values }));
};
const sent = () => app.sentTo('bvSubmitReviewForm').length;

test('sends a review once, then refuses another one from this device', async () => {
  await Promise.all([send(), send()]);
  expect([sent(), toasts()]).toEqual([1, []]);
  await send();
  expect([sent(), toasts()]).toEqual([1, ['You already submitted a review. Thanks!']]);
});

test('detects a review that the customer has submitted on another device', async () => {
  const { userId } = app.sandbox.world.customers.list[0]!;
  store.dispatch(setUID(userId));
  const isKnown = async () => (await store.dispatch(checkDuplicateReview(product.id))).payload;
  expect(await isKnown()).toBe(false);
  await send();
  expect(await isKnown()).toBe(true);
  await localStorage.removeItem(StorageKeys.SubmittedReview);
  await store.dispatch(getFormField(product.masterProductId));
  await send();
  expect([sent(), toasts()]).toEqual([2, ['You already submitted a review. Thanks!']]);
  // Closing the form must not store the review as a draft.
  await store.dispatch(saveReviewDraft(written));
  expect((await getAllKeys()).filter((key) => key.includes(StorageKeys.ReviewDraft))).toEqual([]);
  store.dispatch(setUID(undefined));
  expect(await isKnown()).toBe(false);
});

test('keeps the photos of a refused or failed review, which can be sent again', async () => {
  store.dispatch({ type: 'PDP/Reviews/uploadImage/pending', meta: { arg: { slot: 1 }, requestId: 'one' } });
  const payload = `${app.sandbox.url}/gateway/gcf/photos/1.jpg`;
  store.dispatch({ type: 'PDP/Reviews/uploadImage/fulfilled', payload, meta: { arg: { slot: 1 }, requestId: 'one' } });
  const photos = [false, payload, false, false, false, false];

  await send({ usernickname: 'no !' });
  expect(toasts()).toEqual(['Nickname: may hold only letters and digits.']);
  // Let the service refuse the review without a reason.
  app.sandbox.settings.gaps = 4;
  await send({ usernickname: 'no !' });
  app.sandbox.settings.gaps = 0;
  expect(toasts()).toEqual(['Nickname: Please check the information you entered']);
  app.cutAfter(0);
  await send();
  app.cutAfter(Infinity);
  expect(toasts()).toEqual(['Something went wrong, please try again.']);
  // Gateways can report their own errors with status 200.
  const { adapter } = ApiGo.defaults;
  ApiGo.defaults.adapter = (config) =>
    Promise.resolve({ data: { error: 'timeout' }, status: 200, statusText: '', headers: {}, config });
  await send();
  ApiGo.defaults.adapter = adapter;
  expect(toasts()).toEqual(['Something went wrong, please try again.']);
  expect(state().uploadedImages).toEqual(photos);
  expect(photoValues(state())).toEqual({ photourl_2: payload });
  expect((await send(photoValues(state()))).type).toBe('PDP/Reviews/submitReview/fulfilled');
  expect(toasts()).toEqual([]);
});

test('keeps the draft of a review for its customer and its product until the review is sent', async () => {
  const { userId } = app.sandbox.world.customers.list[0]!;
  const openForm = async (customer: string | undefined, masterProductId = product.masterProductId) => {
    store.dispatch(setUID(customer));
    await store.dispatch(getFormField(masterProductId));
    return state().draft?.values;
  };
  for (const customer of [userId, undefined]) {
    await openForm(customer);
    await store.dispatch(saveReviewDraft(written));
    // Each launch as a guest clears the session.
    if (!customer) await wipeSession();
    store.dispatch(customerLeft());
    // The form can still be open after the session has expired.
    await store.dispatch(saveReviewDraft({ title: 'of nobody' }));
    expect(await openForm(customer ? undefined : userId)).toBeUndefined();
    expect(await openForm(customer, '10264')).toBeUndefined();
    expect(await openForm(customer)).toEqual(written);
    await send({ useremail: customer ? 'mina@example.com' : 'guest@example.com' });
    await store.dispatch(saveReviewDraft(written));
    expect(await openForm(customer)).toBeUndefined();
  }
});

test('removes the draft when the customer empties the form or signs out', async () => {
  const { userId } = app.sandbox.world.customers.list[0]!;
  const keys = async () => (await getAllKeys()).filter((key) => key.includes(StorageKeys.ReviewDraft));
  store.dispatch(setUID(userId));
  await store.dispatch(getFormField(product.masterProductId));
  const steps = [() => store.dispatch(saveReviewDraft({})), wipeSession];
  for (const remove of steps) {
    await store.dispatch(saveReviewDraft(written));
    expect(await keys()).toHaveLength(1);
    await remove();
    expect(await keys()).toEqual([]);
  }
  store.dispatch(setUID(undefined));
});

test("keeps the form when another product's page opens, and clears it when that product's form opens", async () => {
  const { fieldsOrdered, formRound, uploadedImages, draft } = state();
  store.dispatch(resetFilters());
  expect(state()).toMatchObject({ fieldsOrdered, formRound, uploadedImages, draft });
  const loading = store.dispatch(getFormField('10264'));
  expect(state()).toMatchObject({ formFieldsOrdered: [], fieldsOrdered: {}, uploadedImages: [] });
  store.dispatch(resetFilters());
  expect(isFormBusy(store.getState())).toBe(true);
  await loading;
  expect(isFormBusy(store.getState())).toBe(false);
  expect(state().formFieldsOrdered).not.toEqual([]);
  // Reloading hides the old form at once. Otherwise the response would reset it while the customer is typing.
  const again = store.dispatch(getFormField('10264'));
  expect(state().formFieldsOrdered).toEqual([]);
  await again;
});

test("the late response to a sent review doesn't reset the next product's form", async () => {
  const step = (name: string) =>
    store.dispatch({ type: `${submitReview.typePrefix}/${name}`, meta: { requestId: 'one' } });
  step('pending');
  await store.dispatch(getFormField('10264'));
  const { uploadedImages, draft } = state();
  step('fulfilled');
  expect(state()).toMatchObject({ uploadedImages, draft });
});

test.each([
  ['of exactly 10 MB is sent', 10 * 1024 * 1024, []],
  ['one byte over 10 MB is refused', 10 * 1024 * 1024 + 1, ['The image size exceeds the limit of 10 MB']],
  ['of unknown size is refused', undefined, ['The image size exceeds the limit of 10 MB']],
])('a photo %s', async (_, size, expected) => {
  const file = new Blob(['no picture']);
  jest.spyOn(photos, 'pickPhoto').mockResolvedValue({ outcome: 'photo', photo: { file, size } });
  const added = store.dispatch(onAddImageButton(0));
  subscribeDialogs((dialog) => dialog?.press(1))();
  await added;
  expect(app.sentTo('bvUploadPhotos')).toHaveLength(expected.length ? 0 : 1);
  if (expected.length) expect(toasts()).toEqual(expected);
});
