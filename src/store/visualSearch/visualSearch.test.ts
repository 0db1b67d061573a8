import { File, Paths } from 'expo-file-system';
import * as ImagePicker from 'expo-image-picker';
import { Linking } from 'react-native';
import sharp from 'sharp';

import { FilterType, PriceBracket, SortOption, type SyteOffer } from '@/domain/visualSearch';
import type { PhotoResult } from '@/platform/photoTypes';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { SyteAPI } from '@/services/visualSearch/SyteAPI';

import { store } from '..';
import { setUID } from '../profile';
import { ToastReset } from '../toasts';
import {
  activeFiltersSelector,
  applyFilter,
  brandFiltersSelector,
  cleanShopSimilar,
  colorFiltersSelector,
  displayResultsSelector,
  fetchBoundsByURL,
  fetchInpirationGallery,
  fetchProductOffers,
  filteredResultsCountSelector,
  priceFiltersSelector,
  resetFilters,
  restoreSearch,
  saveSearch,
  selectSimilarImage,
  sizeFiltersSelector,
  takePhoto,
  toggleFilter,
  updateSort,
  uploadPhoto,
} from '.';

const mockPhoto = { answer: { outcome: 'cancelled' } as PhotoResult };
jest.mock('@/platform/photos', () => ({
  takePhoto: () => Promise.resolve(mockPhoto.answer),
  pickPhoto: () => Promise.resolve(mockPhoto.answer),
}));

const app = setUpSandboxApp();

// Warm up the service: on a busy machine its first search may take longer than the app's timeout.
beforeAll(() => fetch(`${app.sandbox.url}/visual-search/offers/bb?imageUrl=${pictureOf('bag', 'Black')}&${ACCOUNT}`));

beforeEach(async () => {
  await app.reset();
  store.dispatch(cleanShopSimilar());
});

const ACCOUNT = 'account_id=sandbox&sig=sandbox&feed=kestrine_en';
const slot = () => store.getState().ShopSimilar;
const shown = () => displayResultsSelector(store.getState());
const productOf = ({ sku }: { sku: string }) => app.sandbox.world.catalogue.productById.get(sku)!;
const kindsOf = (offers: readonly SyteOffer[]) => offers.map((offer) => productOf(offer).style.kind);
const coloursOf = (offers: readonly SyteOffer[]) => offers.map((offer) => productOf(offer).colour.family);

/** Address of the picture of the first product of this kind and colour. */
function pictureOf(kind: string, colour: string): string {
  const { id } = app.sandbox.world.catalogue.products.find(
    ({ isSearchable, style, colour: { family } }) =>
      isSearchable && style.brand === 'kestrine' && style.kind === kind && family === colour,
  )!;
  return `${app.sandbox.url}/pictures/products/${id}/worn.jpg`;
}

it('finds red dresses with the picture of a red dress, given as an address or as a photo', async () => {
  const picture = pictureOf('dress', 'Red');
  await store.dispatch(fetchBoundsByURL(picture));
  expect(slot().selectedProduct).toBe(slot().productsFound[0]);
  expect(kindsOf(shown()).slice(0, 6)).toEqual(Array(6).fill('dress'));
  expect(coloursOf(shown()).slice(0, 2)).toEqual(['Red', 'Red']);

  // Like a phone's library, returns the photo lying on its side, with the rotation as metadata.
  const photo = sharp(await (await fetch(`${picture}?sw=600`)).arrayBuffer()).rotate(270);
  const { uri } = new File(Paths.cache, 'dress.jpg');
  new File(uri).write(await photo.withMetadata({ orientation: 6 }).toBuffer());
  const permission = { granted: true } as ImagePicker.PermissionResponse;
  jest.spyOn(ImagePicker, 'requestMediaLibraryPermissionsAsync').mockResolvedValue(permission);
  const assets = [
    { uri, width: 600, height: 900, base64: Buffer.from(await new File(uri).bytes()).toString('base64') },
  ];
  jest.spyOn(ImagePicker, 'launchImageLibraryAsync').mockResolvedValue({ canceled: false, assets });
  const { pickPhoto } = jest.requireActual<typeof import('@/platform/photos')>('@/platform/photos');
  mockPhoto.answer = await pickPhoto({ base64: true });
  store.dispatch(selectSimilarImage(picture));
  await store.dispatch(uploadPhoto());
  expect(slot().productsFound).toEqual([]);
  await waitUntil(() => slot().status === 'SUCCESS');
  expect(slot()).toMatchObject({ imageUrl: null, uploadedImageUrl: expect.stringMatching(/^data:image\/png;base64,/) });
  expect(kindsOf(shown()).slice(0, 6)).toEqual(Array(6).fill('dress'));
  expect(coloursOf(shown())[0]).toBe('Red');
  store.dispatch(selectSimilarImage(picture));
  expect(slot()).toMatchObject({ imageUrl: picture, uploadedImageUrl: null });
});

