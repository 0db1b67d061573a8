import { FilterType, PriceBracket, SortOption, type SyteOffer } from '@/domain/visualSearch';
import type { PhotoAnswer } from '@/platform/photoTypes';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

const mockPhoto = { answer: { outcome: 'cancelled' } as PhotoAnswer };
jest.mock('@/platform/photos', () => ({
  takePhoto: () => Promise.resolve(mockPhoto.answer),
  pickPhoto: () => Promise.resolve(mockPhoto.answer),
}));

const { app, m } = setUpSandboxApp(() => ({
  ...jest.requireActual<typeof import('@/routing/NavigationService')>('@/routing/NavigationService'),
  SyteActions: jest.requireActual<typeof import('./syteActions')>('./syteActions'),
  ...jest.requireActual<typeof import('..')>('..'),
  ...jest.requireActual<typeof import('.')>('.'),
  ...jest.requireActual<typeof import('@/services/visualSearch/SyteAPI')>('@/services/visualSearch/SyteAPI'),
  Linking: jest.requireActual<typeof import('react-native')>('react-native').Linking,
}));

// On a busy machine the service's first look at its catalogue may take longer than the app waits.
beforeAll(() => fetch(`${app.sandbox.url}/visual-search/offers/bb?imageUrl=${pictureOf('bag', 'Black')}&${ACCOUNT}`));

beforeEach(async () => {
  await app.reset();
  m.store.dispatch(m.cleanShopSimilar());
});

const ACCOUNT = 'account_id=sandbox&sig=sandbox&feed=kestrine_en';
const slot = () => m.store.getState().ShopSimilar;
const shown = () => m.displayResultsSelector(m.store.getState());
const productOf = ({ sku }: { sku: string }) => app.sandbox.world.catalogue.productById.get(sku)!;
const kindsOf = (offers: readonly SyteOffer[]) => offers.map((offer) => productOf(offer).style.kind);
const coloursOf = (offers: readonly SyteOffer[]) => offers.map((offer) => productOf(offer).colour.family);

/** The picture of the first product of this kind and colour. */
function pictureOf(kind: string, colour: string): string {
  const { id } = app.sandbox.world.catalogue.products.find(
    ({ isSearchable, style, colour: { family } }) =>
      isSearchable && style.brand === 'kestrine' && style.kind === kind && family === colour,
  )!;
  return `${app.sandbox.url}/pictures/products/${id}/worn.jpg`;
}

it('finds red dresses by the picture of one, whether it comes by its address or as a photo', async () => {
  const picture = pictureOf('dress', 'Red');
  await m.store.dispatch(m.fetchBoundsByURL(picture));
  expect(slot().selectedProduct).toBe(slot().productsFound[0]);
  expect(kindsOf(shown()).slice(0, 6)).toEqual(Array(6).fill('dress'));
  expect(coloursOf(shown()).slice(0, 2)).toEqual(['Red', 'Red']);

  const bytes = await (await fetch(`${picture}?sw=600`)).arrayBuffer();
  mockPhoto.answer = { outcome: 'photo', photo: { file: new Blob(), base64: Buffer.from(bytes).toString('base64') } };
  m.store.dispatch(m.cleanShopSimilar());
  await m.store.dispatch(m.uploadPhoto());
  await waitUntil(() => slot().status === 'SUCCESS');
  expect(slot()).toMatchObject({ imageUrl: null, uploadedImageUrl: expect.stringMatching(/^data:image\/png;base64,/) });
  expect(kindsOf(shown()).slice(0, 6)).toEqual(Array(6).fill('dress'));
  expect(coloursOf(shown())[0]).toBe('Red');
});

