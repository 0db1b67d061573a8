/*
 * Runs the visual search thunks on the app's real store against a sandbox server, and checks the
 * older slice, the stored keys and the calls of `navigate`. Navigation is replaced by a function
 * that does nothing, so a test sees which screen would open without opening it.
 */
import '@/app/wire';

import { initializeAppConfig, initializeAppFeatureFlags } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { NavigationService } from '@/routing/NavigationService';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';

import { store } from '..';
import { fetchFeatureFlags } from '../featureFlags';
import { SyteActions } from '.';

const app = setUpSandboxApp();
const slot = () => store.getState().syte;
const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation(() => undefined);

// `mockClear` forgets the recorded calls but keeps the replacement, so each test counts its calls
// of `navigate` from zero.
beforeEach(async () => {
  await app.reset();
  navigate.mockClear();
});

it('stores the results of a picture, and opens a "not found" screen if there are none', async () => {
  const { id } = app.sandbox.world.catalogue.products.find(
    ({ isSearchable, style }) => isSearchable && style.brand === 'kestrine' && style.kind === 'dress',
  )!;
  const picture = `${app.sandbox.url}/pictures/products/${id}/worn.jpg`;
  // Warm up the service: its first search indexes the catalogue, which can take longer than the app's timeout.
  await fetch(
    `${app.sandbox.url}/visual-search/offers/bb?imageUrl=${picture}&account_id=sandbox&sig=sandbox&feed=kestrine_en`,
  );
  await store.dispatch(SyteActions.fetchBoundsByURL(picture));
  expect(navigate).not.toHaveBeenCalled();
  expect(store.getState().ShopSimilar.imageUrl).toBe(picture);
  expect(slot().searchResults.length).toBeGreaterThan(0);
  // The comparison with the first found product shows that the search selects an item by itself.
  expect(slot()).toMatchObject({ loading: false, selectedProduct: slot().productsFound[0] });

  // The slice still holds the results of the first picture here, so the empty lists below prove
  // that a failed search removes them.
  await store.dispatch(SyteActions.fetchBoundsByURL(`${app.sandbox.url}/pictures/missing.jpg`));
  expect(navigate).toHaveBeenCalledWith('ModalsStack', { screen: 'SytePageNotFound' });
  expect(slot()).toMatchObject({ loading: false, productsFound: [], searchResults: [] });
});

it('shows the invitation to visual search once a day, and opens the gallery otherwise', async () => {
  // The invitation depends on a feature flag in the store, so the flags must be loaded before the
  // first call.
  await initializeAppConfig();
  await initializeAppFeatureFlags();
  await store.dispatch(fetchFeatureFlags());
  const call = () => store.dispatch(SyteActions.navigateToSyteGallery(true, 'search-bar'));
  await removeItem(StorageKeys.DateSytePopupLastOpened);
  await call();
  expect(slot().isPopupVisibleOnSearch).toBe(true);
  expect(navigate).not.toHaveBeenCalled();
  // The thunk compares days as strings, which works only because year, month and day have a fixed
  // width and stand in this order.
  expect(await getItem(StorageKeys.DateSytePopupLastOpened)).toMatch(/^\d{4}-\d\d-\d\d$/);

  // The stored day is now today, so the second call skips the invitation and opens the gallery.
  store.dispatch(SyteActions.closePopup());
  await call();
  expect(navigate).toHaveBeenCalledTimes(1);

  // Without a stored day the invitation would be due again. Only the second key, read as JSON,
  // prevents it here.
  await removeItem(StorageKeys.DateSytePopupLastOpened);
  await setItem(StorageKeys.SytePopupDisabled, 'true');
  await call();
  // The count includes the call above, because the mock isn't cleared within a test.
  expect(navigate).toHaveBeenCalledTimes(2);
  expect(slot().isPopupVisibleOnSearch).toBe(false);
});
