import sharp from 'sharp';

import { openTestShop } from './testShop';

const shop = openTestShop();
const origin = { locale: 'en_CA', country: 'CA', brand: 'kestrine' };

function chosen() {
  const { product } = shop.find(undefined, ({ style }) => style.brand === 'kestrine' && style.kind !== 'bag');
  return { productId: product.id, styleId: product.style.id };
}

/** Builds a review as the app sends it, with a value for each field of the form. */
async function draft(styleId: string) {
  const query = new URLSearchParams({ ...origin, productId: styleId });
  const { body } = await shop.ask('GET', `gateway/gcf/bvGetSubmitReviewForm?${query}`);
  const defaults = Object.entries<any>(body.fields).map(([id, field]) => [
    id,
    field.Type === 'SliderInput' ? field.defaultIndex + field.incrementValueApp : field.Default,
  ]);
  return {
    ...Object.fromEntries(defaults),
    rating: 4,
    title: 'Soft',
    reviewtext: 'It is soft, it is warm, and it still looks like new after ten washes.',
    usernickname: 'Mina22',
    useremail: 'mina@example.com',
    agreedtotermsandconditions: true,
  };
}

const send = (values: object) =>
  shop.ask('POST', 'gateway/gcf/bvSubmitReviewForm', { ...origin, userId: null, ...values });

async function upload(content: Buffer) {
  const form = new FormData();
  form.append('file', new File([new Uint8Array(content)], 'photo.png', { type: 'image/png' }));
  Object.entries(origin).forEach(([name, value]) => form.append(name, value));
  return (await shop.ask('POST', 'gateway/gcf/bvUploadPhotos', form)).body;
}

test('publishes a review with its photo, and refuses a second review of the product by the same author', async () => {
  const { productId, styleId } = chosen();
  await shop.control('settings', { reviewsAfterSeconds: 0 });
  const list = async () => {
    const query = new URLSearchParams({
      ...origin,
      productId,
      sortByDate: 'desc',
      limit: '5',
      offset: '0',
      filterRating: '[]',
    });
    return (await shop.ask('GET', `gateway/gcf/bvGetRatings?${query}`)).body;
  };
  const before = (await list()).totalSearchResults;
  const picture = await sharp({ create: { width: 300, height: 400, channels: 3, background: 'red' } })
    .png()
    .toBuffer();
  const photo = (await upload(picture)).file.Photo.Sizes.thumbnail.Url;
  expect((await fetch(photo)).headers.get('content-type')).toBe('image/jpeg');

  const values = await draft(styleId);
  const first = await send({ ...values, productId, photourl_1: photo });
  expect(first.body).toEqual({ isDuplicateSubmission: false, hasErrors: false, formErrors: {} });
  const { reviews, totalSearchResults } = await list();
  expect(totalSearchResults).toBe(before + 1);
  expect(reviews[0]).toMatchObject({
    title: 'Soft',
    rating: 4,
    userNickname: 'Mina22',
    photos: [{ normalUrl: photo }],
  });
  expect((await send({ ...values, productId })).body.isDuplicateSubmission).toBe(true);
});

test('refuses invalid reviews, unknown products and files that are not photos', async () => {
  const { productId, styleId } = chosen();
  const values = await draft(styleId);
  const { body } = await send({ ...values, productId, reviewtext: 'Short', usernickname: 'Mina !' });
  expect(Object.keys(body.formErrors)).toEqual(['reviewtext', 'usernickname']);
  expect((await send({ ...values, productId: styleId })).status).toBe(404);
  expect((await send({ ...values, productId, photourl_1: 'https://elsewhere.example/1.jpg' })).status).toBe(400);
  expect((await send({ productId, rating: 4 })).status).toBe(400);
  expect((await upload(Buffer.from('no picture'))).file).toMatchObject({ HasErrors: true });
});
