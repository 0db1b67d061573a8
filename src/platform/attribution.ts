import * as own from './ownServices/attribution';
import { mayTrack } from './tracking';
import { attributionLibrary, ignoringErrors } from './vendors';

/**
 * Reports the launch of the app. The library delays the report until the customer has answered the tracking prompt, but
 * only for a limited time.
 */
export function startAttribution(options: own.AttributionOptions): void {
  const library = attributionLibrary();
  if (!library) return own.startAttribution(options);
  ignoringErrors(() => library.initSdk(options));
  ignoringErrors(mayTrack);
}

export async function logAttributionEvent(name: string, values: object): Promise<void> {
  const library = attributionLibrary();
  if (!library) await own.logAttributionEvent(name, values);
  else if (await mayTrack()) await library.logEvent(name, values);
}
