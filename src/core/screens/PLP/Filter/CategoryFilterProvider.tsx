import { createContext, type ReactNode, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';

import type { Tab } from '@/constants/navigation';
import type { ChosenRefinements } from '@/domain/product';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { selectReloadKey } from '@/store/network';
import {
  getProductList,
  getTemporalFilteredProductList,
  resetFiltersApplied,
  resetTemporalFilters,
  setAppliedFilters,
  splitAppliedFilters,
} from '@/store/PLP';
import { STATUS } from '@/store/status';

interface CategoryFilters {
  /** The selected values by attribute. The product list changes only after `applyAllFilters` or `clearFilter`. */
  chosen: ChosenRefinements;
  /** True while the hit count is loading. */
  isLoading: boolean;
  /** Selects a value, or deselects it. */
  applyFilterOption: (value: string, attribute: string) => void;
  clearFilter: () => void;
  /** Applies the selection to the product list. */
  applyAllFilters: () => void;
}

const CategoryFilterContext = createContext<CategoryFilters | undefined>(undefined);

export function useCategoryFilters(): CategoryFilters {
  const filters = useContext(CategoryFilterContext);
  if (!filters) throw new Error('useCategoryFilters must be used within a CategoryFilterProvider');
  return filters;
}

/** Attributes that allow only one value at a time. */
const SINGLE_CHOICE = ['price'];

/** Returns the selection after a press on a value. */
export function toggleOption(chosen: ChosenRefinements, attribute: string, value: string): ChosenRefinements {
  const { [attribute]: current = [], ...others } = chosen;
  const isChosen = current.includes(value);
  if (SINGLE_CHOICE.includes(attribute)) return isChosen ? others : { ...others, [attribute]: [value] };
  const values = isChosen ? current.filter((one) => one !== value) : [...current, value];
  return values.length ? { ...others, [attribute]: values } : others;
}

interface CategoryFilterProviderProps {
  tab: Tab;
  /** True for search results, which aren't limited to a category. */
  isSearch: boolean;
  children: ReactNode;
}

/** Holds the filters that are selected but not yet applied, and requests the number of matching products. */
export function CategoryFilterProvider({ tab, isSearch, children }: CategoryFilterProviderProps) {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const isLoading = useAppSelector(({ PLP }) => PLP.status === STATUS.FETCHING);
  const reloadKey = useAppSelector(selectReloadKey);
  const [chosen, setChosen] = useState(() => splitAppliedFilters(store.getState().PLP.filtersApplied).filtersApplied);
  /** The latest selection, even before `chosen` is updated. Null once the filter screens are closed. */
  const latest = useRef<ChosenRefinements | null>(chosen);

  useEffect(() => {
    latest.current ??= {};
    return () => {
      latest.current = null;
      dispatch(resetTemporalFilters());
    };
  }, [dispatch]);

  const request = () => {
    const { PLP, subCategories } = store.getState();
    return {
      tab,
      categoryId: isSearch ? undefined : subCategories[tab].categoryId,
      searchTerm: PLP[tab].searchTerm,
      sortBy: PLP.filtersApplied.sortBy,
      page: 0,
    };
  };
  const count = (filtersApplied: ChosenRefinements) =>
    dispatch(getTemporalFilteredProductList({ ...request(), filtersApplied }));
  const choose = (next: ChosenRefinements) => {
    latest.current = next;
    setChosen(next);
  };

  const countAgain = useEffectEvent(() => {
    if (store.getState().PLP.isRefining) count(latest.current ?? chosen);
  });
  // The last count may have failed while there was no connection.
  useEffect(() => {
    if (reloadKey) countAgain();
  }, [reloadKey]);

  const value = {
    chosen,
    isLoading,
    applyFilterOption: (option: string, attribute: string) => {
      const next = toggleOption(latest.current ?? chosen, attribute, option);
      choose(next);
      count(next);
    },
    clearFilter: async () => {
      choose({});
      const { filtersApplied } = store.getState().PLP;
      if (Object.keys(filtersApplied).length) {
        const { sortBy } = filtersApplied;
        dispatch(resetFiltersApplied());
        if (sortBy) dispatch(setAppliedFilters({ sortBy }));
        // The response with the unfiltered list contains the hit count, so no separate request is needed. If the request
        // has failed, count nevertheless: a failed count is repeated when the connection returns.
        const answer = await dispatch(getProductList(request()));
        const isCounted = getProductList.fulfilled.match(answer) && !Object.keys(latest.current ?? {}).length;
        if (!latest.current || isCounted) return;
      }
      count(latest.current ?? {});
    },
    applyAllFilters: () => {
      const { sortBy } = store.getState().PLP.filtersApplied;
      dispatch(setAppliedFilters({ ...(latest.current ?? chosen), ...(sortBy && { sortBy }) }));
    },
  };

  return <CategoryFilterContext value={value}>{children}</CategoryFilterContext>;
}
