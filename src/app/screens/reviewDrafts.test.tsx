import { act, screen, waitFor } from '@testing-library/react-native';

import { StorageKeys } from '@/config/storageKeys';
import { openOwnLink } from '@/links/linking';
import { getAllKeys } from '@/platform/keyValueStore';
import { NavigationService } from '@/routing/NavigationService';
import { createBFFClient } from '@/services/content/client';
import { store } from '@/store';
import { signOut } from '@/store/authentication/AuthenticationSlice';

import { open, press, setUpMemberApp, typeInto } from '../testing/openedApp';
import { untilGone } from '../testing/untilGone';

// The app stores the text of an unfinished review. The customer finds the text when they open the form again.

setUpMemberApp();
beforeAll(() => createBFFClient());

const place = () => NavigationService.getCurrentRoute()?.name;
const openProduct = async (id: string) => {
  await act(() => store.dispatch(openOwnLink(`kestrine://product/${id}`)));
  await waitFor(() => expect([place(), store.getState().PDP.product?.id]).toEqual(['ProductPage', id]));
};
/** The title in the form that is in front. Forms below it are still mounted. */
const title = async () => (await screen.findAllByTestId('review-title')).at(-1)!.props.value as string | null;
const writeReview = async () => {
  await press((await screen.findAllByTestId('submitReview')).at(-1)!);
  await waitFor(() => expect(place()).toBe('DynamicReviews'));
  return title();
};
const closeForm = async () => {
  await act(async () => NavigationService.goBack());
  await waitFor(() => expect(place()).toBe('ProductPage'));
};

beforeEach(async () => {
  open('MainTabNavigator', 'HomeStack', 'HomeScreen');
  await screen.findByTestId('home-scroll');
  await openProduct('10124015');
});

it('shows the text again that the customer had entered when they closed the form', async () => {
  for (const [before, text] of [
    ['', 'Soft'],
    ['Soft', 'Soft and warm'],
    ['Soft and warm', ''],
  ] as const) {
    expect(await writeReview()).toBe(before);
    await typeInto('review-title', text);
    await closeForm();
    await untilGone(() => screen.queryByTestId('review-title'));
  }
  expect(await writeReview()).toBe('');
});

it("keeps the texts of two products' forms apart if a link opens the second product above the first form", async () => {
  await writeReview();
  await typeInto('review-title', 'Soft');
  await openProduct('10264006');
  expect(await writeReview()).toBe('');
  await typeInto('review-title', 'Warm');
  await closeForm();
  await act(async () => NavigationService.goBack());
  await waitFor(() => expect(place()).toBe('DynamicReviews'));
  await waitFor(async () => expect(await title()).toBe('Soft'));
  await closeForm();
  expect(await writeReview()).toBe('Soft');
  await openProduct('10264006');
  expect(await writeReview()).toBe('Warm');
});

it("doesn't store the text of a customer who has signed out", async () => {
  await writeReview();
  await typeInto('review-title', 'Soft');
  await act(async () => void (await store.dispatch(signOut())));
  await closeForm();
  expect((await getAllKeys()).filter((key) => key.startsWith(StorageKeys.ReviewDraft))).toEqual([]);
});