it('searches only the cropped part of the picture', async () => {
  await store.dispatch(fetchBoundsByURL(pictureOf('tshirt', 'White')));
  expect(kindsOf(shown())[0]).toBe('tshirt');

  const product = slot().selectedProduct!;
  // Search the part of the picture below the shirt.
  await store.dispatch(fetchProductOffers({ product, crop: { left: 0.25, top: 0.78, width: 0.8, height: 1 } }));
  expect(['pants', 'jeans']).toContain(kindsOf(shown())[0]);
  const query = new URLSearchParams(app.sentTo('/offers?').at(-1)!.path.split('?')[1]);
  expect(atob(query.get('crop')!)).toBe('{"unit":"%","x":0.25,"y":0.78,"x2":0.8,"y2":1}');
  expect(query.get('force_cats')).toBe('general');

  await store.dispatch(fetchProductOffers({ product, crop: null }));
  expect(kindsOf(shown())[0]).toBe('tshirt');
});

it('ignores the responses of a replaced or closed search', async () => {
  app.sandbox.settings.delayMs = 400;
  const older = store.dispatch(fetchBoundsByURL(pictureOf('dress', 'Red')));
  await waitUntil(() => app.sentTo('/offers/bb').length === 1);
  await new Promise((resolve) => setTimeout(resolve, 100));
  app.sandbox.settings.delayMs = 0;
  await store.dispatch(fetchBoundsByURL(pictureOf('bag', 'Black')));
  const found = slot();
  await older;
  expect(slot()).toBe(found);
  expect(kindsOf(shown())[0]).toBe('bag');

  const left = store.dispatch(fetchBoundsByURL(pictureOf('dress', 'Red')));
  store.dispatch(cleanShopSimilar());
  await left;
  expect(slot()).toMatchObject({ status: 'DEFAULT', productsFound: [], searchResults: [] });
});

it('continues an interrupted search when the customer returns to its page', async () => {
  const picture = pictureOf('dress', 'Red');
  const pending = store.dispatch(fetchBoundsByURL(picture));
  store.dispatch(selectSimilarImage(picture));
  const left = store.dispatch(saveSearch('first page'));
  store.dispatch(cleanShopSimilar());
  await pending;

  // The customer has signed in meanwhile.
  store.dispatch(setUID('member'));
  store.dispatch(restoreSearch(left));
  await waitUntil(() => slot().status === 'SUCCESS');
  expect(slot().imageUrl).toBe(picture);
  expect(kindsOf(shown())[0]).toBe('dress');

  const newer = pictureOf('bag', 'Black');
  store.dispatch(selectSimilarImage(newer));
  store.dispatch(restoreSearch(left));
  expect(slot().imageUrl).toBe(newer);

  // The newer search was shown on another page, for example in another tab.
  const membersSearch = store.dispatch(saveSearch('second page'));
  store.dispatch(restoreSearch(left));
  expect(slot().imageUrl).toBe(picture);

  store.dispatch(setUID('another member'));
  store.dispatch(restoreSearch(membersSearch));
  expect(slot().imageUrl).toBeNull();
  store.dispatch(setUID(undefined));
});

it("keeps the gallery's pictures when a search is closed", async () => {
  await store.dispatch(fetchInpirationGallery());
  const { inspirationGallery } = slot();
  expect(inspirationGallery.gallery_images.length).toBeGreaterThanOrEqual(9);
  store.dispatch(cleanShopSimilar());
  expect(slot().inspirationGallery).toEqual(inspirationGallery);
});

