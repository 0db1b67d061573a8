import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';

import { useAppDispatch, useAppSelector } from '@/store';
import { selectContentRound } from '@/store/network';
import { clearSearchSuggestion, fetchSearchSuggestions } from '@/store/PLP';

/** Texts up to this length suggest nothing. */
const SHORT_TEXT = 2;
const DEBOUNCE_TIME = 500;

/** What is typed into the search field, and what the shop suggests for it. */
export function useSuggestions() {
  const dispatch = useAppDispatch();
  const productBadges = useAppSelector((state) => state.productBadges);
  const suggestions = useAppSelector(({ PLP }) => PLP.searchSuggestion);
  const hasFailed = useAppSelector(({ PLP }) => PLP.hasSearchFailed);
  const isRequestPending = useAppSelector(({ PLP }) => PLP.searchRequestPending);

  const [text, setText] = useState('');
  const [isWaiting, setWaiting] = useState(false);
  const isLong = text.length > SHORT_TEXT;
  const debounce = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(debounce.current), []);

  const search = (term: string) => void dispatch(fetchSearchSuggestions(term, productBadges));

  // Stale response: the field may have been cleared since.
  useEffect(() => {
    if (!text && suggestions.length) dispatch(clearSearchSuggestion());
  }, [dispatch, suggestions, text]);

  // A search that failed follows with a connection or a session.
  const contentRound = useAppSelector(selectContentRound);
  const searchAgain = useEffectEvent(() => {
    if (hasFailed && isLong) search(text);
  });
  useEffect(() => {
    if (contentRound) searchAgain();
  }, [contentRound]);

  return {
    text,
    /** Writes into the field without a search. */
    setText,
    suggestions,
    isLong,
    isSearching: isWaiting || isRequestPending,
    hasFailed,
    retry: () => search(text),

    changeText: (next: string) => {
      setText(next);
      if (next.length <= SHORT_TEXT) return;
      setWaiting(true);
      clearTimeout(debounce.current);
      debounce.current = setTimeout(() => {
        search(next);
        setWaiting(false);
      }, DEBOUNCE_TIME);
    },
    /** Drops the search that the last letters would start. */
    stopWaiting: () => {
      clearTimeout(debounce.current);
      setWaiting(false);
    },
    clearSearch: useCallback(() => {
      setText('');
      dispatch(clearSearchSuggestion());
    }, [dispatch]),
  };
}
