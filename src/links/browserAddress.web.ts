/**
 * The page's address while `screen` is shown. Only the browser's back and forward buttons need it,
 * to tell the steps apart: a reload starts the app anew, with the parameters it was started with.
 */
export function addressOfScreen(screen: string): string {
  const { pathname, search } = window.location;
  const parameters = new URLSearchParams(search);
  parameters.delete('link');
  parameters.set('screen', screen);
  return `${pathname}?${parameters}`;
}
