import { act, render, screen } from '@testing-library/react-native';
import { createElement, useState } from 'react';
import { Provider } from 'react-redux';

import type { AreaMapProps, MapRegion } from '@/platform/areaMapTypes';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { fetchStores, selectNearestStore, showCityOf } from '@/store/stores/storeLocator';

import { StoreMap } from './StoreMap';

// No store is near.
const mockPosition = { latitude: 45, longitude: -80 };
jest.mock('@/platform/location', () => ({
  locationPermission: async () => 'granted',
  requestLocationPermission: async () => 'granted',
  getCurrentPosition: async () => mockPosition,
}));

/** While another screen covers the map, Android ignores new regions, and later shows the old region again. */
function MockCoveredMap({ region }: AreaMapProps) {
  const [first] = useState(region);
  return createElement('Map', { region: first });
}
jest.mock('@/core/shared/loadedLater', () => ({ loadedLater: () => MockCoveredMap }));

setUpSandboxApp();

test('shows the chosen city, although the map was covered by the message that no store is near', async () => {
  await store.dispatch(fetchStores());
  await render(
    <Provider store={store}>
      <StoreMap />
    </Provider>,
  );
  const shown = () => screen.UNSAFE_getByType('Map' as never).props.region as MapRegion;
  expect(shown()).toMatchObject(mockPosition);
  const nearest = selectNearestStore(store.getState())!;
  expect(nearest.city).toBe('Toronto');
  await act(async () => void store.dispatch(showCityOf(nearest)));
  expect(shown().latitude).toBeCloseTo(43.7, 0);
  expect(shown().longitude).toBeCloseTo(-79.4, 0);
});
