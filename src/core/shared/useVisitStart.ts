import { useEffect, useState } from 'react';

import { onAppStateChange } from '@/platform/appState';
import { timeSince } from '@/platform/clock';

const HOUR_MS = 3_600_000;

/**
 * Returns the start time of the current visit. Load a screen's data again when it changes. The app can stay in memory for
 * days, so a new visit begins if the app becomes active more than an hour after the last one began, even if the customer
 * has left the app only for a moment.
 */
export function useVisitStart(): number {
  const [visitStart, setVisitStart] = useState(Date.now);
  useEffect(
    () =>
      onAppStateChange((state) => {
        if (state === 'active') setVisitStart((start) => (timeSince(start) > HOUR_MS ? Date.now() : start));
      }),
    [],
  );
  return visitStart;
}
