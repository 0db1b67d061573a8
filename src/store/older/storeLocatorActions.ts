import type { NativeSyntheticEvent, TextInputSubmitEditingEventData } from 'react-native';

import type { StoreWithStock } from '@/domain/stores';
import { findStoresWithProduct as searchStores, Stores } from '@/services/stores/stores';

import type { AppThunk } from '..';
import { receiveStoresWithProduct, requestStoresWithProduct } from './productActions';

export * from './storeLocator';
export { updateLocationAccess, updateLocationPermission } from './storeLocator2';

/**
 * Finds stores and their stock of a size. Searches near the place typed into a search field or, if the field is empty,
 * near a position.
 */
export const findStoresWithProduct =
  (
    sku: string,
    longitude?: number,
    latitude?: number,
    typed?: NativeSyntheticEvent<Pick<TextInputSubmitEditingEventData, 'text'>>,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const place = typed?.nativeEvent.text.trimEnd() ?? '';
    dispatch(requestStoresWithProduct());
    const { data } = await searchStores<StoreWithStock>(sku, longitude, latitude, place);
    dispatch(receiveStoresWithProduct(new Stores(data).stores));
  };
