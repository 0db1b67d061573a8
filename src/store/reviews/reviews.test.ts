import type { Review } from '@/domain/review';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

import { store } from '..';
import { customerLeft } from '../customerLeft';
import { setCustomerId } from '../profile';
import { ToastReset } from '../toasts';
import {
  applySearch,
  applySortFilter,
  fetchReviews,
  loadVotes,
  resetFilters,
  submitBazaarVoiceFeedback,
  translateReview,
} from '.';

const app = setUpSandboxApp();

/** A product with more than a hundred reviews. */
const productId = '10264007';

beforeEach(async () => {
  await app.reset();
  store.dispatch(resetFilters());
  store.dispatch(ToastReset());
});

const slot = () => store.getState().reviews;
const load = (amountOfReviewsToFetch = 5) => store.dispatch(fetchReviews({ productId, amountOfReviewsToFetch }));
const ratings = () => slot().reviews.map(({ rating }) => rating);
const listRequests = () =>
  app.sentTo('bvGetRatings').map(({ path }) => Object.fromEntries(new URLSearchParams(path.split('?')[1])));

/** Delays the response to the next request with this text in its URL until the returned function is called. */
function holdBack(text: string): () => void {
  const network = globalThis.fetch;
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  globalThis.fetch = async (input, init) => {
    const isHeld = new Request(input, init).url.includes(text);
    if (isHeld) globalThis.fetch = network;
    const answer = await network(input, init);
    if (isHeld) await released;
    return answer;
  };
  return release;
}

it('keeps sort order and keyword when more reviews load, and resets them for another product', async () => {
  await load(15);
  await store.dispatch(applySortFilter({ productId, value: 'lowestToHighest' }));
  expect(slot().reviews).toHaveLength(15);
  expect(ratings()).toEqual([...ratings()].sort());

  await store.dispatch(applySearch({ productId, keyword: 'cashmere' }));
  expect(slot().reviews).toHaveLength(5);
  await load(10);
  expect(listRequests().at(-1)).toMatchObject({ keyword: 'cashmere', sortByRating: 'asc', limit: '10' });
  expect(slot().totalSearchResults).toBeGreaterThan(10);

  store.dispatch(resetFilters());
  await load();
  expect(listRequests().at(-1)).toMatchObject({ keyword: '', sortByDate: 'desc', limit: '5' });
});

it('lists as many reviews as requested last if the sort order changes before they have loaded', async () => {
  await load();
  const more = load(10);
  await store.dispatch(applySortFilter({ productId, value: 'lowestToHighest' }));
  await more;
  expect(slot().reviews).toHaveLength(10);
});

it('ignores the response and the failure of an outdated search', async () => {
  const release = holdBack('keyword=itch');
  const older = store.dispatch(applySearch({ productId, keyword: 'itch' }));
  await store.dispatch(applySearch({ productId, keyword: 'soft' }));
  const shown = slot().reviews;
  release();
  await older;
  expect(slot()).toMatchObject({ reviews: shown, search: { keyword: 'soft' }, status: 'SUCCESS' });

  app.cutAfter(0);
  const failing = store.dispatch(applySearch({ productId, keyword: 'itch' }));
  store.dispatch(resetFilters());
  await failing;
  expect(store.getState().app.toasts).toEqual([]);
  await load();
  expect(store.getState().app.toasts).toMatchObject([{ text: 'Unable to load more reviews' }]);
});

it('marks the list as searched only after the search has succeeded', async () => {
  await load();
  app.cutAfter(0);
  await store.dispatch(applySearch({ productId, keyword: 'soft' }));
  expect(slot()).toMatchObject({ status: 'ERROR', search: { keyword: 'soft' }, isListSearched: false });
});

it('translates the right review even if the list is sorted meanwhile, and shows the original text again', async () => {
  await load(60);
  const french = slot().reviews.filter(({ locale }) => locale === 'fr_CA');
  const [review] = french as [Review];
  const release = holdBack('googletranslate');
  const translation = store.dispatch(translateReview({ productId, review }));
  // Press the button again while the translation is loading.
  await store.dispatch(translateReview({ productId, review }));
  await store.dispatch(applySortFilter({ productId, value: 'lowestToHighest' }));
  release();
  await translation;
  expect(app.sentTo('googletranslate')).toHaveLength(2);

  const translated = slot().reviews.filter(({ isTranslated }) => isTranslated);
  expect(translated.map(({ id }) => id)).toEqual(slot().reviews.some(({ id }) => id === review.id) ? [review.id] : []);

  store.dispatch(resetFilters());
  await load(60);
  await store.dispatch(translateReview({ productId, review }));
  const now = () => slot().reviews.find(({ id }) => id === review.id)!;
  expect(now().translatedReview).toBeTruthy();
  expect(now().translatedReview).not.toBe(review.reviewText);
  await store.dispatch(translateReview({ productId, review: now() }));
  expect(now()).toMatchObject({ isTranslated: false, translatedReview: null, reviewText: review.reviewText });

  const reviewText = `It's "warm" & soft <3`;
  const { payload } = await store.dispatch(translateReview({ productId, review: { ...review, reviewText } }));
  expect(payload).toMatchObject({ translatedReview: reviewText });
});

it('stores every vote, including two sent at the same time, and sends none twice', async () => {
  const vote = (id: string, kind: 'helpfulness' | 'inappropriate') =>
    store.dispatch(submitBazaarVoiceFeedback({ contentId: id, feedBackType: kind }));
  await Promise.all([
    vote('one', 'helpfulness'),
    vote('one', 'helpfulness'),
    vote('one', 'inappropriate'),
    vote('two', 'helpfulness'),
  ]);
  await waitUntil(() => app.sandbox.world.records.filter(({ kind }) => kind === 'review-vote').length === 3);

  app.cutAfter(0);
  await vote('three', 'helpfulness');
  store.dispatch(resetFilters());
  await store.dispatch(loadVotes());
  expect(slot().votes).toEqual({ one: { isHelpful: true, isInappropriate: true }, two: { isHelpful: true } });
});

it('does not show the next customer a vote whose response arrived after the sign-out', async () => {
  store.dispatch(setCustomerId('one'));
  const vote = store.dispatch(submitBazaarVoiceFeedback({ contentId: 'one', feedBackType: 'helpfulness' }));
  store.dispatch(customerLeft());
  expect((await vote).meta.requestStatus).toBe('fulfilled');
  await store.dispatch(loadVotes());
  expect(slot().votes).toEqual({});
});
