import { useFocusEffect } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useCallback, useEffect, useRef } from 'react';
import { useStore } from 'react-redux';

import { analyticViewItemListEvent } from '@/analytics/events';
import { PAGE_SIZE } from '@/constants/app';
import { TAB, type Tab } from '@/constants/navigation';
import type { RouteParams } from '@/routing/routeParams';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { selectIsSignedIn } from '@/store/authentication/loginStatus';
import { selectContentRound } from '@/store/network';
import {
  getProductList,
  type ListSource,
  type ProductListItem,
  resetFiltersApplied,
  resetPLP,
  setSearchTerm,
  splitAppliedFilters,
} from '@/store/PLP';
import { fetchSubCategories, resetTabSubcategories } from '@/store/shop/subCategories';
import { STATUS } from '@/store/status';

interface ShownList {
  tab: Tab;
  /** Missing in the results of a search. */
  categoryId?: string;
  searchTerm: string | null;
}

interface ListOwner extends ShownList {
  navigation: StackNavigationProp<RouteParams>;
  isFromDeepLinking: boolean;
}

const isSameList = (one: ListSource | null, other: ListSource) =>
  one?.tab === other.tab &&
  (one?.categoryId || '') === (other.categoryId || '') &&
  (one?.searchTerm || '') === (other.searchTerm || '');

/**
 * Loads the product list for the focused screen. There is one list for the whole app: on refocus it is
 * kept, unless another screen has replaced it.
 */
export function useCategoryList({ navigation, tab, categoryId, searchTerm, isFromDeepLinking }: ListOwner) {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const filters = useAppSelector(({ PLP }) => PLP.filtersApplied);
  const isSignedIn = useAppSelector(selectIsSignedIn);
  const contentRound = useAppSelector(selectContentRound);

  // Order matters: these two effects reset the list, so they must run before the one that loads it.
  const lastSignedIn = useRef(isSignedIn);
  useEffect(() => {
    if (lastSignedIn.current === isSignedIn) return;
    lastSignedIn.current = isSignedIn;
    // Wishlist state and member prices have changed: reload, but keep the search term.
    const { home, shop } = store.getState().PLP;
    dispatch(resetPLP({}));
    dispatch(setSearchTerm({ tab: TAB.HOME, searchTerm: home.searchTerm }));
    dispatch(setSearchTerm({ tab: TAB.SHOP, searchTerm: shop.searchTerm }));
  }, [dispatch, isSignedIn, store]);

  const isFirstLinked = useRef(true);
  useEffect(() => {
    if (!isFromDeepLinking) return;
    const { productList, status } = store.getState().PLP;
    // Don't reset a list that is still empty: it would lose the sort order chosen for it.
    if (isFirstLinked.current || productList.length || status === STATUS.FETCHING) dispatch(resetPLP());
    isFirstLinked.current = false;
  }, [categoryId, dispatch, isFromDeepLinking, store]);

  const hasBeenLeft = useRef(false);
  useEffect(
    () =>
      navigation.addListener('blur', () => {
        hasBeenLeft.current = true;
      }),
    [navigation],
  );

  const load = useCallback(() => {
    const list = { tab, categoryId, searchTerm };
    const { PLP } = store.getState();
    const isInUse = PLP.productList.length > 0 || PLP.status === STATUS.FETCHING;
    if (!isFromDeepLinking && isInUse && !isSameList(PLP.source, list)) dispatch(resetFiltersApplied());

    const { status, filtersApplied } = store.getState().PLP;
    if (status === STATUS.FETCHING) return;
    void dispatch(getProductList({ ...list, page: 0, ...splitAppliedFilters(filtersApplied) }));
  }, [categoryId, dispatch, isFromDeepLinking, searchTerm, store, tab]);

  useFocusEffect(
    useCallback(() => {
      if (categoryId || searchTerm) load();
      // The category was reset while another screen was focused. A deep link's category is still loading.
      else if (hasBeenLeft.current && !isFromDeepLinking) navigation.popToTop();
      // Other filters, or another customer, mean another list; a failed one follows with a connection or a session.
      // eslint-disable-next-line react-hooks/exhaustive-deps
    }, [categoryId, filters, isFromDeepLinking, contentRound, isSignedIn, load, navigation, searchTerm]),
  );

  useFocusEffect(
    useCallback(() => {
      if (categoryId) void dispatch(fetchSubCategories({ categoryId, tab }));
      if (tab === TAB.SHOP && store.getState().subCategories.home.categoryId) {
        dispatch(resetTabSubcategories({ tab: TAB.HOME }));
      }
      // eslint-disable-next-line react-hooks/exhaustive-deps
    }, [categoryId, contentRound, dispatch, store, tab]),
  );

  return load;
}

interface ReportedList extends ShownList {
  categoryName: string;
  products: readonly ProductListItem[];
  page: number;
  allItemsFetched: boolean;
}

/** Reports the list when it is first shown and after each further page. */
export function useListViews(list: ReportedList): { reportAgain: () => void } {
  const { products, page } = list;
  /** Category or term of the list that was reported last: the screen goes on to others. */
  const reported = useRef<string | null>(null);
  const latest = useRef(list);
  useEffect(() => {
    latest.current = list;
  });
  const report = useCallback(() => {
    const { categoryId, searchTerm, categoryName, products: shown } = latest.current;
    analyticViewItemListEvent(categoryId, searchTerm ?? undefined, categoryName, shown);
  }, []);

  useFocusEffect(
    useCallback(() => {
      const { categoryId, searchTerm } = latest.current;
      const shown = categoryId || searchTerm;
      if (!products.length || reported.current === shown) return;
      reported.current = shown;
      report();
    }, [products, report]),
  );
  useFocusEffect(
    useCallback(() => {
      const { allItemsFetched, products: shown } = latest.current;
      if (page > 0 && !allItemsFetched && shown.length > PAGE_SIZE) report();
    }, [page, report]),
  );

  return {
    reportAgain: () => {
      reported.current = null;
    },
  };
}
