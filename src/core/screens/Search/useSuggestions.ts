import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';

import { useAppDispatch, useAppSelector } from '@/store';
import { selectReloadKey } from '@/store/network';
import { clearSearchSuggestion, fetchSearchSuggestions } from '@/store/PLP';

/** No suggestions are loaded for texts of up to this length. */
const SHORT_TEXT = 2;
const DEBOUNCE_TIME = 500;

/** Holds the text of the search field, and loads suggestions for it. */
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

  // Remove suggestions that arrive after the field was cleared.
  useEffect(() => {
    if (!text && suggestions.length) dispatch(clearSearchSuggestion());
  }, [dispatch, suggestions, text]);

  // Repeat a failed search when a new session opens or the connection returns.
  const reloadKey = useAppSelector(selectReloadKey);
  const searchAgain = useEffectEvent(() => {
    if (hasFailed && isLong) search(text);
  });
  useEffect(() => {
    if (reloadKey) searchAgain();
  }, [reloadKey]);

  return {
    text,
    /** Sets the text without starting a search. */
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
    /** Cancels a search that is still waiting for the customer to stop typing. */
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
