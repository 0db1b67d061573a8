import { escapeHtml } from '../pages';
import { addressOf, badRequest, Refusal, type SandboxService } from '../service';
import type { World } from '../world';
import { languageOf } from '../world/basics';
import { addRecord } from '../world/records';
import { type Review, summaryOf } from '../world/reviews';

type Query = Record<string, string | undefined>;

const MOST_PHOTOS = 100;
const MOST_REVIEWS = 100;

/** Returns the style whose reviews are requested. `id` is the id of the style or of one of its colours. */
export function reviewedStyle({ catalogue }: World, id = '') {
  const style = catalogue.styleById.get(id) ?? catalogue.productById.get(id)?.style;
  if (!style) throw new Refusal(404, { message: 'No such product.' });
  return style;
}

function checkBrand({ brand = '' }: Query) {
  if (!['kestrine', 'tovrin'].includes(brand.toLowerCase())) throw badRequest('"brand" is unknown.');
}

const absolute = (photo: string, address: string) => (photo.startsWith('/') ? address + photo : photo);

function reviewDocument(review: Review, address: string) {
  const language = languageOf(review.locale);
  const { height, weight, size, fit, quality } = review;
  return {
    id: review.id,
    rating: review.rating,
    title: review.title[language],
    reviewText: review.text[language],
    userNickname: review.nickname,
    submitDate: review.submitted,
    locale: review.locale,
    verified: review.isVerified,
    photos: review.photos.map((photo) => ({ normalUrl: absolute(photo, address) })),
    ...(height && { height: { ValueLabel: height } }),
    ...(weight && { weight: { ValueLabel: weight } }),
    ...(size && { sizeOrdered: { Value: size } }),
    ...(fit && { HowDoesItFit: { Value: fit } }),
    ...(quality && { qualityScale: quality }),
  };
}

function orderOf({ sortByDate, sortByRating }: Query): (a: Review, b: Review) => number {
  const direction = sortByDate ?? sortByRating;
  if ((sortByDate && sortByRating) || (direction !== 'asc' && direction !== 'desc'))
    throw badRequest('Either "sortByDate" or "sortByRating" must be "asc" or "desc".');
  const sign = direction === 'asc' ? 1 : -1;
  return (a, b) => sign * (sortByDate ? a.submitted.localeCompare(b.submitted) : a.rating - b.rating);
}

const plain = (text: string) => text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');

/** Review routes of the gateway: reading, translating and voting. */
const reviews: SandboxService = async (app, { world }) => {
  app.get<{ Querystring: Query }>('/gcf/bvGetGraphInfo', async ({ query }) =>
    summaryOf(world.reviews.of(reviewedStyle(world, query.productId))),
  );

  app.get<{ Querystring: Query }>('/gcf/bvGetRatings', async (request) => {
    const { query } = request;
    checkBrand(query);
    const [, ratings = ''] = /^\[([1-5](?:,[1-5])*)?\]$/.exec(query.filterRating ?? '') ?? [];
    const limit = Number(query.limit);
    if (!(limit > 0) || query.offset !== '0') throw badRequest('"limit" must be above 0 and "offset" must be 0.');
    // The review service refuses a higher limit. The gateway then returns an empty list.
    if (limit > MOST_REVIEWS) return { reviews: [], totalSearchResults: 0 };
    const keyword = plain(query.keyword ?? '');
    const found = world.reviews
      .of(reviewedStyle(world, query.productId))
      .filter(({ rating }) => !ratings || ratings.includes(String(rating)))
      .filter(({ title, text, locale }) => {
        const language = languageOf(locale);
        return plain(`${title[language]} ${text[language]}`).includes(keyword);
      })
      .sort(orderOf(query));
    const address = addressOf(request);
    return {
      reviews: found.slice(0, limit).map((review) => reviewDocument(review, address)),
      totalSearchResults: found.length,
    };
  });

  app.get<{ Querystring: Query }>('/gcf/bvGetProductPhotoGallery', async (request) => {
    const { query } = request;
    checkBrand(query);
    const address = addressOf(request);
    const withPhotos = world.reviews.of(reviewedStyle(world, query.productId)).filter(({ photos }) => photos.length);
    const photos = withPhotos
      .flatMap((review) => review.photos.map((photo) => ({ photoUrl: absolute(photo, address), reviewId: review.id })))
      .slice(0, MOST_PHOTOS);
    const shown = withPhotos.filter(({ id }) => photos.some(({ reviewId }) => reviewId === id));
    return { photos, reviews: Object.fromEntries(shown.map((review) => [review.id, reviewDocument(review, address)])) };
  });

  app.get<{ Querystring: Query }>('/gcf/googletranslate', (request, reply) => {
    const { text, target } = request.query;
    if (!text || (target !== 'en' && target !== 'fr')) throw badRequest('"text" or "target" is missing.');
    // Only reviews have a translation. Other text is returned unchanged. Google returns HTML, so escape the text.
    return reply.type('text/plain; charset=utf-8').send(escapeHtml(world.reviews.translate(text, target) ?? text));
  });

  app.post<{ Body: Query | undefined }>('/gcf/bvFeedbackReview', async ({ body = {} }) => {
    checkBrand(body);
    const { feedbackType, contentId, vote } = body;
    if (!contentId) throw badRequest('"contentId" is missing.');
    const isVote =
      feedbackType === 'helpfulness' ? vote === 'Positive' : feedbackType === 'inappropriate' && vote === '';
    if (!isVote) throw badRequest('This combination of "feedbackType" and "vote" is invalid.');
    addRecord(world.records, 'review-vote', { contentId, feedbackType });
    return {};
  });
};

export default reviews;
