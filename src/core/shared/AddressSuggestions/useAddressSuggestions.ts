import { useEffect, useRef, useState } from 'react';

import { uuid } from '@/platform/uuid';
import type { PlaceFields, Prediction } from '@/services/profile/places';
import { useAppDispatch } from '@/store';
import { fetchAddressAutocompleteData, readPlace } from '@/store/profile/places';

const PAUSE_MS = 300;

interface SuggestionOptions {
  /** Two-letter code. */
  country: string;
  isBillingAddress?: boolean;
  /** Called with the fields of the chosen address. */
  onPick: (fields: PlaceFields) => void;
}

/**
 * Suggests addresses while a street is typed. Call `search` on each change by the customer, with the new and the
 * previous text of the field.
 */
export function useAddressSuggestions({ country, isBillingAddress, onPick }: SuggestionOptions) {
  const dispatch = useAppDispatch();
  const [predictions, setPredictions] = useState<readonly Prediction[]>([]);
  /** Token of the current search, or empty. The service counts all requests with the same token as one search. */
  const token = useRef('');
  const newest = useRef(0);
  /** The chosen suggestion while its address is being loaded. */
  const picked = useRef<Prediction>(undefined);
  const [isLoadingAddress, setLoadingAddress] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  /** Ends the search. Responses that arrive later are ignored, except the address of a chosen suggestion. */
  const clear = (): void => {
    clearTimeout(timer.current);
    newest.current += 1;
    token.current = '';
    setPredictions([]);
  };

  useEffect(
    () => () => {
      clearTimeout(timer.current);
      newest.current += 1;
      picked.current = undefined;
    },
    [],
  );

  return {
    predictions,
    isLoadingAddress,
    clear,

    search(text: string, before: string): void {
      clearTimeout(timer.current);
      const number = ++newest.current;
      // Ignore the address of a chosen suggestion if the customer continues typing the street.
      picked.current = undefined;
      setLoadingAddress(false);
      if (!text.trim()) {
        clear();
        return;
      }
      if (!token.current) {
        token.current = uuid();
        // If the field was empty before, the text is a first letter or comes from autofill. Neither needs suggestions.
        if (!before.trim()) return;
      }
      const search = { text, country, isBillingAddress, sessionToken: token.current };
      timer.current = setTimeout(async () => {
        const found = await dispatch(fetchAddressAutocompleteData(search));
        if (number === newest.current) setPredictions(found);
      }, PAUSE_MS);
    },

    async pick(prediction: Prediction): Promise<void> {
      const sessionToken = token.current;
      clear();
      picked.current = prediction;
      setLoadingAddress(true);
      const fields = await dispatch(readPlace(prediction, country, sessionToken));
      if (picked.current !== prediction) return;
      setLoadingAddress(false);
      onPick(fields);
    },
  };
}
