import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';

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
  /** The text to load suggestions for. Unlike `text`, it stays the same when the customer chooses a suggestion. */
  const [term, setTerm] = useState('');
  const isRequested = useAppSelector(({ PLP }) => PLP.suggestedFor === term);
  const [isWaiting, setWaiting] = useState(false);
  const debounce = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(debounce.current), []);

  const search = () => void dispatch(fetchSearchSuggestions(term, productBadges));

  // All search pages share the suggestions in the store, so only the page in front may change them. Load them when the
  // text changes or if another page has replaced them. Repeat a failed search when the customer enters its text again
  // or returns to this page, when a new session opens, or when the connection returns.
  const isFocused = useIsFocused();
  const reloadKey = useAppSelector(selectReloadKey);
  const update = useEffectEvent(() => {
    if (!term) dispatch(clearSearchSuggestion());
    else if (!isRequested || (hasFailed && reloadKey)) search();
  });
  // With `useEffect`, the error of a failed search would flash before the search is repeated.
  useLayoutEffect(() => {
    if (isFocused && !isWaiting) update();
  }, [isFocused, isRequested, isWaiting, reloadKey, term]);

  const stopWaiting = () => {
    clearTimeout(debounce.current);
    setWaiting(false);
  };
  const clearSearch = () => {
    stopWaiting();
    setText('');
    setTerm('');
  };

  return {
    text,
    /** Sets the text without starting a search. */
    setText,
    suggestions,
    isLong: text.length > SHORT_TEXT,
    isSearching: isWaiting || isRequestPending || !isRequested,
    hasFailed,
    retry: search,
    clearSearch,

    changeText: (next: string) => {
      if (!next) return clearSearch();
      setText(next);
      if (next.length <= SHORT_TEXT) return;
      setWaiting(true);
      clearTimeout(debounce.current);
      debounce.current = setTimeout(() => {
        setTerm(next);
        setWaiting(false);
      }, DEBOUNCE_TIME);
    },
  };
}
