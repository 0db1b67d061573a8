import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';

import { useAppDispatch, useAppSelector } from '@/store';
import { selectContentRound } from '@/store/network';
import { retryOverallReviews } from '@/store/PDP';
import { fetchBvPhotoGallery, fetchReviews, loadVotes, resetFilters } from '@/store/reviews';

/** The latest value that belonged to this page. It is kept while the store holds that of another page. */
function useLatestOwn<Value>(value: Value, isOwn: boolean): Value | undefined {
  const [latest, setLatest] = useState<Value>();
  if (isOwn && value !== latest) setLatest(value);
  return isOwn ? value : latest;
}

/**
 * The reviews of one product page. All product pages share one slot of the store, so a page keeps showing its own
 * reviews until new ones for it arrive.
 */
export function useReviews(productId: string, amount: number) {
  const dispatch = useAppDispatch();
  const slot = useAppSelector(({ reviews }) => reviews);
  const round = useAppSelector(selectContentRound);

  // Comes before the first load, which would otherwise still search for the former page's keyword.
  useEffect(() => void dispatch(resetFilters()), [dispatch]);
  useFocusEffect(
    useCallback(() => {
      if (!round) return;
      void dispatch(loadVotes());
      void dispatch(fetchReviews({ productId, amountOfReviewsToFetch: amount }));
      void dispatch(fetchBvPhotoGallery({ productId }));
      dispatch(retryOverallReviews(productId));
    }, [amount, dispatch, productId, round]),
  );

  const isListed = slot.listedFor === productId;
  return {
    reviews: useLatestOwn(slot.reviews, isListed) ?? [],
    total: useLatestOwn(slot.totalSearchResults, isListed) ?? null,
    isSearched: useLatestOwn(slot.isListSearched, isListed) ?? false,
    gallery: useLatestOwn(slot.photoGallery, slot.photoGallery.productId === productId),
  };
}
