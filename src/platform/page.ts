/** Always true on phones; in a browser some pages don't show the app. */
export function pageShowsApp(): boolean {
  return true;
}
