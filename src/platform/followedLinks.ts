import { openUrl } from './links';

/** What a web page loads itself. Any other address, such as `mailto:`, belongs to another app. */
const OF_PAGES = /^(https?|about|blob|data|javascript):/i;

/** Whether a page may follow a link. One that belongs to another app opens there. */
export function mayFollow(link: string, mayOpen?: (link: string) => boolean): boolean {
  if (mayOpen && !mayOpen(link)) return false;
  if (OF_PAGES.test(link)) return true;
  // Nothing on the device may open it: the page stays where it is.
  openUrl(link).catch(() => undefined);
  return false;
}
