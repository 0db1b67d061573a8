import * as own from './ownServices/analytics';
import { analyticsLibrary, ignoringErrors } from './vendors';

/** The service accepts names of up to 40 letters, digits and underscores. */
const nameOf = (name: string) => name.replace(/\W+/g, '_').slice(0, 40);

/** The service rejects an event if one of its fields has no value. */
const withoutGaps = (params: object) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined && value !== null));

/** Rejects if the service rejects the event. */
export async function logEvent(name: string, params: object = {}): Promise<void> {
  const library = analyticsLibrary();
  // Use the method `logEvent`: the library's function of the same name returns no promise, which would hide errors.
  if (library) await library.getAnalytics().logEvent(nameOf(name), withoutGaps(params));
  else await own.logEvent(name, params);
}

export function setUserId(id: string | null): void {
  const library = analyticsLibrary();
  if (library) ignoringErrors(() => library.setUserId(library.getAnalytics(), id));
  else own.setUserId(id);
}
