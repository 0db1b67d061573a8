// What a tester gives in the page's address stays for reloads of the same tab: the app itself
// reloads the page (over-the-air updates), and by then the address may have changed.
const given = new URLSearchParams(window.location.search);

export function startParameter(name: string): string | null {
  const value = given.get(name);
  const key = `start:${name}`;
  if (value === null) return window.sessionStorage.getItem(key);
  window.sessionStorage.setItem(key, value);
  return value;
}

// These two say how one start goes, so they are not kept.

/** The link that opens the app: `?link=` and the address, encoded. */
export const launchLink: string | null = given.get('link');

/** `?offline` starts the app as if the device had no network; `shopTest.online()` ends it. */
export const startsOffline: boolean = given.has('offline');
