import type { Review } from '@/domain/review';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

const { app, m } = setUpSandboxApp(() => ({
  ...jest.requireActual<typeof import('..')>('..'),
  ...jest.requireActual<typeof import('.')>('.'),
  ...jest.requireActual<typeof import('../toasts')>('../toasts'),
}));

/** A style with some hundred reviews. */
const productId = '10264007';

beforeEach(async () => {
  await app.reset();
  m.store.dispatch(m.resetFilters());
  m.store.dispatch(m.ToastReset());
});

const slot = () => m.store.getState().reviews;
const load = (amountOfReviewsToFetch = 5) => m.store.dispatch(m.fetchReviews({ productId, amountOfReviewsToFetch }));
const ratings = () => slot().reviews.map(({ rating }) => rating);
const listRequests = () =>
  app.sentTo('bvGetRatings').map(({ path }) => Object.fromEntries(new URLSearchParams(path.split('?')[1])));

/** Holds back the next answer whose request contains the text, until the returned function is called. */
function holdBack(text: string): () => void {
  const network = globalThis.fetch;
  let letGo = () => {};
  const held = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  globalThis.fetch = async (input, init) => {
    const isHeld = new Request(input, init).url.includes(text);
    if (isHeld) globalThis.fetch = network;
    const answer = await network(input, init);
    if (isHeld) await held;
    return answer;
  };
  return letGo;
}

it('keeps order and keyword while more is loaded, and starts over for another product', async () => {
  await load(15);
  await m.store.dispatch(m.applySortFilter({ productId, value: 'lowestToHighest' }));
  expect(slot().reviews).toHaveLength(15);
  expect(ratings()).toEqual([...ratings()].sort());

  await m.store.dispatch(m.applySearch({ productId, keyword: 'cashmere' }));
  expect(slot().reviews).toHaveLength(5);
  await load(10);
  expect(listRequests().at(-1)).toMatchObject({ keyword: 'cashmere', sortByRating: 'asc', limit: '10' });
  expect(slot().totalSearchResults).toBeGreaterThan(10);

  m.store.dispatch(m.resetFilters());
  await load();
  expect(listRequests().at(-1)).toMatchObject({ keyword: '', sortByDate: 'desc', limit: '5' });
});

it('an older search neither replaces the newer one nor complains when it fails', async () => {
  const letGo = holdBack('keyword=itch');
  const older = m.store.dispatch(m.applySearch({ productId, keyword: 'itch' }));
  await m.store.dispatch(m.applySearch({ productId, keyword: 'soft' }));
  const shown = slot().reviews;
  letGo();
  await older;
  expect(slot()).toMatchObject({ reviews: shown, search: { keyword: 'soft' }, status: 'SUCCESS' });

  app.cutAfter(0);
  const failing = m.store.dispatch(m.applySearch({ productId, keyword: 'itch' }));
  m.store.dispatch(m.resetFilters());
  await failing;
  expect(m.store.getState().app.toasts).toEqual([]);
  await load();
  expect(m.store.getState().app.toasts).toMatchObject([{ text: 'Unable to load more reviews' }]);
});

it('does not count all reviews as found when a search fails', async () => {
  await load();
  app.cutAfter(0);
  await m.store.dispatch(m.applySearch({ productId, keyword: 'soft' }));
  expect(slot()).toMatchObject({ status: 'ERROR', search: { keyword: 'soft' }, isListSearched: false });
});

it('translates the review that was asked for, wherever it stands by then, and shows it as written again', async () => {
  await load(60);
  const french = slot().reviews.filter(({ locale }) => locale === 'fr_CA');
  const [review] = french as [Review];
  const letGo = holdBack('googletranslate');
  const translation = m.store.dispatch(m.translateReview({ productId, review }));
  // A second press while the first is under way.
  await m.store.dispatch(m.translateReview({ productId, review }));
  await m.store.dispatch(m.applySortFilter({ productId, value: 'lowestToHighest' }));
  letGo();
  await translation;
  expect(app.sentTo('googletranslate')).toHaveLength(2);

  const translated = slot().reviews.filter(({ isTranslated }) => isTranslated);
  expect(translated.map(({ id }) => id)).toEqual(slot().reviews.some(({ id }) => id === review.id) ? [review.id] : []);

  m.store.dispatch(m.resetFilters());
  await load(60);
  await m.store.dispatch(m.translateReview({ productId, review }));
  const now = () => slot().reviews.find(({ id }) => id === review.id)!;
  expect(now().translatedReview).toBeTruthy();
  expect(now().translatedReview).not.toBe(review.reviewText);
  await m.store.dispatch(m.translateReview({ productId, review: now() }));
  expect(now()).toMatchObject({ isTranslated: false, translatedReview: null, reviewText: review.reviewText });
});

it('keeps every vote, also of two under way together, and sends none twice', async () => {
  const vote = (id: string, kind: 'helpfulness' | 'inappropriate') =>
    m.store.dispatch(m.voteOnReview({ id, vote: kind }));
  await Promise.all([
    vote('one', 'helpfulness'),
    vote('one', 'helpfulness'),
    vote('one', 'inappropriate'),
    vote('two', 'helpfulness'),
  ]);
  await waitUntil(() => app.sandbox.world.records.filter(({ kind }) => kind === 'review-vote').length === 3);

  app.cutAfter(0);
  await vote('three', 'helpfulness');
  m.store.dispatch(m.resetFilters());
  await m.store.dispatch(m.loadVotes());
  expect(slot().votes).toEqual({ one: { isHelpful: true, isInappropriate: true }, two: { isHelpful: true } });
});
