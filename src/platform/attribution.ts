import * as own from './ownServices/attribution';
import { attributionLibrary, quietly } from './vendors';

/** Reports the app start. */
export function startAttribution(options: own.AttributionOptions): void {
  const library = attributionLibrary();
  if (library) quietly(() => library.initSdk(options));
  else own.startAttribution(options);
}

export async function logAttributionEvent(name: string, values: object): Promise<void> {
  const library = attributionLibrary();
  if (library) await library.logEvent(name, values);
  else await own.logAttributionEvent(name, values);
}
