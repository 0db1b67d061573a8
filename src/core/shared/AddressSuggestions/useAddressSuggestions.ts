import { useEffect, useRef, useState } from 'react';

import { uuid } from '@/platform/uuid';
import type { PlaceFields, Prediction } from '@/services/profile/places';
import { useAppDispatch } from '@/store';
import { fetchAddressAutocompleteData, readPlace } from '@/store/profile/places';

const PAUSE_MS = 300;

interface SuggestionOptions {
  /** Two letters. */
  country: string;
  isBillingAddress?: boolean;
  /** What the chosen address fills in. */
  onPick: (fields: PlaceFields) => void;
}

/**
 * Suggests addresses while a street is typed. Call `search` with each change that the customer makes: what the field
 * holds now, and what it held before.
 */
export function useAddressSuggestions({ country, isBillingAddress, onPick }: SuggestionOptions) {
  const dispatch = useAppDispatch();
  const [predictions, setPredictions] = useState<readonly Prediction[]>([]);
  /** The service counts the requests of one token as one search. "" while there is none. */
  const token = useRef('');
  const newest = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  /** Ends the search: answers under way come too late. */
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
    },
    [],
  );

  return {
    predictions,
    clear,

    search(text: string, before: string): void {
      clearTimeout(timer.current);
      const number = ++newest.current;
      if (!text.trim()) {
        clear();
        return;
      }
      if (!token.current) {
        token.current = uuid();
        // One letter finds nothing, and a street that is filled in at once needs no help.
        if (!before.trim()) return;
      }
      const search = { text, country, isBillingAddress, sessionToken: token.current };
      timer.current = setTimeout(async () => {
        const found = await dispatch(fetchAddressAutocompleteData(search));
        if (number === newest.current) setPredictions(found);
      }, PAUSE_MS);
    },

    async pick({ place_id }: Prediction): Promise<void> {
      const sessionToken = token.current;
      clear();
      const number = newest.current;
      const fields = await dispatch(readPlace(place_id, country, sessionToken));
      // The customer may have typed on meanwhile.
      if (number === newest.current) onPick(fields);
    },
  };
}
