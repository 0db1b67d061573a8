import { createAsyncThunk } from '@reduxjs/toolkit';

import { isTovrin } from '@/config/brand';
import type { ProductListItem } from '@/domain/product';
import { NavigationService } from '@/routing/NavigationService';
import { mapSFToSearchResults, search } from '@/services/product/search';

import type { ThunkTypes } from '..';
import { withErrorToast } from '../requests';

interface Page {
  searchTerm: string;
  /** Counted from 0. */
  page?: number;
}

const productsOf = (type: string, category: string, failure: string) =>
  createAsyncThunk<ProductListItem[], Page, ThunkTypes>(type, ({ searchTerm, page = 0 }, { dispatch, getState }) => {
    const read = async () => {
      const { data } = await search(searchTerm, `${isTovrin() ? 'tvr' : 'kst'}_${category}`, page + 1);
      return mapSFToSearchResults(data || {}, getState().productBadges).items;
    };
    return withErrorToast(dispatch, 'LoyaltyActions', failure, read, NavigationService.sameScreen());
  });

/** Loads one page of the products that members may buy early. */
export const getEarlyAccessProductsList = productsOf(
  'Rewards/getEarlyAccessProducts',
  'early_access',
  'fetchEarlyAccessLists',
);

/** Loads one page of the products with a member price. */
export const getMemberPriceProductsList = productsOf(
  'Rewards/getMemberPriceProducts',
  'member_price',
  'fetchMemberPricesLists',
);
