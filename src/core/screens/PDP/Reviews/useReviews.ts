import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';

import { REVIEW_SORT_TYPES } from '@/constants/reviews';
import type { ReviewOrder } from '@/domain/review';
import { useAppDispatch, useAppSelector } from '@/store';
import { selectReloadKey } from '@/store/network';
import { retryOverallReviews } from '@/store/PDP';
import {
  applySearch,
  applySortFilter,
  fetchBvPhotoGallery,
  fetchReviews,
  loadVotes,
  removeReviewMessages,
  resetFilters,
  type ReviewChoice,
} from '@/store/reviews';

import { useLatestOwn } from '../useLatestOwn';

/**
 * Returns the reviews of one product page. The store holds the reviews of only one page at a time, so each page
 * remembers its last reviews, sort order and keyword.
 */
export function useReviews(productId: string, amount: number) {
  const dispatch = useAppDispatch();
  const slot = useAppSelector(({ reviews }) => reviews);
  const reloadKey = useAppSelector(selectReloadKey);

  const isNew = useRef(true);
  useFocusEffect(
    useCallback(() => {
      // Another page may have searched or sorted the reviews of the same product.
      if (isNew.current) dispatch(resetFilters());
      isNew.current = false;
      return () => void dispatch(removeReviewMessages());
    }, [dispatch]),
  );
  const choice = useRef<ReviewChoice>({ keyword: '', order: REVIEW_SORT_TYPES.MOST_RECENT });
  useFocusEffect(
    useCallback(() => {
      if (!reloadKey) return;
      void dispatch(loadVotes());
      void dispatch(fetchReviews({ productId, amountOfReviewsToFetch: amount, choice: choice.current }));
      void dispatch(fetchBvPhotoGallery({ productId }));
      dispatch(retryOverallReviews(productId));
    }, [amount, dispatch, productId, reloadKey]),
  );

  const search = (keyword: string) => {
    choice.current = { ...choice.current, keyword };
    void dispatch(applySearch({ productId, keyword }));
  };
  const sort = (order: ReviewOrder) => {
    choice.current = { ...choice.current, order };
    void dispatch(applySortFilter({ productId, value: order }));
  };

  const isListed = slot.listedFor === productId;
  return {
    reviews: useLatestOwn(slot.reviews, isListed) ?? [],
    total: useLatestOwn(slot.totalSearchResults, isListed) ?? null,
    isSearched: useLatestOwn(slot.isListSearched, isListed) ?? false,
    gallery: useLatestOwn(slot.photoGallery, slot.photoGallery.productId === productId),
    search,
    sort,
  };
}