it('has a page for pictures in which nothing is found, for those who search without a page of results', async () => {
  const navigate = jest.spyOn(m.NavigationService, 'navigate').mockImplementation(() => undefined);
  await m.store.dispatch(m.SyteActions.fetchBoundsByURL(pictureOf('dress', 'Red')));
  expect(navigate).not.toHaveBeenCalled();
  await m.store.dispatch(m.SyteActions.fetchBoundsByURL(`${app.sandbox.url}/pictures/missing.jpg`));
  expect(navigate).toHaveBeenCalledWith('ModalsStack', { screen: 'SytePageNotFound' });
  navigate.mockRestore();
});

it('looks only at the part of the picture that was cut out', async () => {
  await m.store.dispatch(m.fetchBoundsByURL(pictureOf('tshirt', 'White')));
  expect(kindsOf(shown())[0]).toBe('tshirt');

  const product = slot().selectedProduct!;
  // Below the shirt.
  await m.store.dispatch(m.fetchProductOffers({ product, crop: { left: 0.25, top: 0.78, width: 0.8, height: 1 } }));
  expect(['pants', 'jeans']).toContain(kindsOf(shown())[0]);
  const query = new URLSearchParams(app.sentTo('/offers?').at(-1)!.path.split('?')[1]);
  expect(atob(query.get('crop')!)).toBe('{"unit":"%","x":0.25,"y":0.78,"x2":0.8,"y2":1}');
  expect(query.get('force_cats')).toBe('general');

  await m.store.dispatch(m.fetchProductOffers({ product, crop: null }));
  expect(kindsOf(shown())[0]).toBe('tshirt');
});

it('ignores the answers to a search that was replaced or left', async () => {
  app.sandbox.settings.delayMs = 400;
  const older = m.store.dispatch(m.fetchBoundsByURL(pictureOf('dress', 'Red')));
  await waitUntil(() => app.sentTo('/offers/bb').length === 1);
  await new Promise((resolve) => setTimeout(resolve, 100));
  app.sandbox.settings.delayMs = 0;
  await m.store.dispatch(m.fetchBoundsByURL(pictureOf('bag', 'Black')));
  const found = slot();
  await older;
  expect(slot()).toBe(found);
  expect(kindsOf(shown())[0]).toBe('bag');

  const left = m.store.dispatch(m.fetchBoundsByURL(pictureOf('dress', 'Red')));
  m.store.dispatch(m.cleanShopSimilar());
  await left;
  expect(slot()).toMatchObject({ status: 'DEFAULT', productsFound: [], searchResults: [] });
});

it('shows the search of a page again after one of a page above it, and goes on with it', async () => {
  const picture = pictureOf('dress', 'Red');
  const pending = m.store.dispatch(m.fetchBoundsByURL(picture));
  m.store.dispatch(m.selectSimilarImage(picture));
  const left = m.store.dispatch(m.leaveSearch());
  m.store.dispatch(m.cleanShopSimilar());
  await pending;

  m.store.dispatch(m.returnToSearch(left));
  await waitUntil(() => slot().status === 'SUCCESS');
  expect(slot().imageUrl).toBe(picture);
  expect(kindsOf(shown())[0]).toBe('dress');

  const newer = pictureOf('bag', 'Black');
  m.store.dispatch(m.selectSimilarImage(newer));
  m.store.dispatch(m.returnToSearch(left));
  expect(slot().imageUrl).toBe(newer);
});

it('keeps the pictures of the gallery, which may be open below, when a search is left', async () => {
  await m.store.dispatch(m.fetchInpirationGallery());
  const { inspirationGallery } = slot();
  expect(inspirationGallery.gallery_images.length).toBeGreaterThanOrEqual(9);
  m.store.dispatch(m.cleanShopSimilar());
  expect(slot().inspirationGallery).toEqual(inspirationGallery);
});

it('tells why there is no photo, and leads to the settings when it is not allowed', async () => {
  const openSettings = jest.spyOn(m.Linking, 'openSettings').mockResolvedValue();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  mockPhoto.answer = { outcome: 'refused' };
  await m.store.dispatch(m.uploadPhoto());
  expect(openSettings).toHaveBeenCalledTimes(1);
  mockPhoto.answer = { outcome: 'failed', reason: 'unreadable' };
  await m.store.dispatch(m.uploadPhoto());
  expect(m.store.getState().app.toasts.map(({ text }) => text)).toEqual([
    'Permission Denied',
    'Unable to upload photo',
  ]);
  expect(slot().status).toBe('DEFAULT');
});

