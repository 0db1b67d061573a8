import * as own from './ownServices/analytics';
import { analyticsLibrary, quietly } from './vendors';

/** Other characters and longer names are refused. */
const nameOf = (name: string) => name.replace(/\W+/g, '_').slice(0, 40);

/** Fields without a value would be refused together with the event. */
const withoutGaps = (params: object) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined && value !== null));

export function logEvent(name: string, params: object = {}): void {
  const library = analyticsLibrary();
  if (library) library.logEvent(library.getAnalytics(), nameOf(name), withoutGaps(params));
  else own.logEvent(name, params);
}

export function setUserId(id: string | null): void {
  const library = analyticsLibrary();
  if (library) quietly(() => library.setUserId(library.getAnalytics(), id));
  else own.setUserId(id);
}
