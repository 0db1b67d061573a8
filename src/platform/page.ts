/** Phones always show the app; in a browser some pages have another job. */
export function pageShowsApp(): boolean {
  return true;
}
