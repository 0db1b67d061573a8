import * as own from './ownServices/analytics';
import { analyticsLibrary, quietly } from './vendors';

/** Other characters and longer names are refused. */
const nameOf = (name: string) => name.replace(/\W+/g, '_').slice(0, 40);

/** Fields without a value would be refused together with the event. */
const withoutGaps = (params: object) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined && value !== null));

/** Rejects when the service refuses the event. */
export async function logEvent(name: string, params: object = {}): Promise<void> {
  const library = analyticsLibrary();
  // The library's function of the same name doesn't tell how it went.
  if (library) await library.getAnalytics().logEvent(nameOf(name), withoutGaps(params));
  else await own.logEvent(name, params);
}

export function setUserId(id: string | null): void {
  const library = analyticsLibrary();
  if (library) quietly(() => library.setUserId(library.getAnalytics(), id));
  else own.setUserId(id);
}