it('ends without products when the service is down or nothing can be made of the picture', async () => {
  app.sandbox.settings.down = ['visual-search'];
  await m.store.dispatch(m.fetchBoundsByURL(pictureOf('dress', 'Red')));
  expect(slot()).toMatchObject({ status: 'SUCCESS', productsFound: [], selectedProduct: null, searchResults: [] });
});

describe('with a few products', () => {
  const offer = (sku: string, floatPrice: unknown, data: object | undefined) => ({
    id: sku,
    sku,
    floatPrice,
    original_data: data,
  });
  const ads = [
    offer('a', 40, { Size: '["M", "28x30", "XXS"]', Color_en: 'Red', Brand: 'One' }),
    offer('no price', undefined, { Size: '["M"]' }),
    offer('negative', -1, { Size: '["M"]' }),
    offer('no data', 10, undefined),
    offer('b', 40.01, { Size: 'M', Color_en: 'Blue', Brand: ' ' }),
    offer('c', 20, { Size: '["M", "L"]' }),
    offer('d', 40, { Size: '["L"]', Color_en: 'Red', Brand: 'One' }),
  ];

  beforeEach(async () => {
    const { adapter } = m.SyteAPI.defaults;
    m.SyteAPI.defaults.adapter = (config) =>
      Promise.resolve({ data: { ads }, status: 200, statusText: '', headers: {}, config });
    const item = { b0: [0, 0], b1: [1, 1], center: [0.5, 0.5], offers: { crop: '1' } } as const;
    await m.store.dispatch(m.fetchProductOffers({ product: item as never }));
    m.SyteAPI.defaults.adapter = adapter;
  });
  const ids = () => shown().map(({ sku }) => sku);

  it('leaves out only those that can not be shown, and sorts the others', () => {
    expect(ids()).toEqual(['a', 'b', 'c', 'd']);
    m.store.dispatch(m.updateSort(SortOption.LowToHigh));
    expect(ids()).toEqual(['c', 'a', 'd', 'b']);
    m.store.dispatch(m.updateSort(SortOption.HighToLow));
    expect(ids()).toEqual(['b', 'a', 'd', 'c']);
  });

  it('filters them once the choice is applied', () => {
    const state = m.store.getState;
    const names = (filters: { name: string; count: number }[]) => filters.map(({ name, count }) => `${name} ${count}`);
    expect(names(m.sizeFiltersSelector(state()))).toEqual(['28x30 1', 'XXS 1', 'M 2', 'L 2']);
    expect(names(m.priceFiltersSelector(state()))).toEqual(['$0 - $20 1', '$20 - $40 2', '$40 - $60 1']);
    expect(names(m.colorFiltersSelector(state()))).toEqual(['Red 2', 'Blue 1']);
    expect(names(m.brandFiltersSelector(state()))).toEqual(['One 2']);

    const medium = { type: FilterType.size, name: 'M', count: 2 };
    const large = { ...medium, name: 'L' };
    m.store.dispatch(m.toggleFilter(medium));
    m.store.dispatch(m.toggleFilter(large));
    m.store.dispatch(m.toggleFilter({ type: FilterType.price, name: PriceBracket.TwentyToForty, count: 2 }));
    expect(m.filteredResultsCountSelector(state())).toBe(2);
    expect(ids()).toHaveLength(4);
    m.store.dispatch(m.applyFilter());
    expect(ids()).toEqual(['a', 'd']);

    m.store.dispatch(m.toggleFilter(large));
    expect(m.filteredResultsCountSelector(state())).toBe(1);
    m.store.dispatch(m.resetFilters());
    expect(m.activeFiltersSelector(state())).toHaveLength(3);
  });
});