it.each([
  ['library', uploadPhoto, ['Permission Denied', 'Unable to upload photo']],
  ['camera', takePhoto, ['Unable to upload photo', 'Permission Denied']],
])(
  'shows a message if getting a photo from the %s fails, and opens the settings if the permission is denied',
  async (_, getPhoto, messages) => {
    store.dispatch(ToastReset());
    const openSettings = jest.spyOn(Linking, 'openSettings').mockReset().mockResolvedValue();
    jest.spyOn(console, 'error').mockImplementation(() => undefined);
    mockPhoto.answer = { outcome: 'cancelled' };
    await store.dispatch(getPhoto());
    expect(store.getState().app.toasts).toEqual([]);
    mockPhoto.answer = { outcome: 'refused' };
    await store.dispatch(getPhoto());
    expect(openSettings).toHaveBeenCalledTimes(1);
    mockPhoto.answer = { outcome: 'failed', reason: 'unreadable' };
    await store.dispatch(getPhoto());
    expect(openSettings).toHaveBeenCalledTimes(1);
    expect(store.getState().app.toasts.map(({ text }) => text)).toEqual(messages);
    expect(slot().status).toBe('DEFAULT');
  },
);

it('leaves out a found item without a position, and searches for the next one', async () => {
  const item = { b0: [0.1, 0.2], b1: [0.5, 0.6], center: [0.3, 0.4], offers: 'https://search.example/offers?crop=2' };
  const bounds = [{ ...item, center: undefined, offers: undefined }, item];
  jest.spyOn(SyteAPI, 'get').mockResolvedValueOnce({ data: { bounds } });
  await store.dispatch(fetchBoundsByURL('photo.jpg'));
  expect(slot().productsFound).toEqual([{ ...item, offers: { crop: '2' } }]);
  expect(app.sentTo('/offers?').at(-1)?.path).toContain('crop=2');
});

it('a search ends without results when the service is down', async () => {
  app.sandbox.settings.down = ['visual-search'];
  await store.dispatch(fetchBoundsByURL(pictureOf('dress', 'Red')));
  expect(slot()).toMatchObject({ status: 'SUCCESS', productsFound: [], selectedProduct: null, searchResults: [] });
});

describe('with a few products', () => {
  const offer = (sku: string, floatPrice: unknown, data: object | undefined) => ({
    id: sku,
    sku,
    imageUrl: `${sku}.jpg`,
    price: `$${String(floatPrice)}`,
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

  const choose = async () => {
    const { adapter } = SyteAPI.defaults;
    SyteAPI.defaults.adapter = (config) =>
      Promise.resolve({ data: { ads }, status: 200, statusText: '', headers: {}, config });
    const item = { b0: [0, 0], b1: [1, 1], center: [0.5, 0.5], offers: { crop: '1' } } as const;
    await store.dispatch(fetchProductOffers({ product: item as never }));
    SyteAPI.defaults.adapter = adapter;
  };
  beforeEach(choose);
  const ids = () => shown().map(({ sku }) => sku);

  it('leaves out products without a price or data, and sorts the others', async () => {
    expect(ids()).toEqual(['a', 'b', 'c', 'd']);
    store.dispatch(updateSort(SortOption.LowToHigh));
    expect(ids()).toEqual(['c', 'a', 'd', 'b']);
    store.dispatch(updateSort(SortOption.HighToLow));
    expect(ids()).toEqual(['b', 'a', 'd', 'c']);
    await choose();
    expect(ids()).toEqual(['a', 'b', 'c', 'd']);
  });

  it('filters the results only after the selection is applied', async () => {
    const state = store.getState;
    const names = (filters: { name: string; count: number }[]) => filters.map(({ name, count }) => `${name} ${count}`);
    expect(names(sizeFiltersSelector(state()))).toEqual(['28x30 1', 'XXS 1', 'M 2', 'L 2']);
    expect(names(priceFiltersSelector(state()))).toEqual(['$0 - $20 1', '$20 - $40 2', '$40 - $60 1']);
    expect(names(colorFiltersSelector(state()))).toEqual(['Red 2', 'Blue 1']);
    expect(names(brandFiltersSelector(state()))).toEqual(['One 2']);

    const medium = { type: FilterType.size, name: 'M', count: 2 };
    const large = { ...medium, name: 'L' };
    store.dispatch(toggleFilter(medium));
    store.dispatch(toggleFilter(large));
    store.dispatch(toggleFilter({ type: FilterType.price, name: PriceBracket.TwentyToForty, count: 2 }));
    expect(filteredResultsCountSelector(state())).toBe(2);
    expect(ids()).toHaveLength(4);
    store.dispatch(applyFilter());
    expect(ids()).toEqual(['a', 'd']);

    store.dispatch(toggleFilter(large));
    expect(filteredResultsCountSelector(state())).toBe(1);
    store.dispatch(resetFilters());
    expect(activeFiltersSelector(state())).toHaveLength(3);

    // Search for another item in the picture.
    await choose();
    expect(ids()).toHaveLength(4);
    expect(activeFiltersSelector(state())).toEqual([]);
  });
});
