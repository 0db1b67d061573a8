import { openTestShop } from './testShop';

const shop = openTestShop();
const ask = async (path: string) => (await shop.ask('GET', `gateway/gcf/${path}`)).body;
const list = (query: string) =>
  ask(`bvGetRatings?filterRating=[]&offset=0&country=CA&brand=kestrine&${query}`) as Promise<{
    reviews: { id: string; rating: number; title: string; reviewText: string; locale: string; photos: object[] }[];
    totalSearchResults: number;
  }>;

it('the review summary of one colour includes the reviews of all colours', async () => {
  const summary = await ask('bvGetGraphInfo?productId=10124015');
  const { reviews, totalSearchResults } = await list('productId=10124&keyword=&sortByDate=desc&limit=100');
  expect(reviews).toHaveLength(totalSearchResults);
  expect(summary.reviewCount).toBe(totalSearchResults);
  const stars = reviews.reduce((sum, { rating }) => sum + rating, 0);
  expect(summary.averageRating).toBeCloseTo(stars / totalSearchResults, 0);

  const gallery = await ask('bvGetProductPhotoGallery?productId=10264007&locale=en_CA&brand=kestrine');
  for (const { reviewId } of gallery.photos) expect(gallery.reviews[reviewId].photos.length).toBeGreaterThan(0);
});

it('ignores case and accents when searching reviews', async () => {
  const { reviews } = await list('productId=10264&keyword=DEJA&sortByRating=asc&limit=50');
  expect(reviews.length).toBeGreaterThan(0);
  for (const { locale, title, reviewText } of reviews) {
    expect(locale).toBe('fr_CA');
    expect(`${title} ${reviewText}`).toMatch(/déjà/i);
  }
});
