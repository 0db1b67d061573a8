import { createSelector } from '@reduxjs/toolkit';

import { LETTER_SIZES_EN, LETTER_SIZES_FR, NUMBER_SIZES, OTHER_SIZES_EN, OTHER_SIZES_FR } from '@/constants/app';
import { FilterType, PriceBracket, SortOption, type SyteFilter, type SyteOffer } from '@/domain/visualSearch';
import { isFrench } from '@/localisation/locale';
import { applyFilters, getFiltersFromResults } from '@/services/visualSearch/filters';

import type { RootState } from '..';

const selectResults = ({ ShopSimilar }: RootState) => ShopSimilar.searchResults;

const ORDERS: Record<SortOption, (one: SyteOffer, other: SyteOffer) => number> = {
  MostSimilar: () => 0,
  LowToHigh: (one, other) => one.floatPrice - other.floatPrice,
  HighToLow: (one, other) => other.floatPrice - one.floatPrice,
};

/** The results, sorted and filtered as the customer has chosen. */
export const displayResultsSelector = createSelector(
  selectResults,
  ({ ShopSimilar }: RootState) => ShopSimilar.appliedSort,
  ({ ShopSimilar }: RootState) => ShopSimilar.appliedFilters,
  (results, sort, filters) => applyFilters([...results].sort(ORDERS[sort]), filters),
);

/** The selected filters, including those that aren't applied yet. */
export const activeFiltersSelector = ({ ShopSimilar }: RootState): SyteFilter[] => ShopSimilar.modifiedFilters;

/** Number of results that the selected filters would leave. */
export const filteredResultsCountSelector = createSelector(
  selectResults,
  activeFiltersSelector,
  (results, filters) => applyFilters(results, filters).length,
);

const selectFilters = createSelector(selectResults, getFiltersFromResults);

/** Filter options of one type, in the order of the given names. Options with other names come first. */
const filtersOf = (kind: FilterType, getLadder: () => readonly string[] = () => []) =>
  createSelector(selectFilters, (filters) => {
    const ladder = getLadder().map((name) => name.trim());
    const stepOf = ({ name }: SyteFilter) => ladder.indexOf(name.trim());
    return filters.filter(({ type }) => type === kind).sort((one, other) => stepOf(one) - stepOf(other));
  });

export const sizeFiltersSelector = filtersOf(FilterType.size, () =>
  isFrench()
    ? [...LETTER_SIZES_FR, ...OTHER_SIZES_FR, ...NUMBER_SIZES]
    : [...LETTER_SIZES_EN, ...OTHER_SIZES_EN, ...NUMBER_SIZES],
);
export const priceFiltersSelector = filtersOf(FilterType.price, () => Object.values(PriceBracket));
export const colorFiltersSelector = filtersOf(FilterType.color);
export const brandFiltersSelector = filtersOf(FilterType.brand);
