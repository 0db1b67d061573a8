/** Returns whether this page shows the app. Always true on phones; some pages in a browser have another purpose. */
export function pageShowsApp(): boolean {
  return true;
}
