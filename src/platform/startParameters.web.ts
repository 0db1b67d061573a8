// Stores the parameters from the page's address for this tab. The app sometimes reloads the page, for example to
// install an update, and the address may no longer contain the parameters then.
const given = new URLSearchParams(window.location.search);

export function startParameter(name: string): string | null {
  const value = given.get(name);
  const key = `start:${name}`;
  if (value === null) return window.sessionStorage.getItem(key);
  window.sessionStorage.setItem(key, value);
  return value;
}

// The next two parameters apply to a single launch, so they aren't stored.

/** The link that opens the app: `?link=` followed by the encoded address. */
export const launchLink: string | null = given.get('link');

/** `?offline` starts the app as if the device had no network; `shopTest.online()` ends it. */
export const startsOffline: boolean = given.has('offline');
