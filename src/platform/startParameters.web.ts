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

/** The link that opens the app, given as `?link=`. Unlike the others it counts for one address only. */
export const launchLink: string | null = given.get('link');
