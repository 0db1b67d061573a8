import { createSlice } from '@reduxjs/toolkit';

export { validateLocationAccess } from '../upcoming/stores';

interface OpenProductOptions {
  productId: string;
  storeInPocket?: boolean;
  navigation?: object;
  navParams?: Record<string, unknown>;
}

export const PDPSlice = createSlice({ name: 'PDP', initialState: {}, reducers: {} });

export const fetchProduct =
  (_options: OpenProductOptions) => async (): Promise<{ primaryCategoryId: string } | false> =>
    false;
