import { openUrl } from './links';

/** Whoever writes a `data:` link has put a whole page into it: a false sign-in needs no host. */
export const isPage = (link: string) => /^(https?|data):/i.test(link);

/** What a web page loads itself. Any other address, such as `mailto:`, belongs to another app. */
const OF_PAGES = /^(about|blob|javascript):/i;

export interface PageLimits {
  /**
   * Which web pages may be shown inside the app. Without an address bar a false sign-in looks like the real one,
   * so every other page opens in the phone's browser.
   */
  isOwnPage: (url: string) => boolean;
  /** Asked before the page follows a link; with false it stays where it is. */
  mayOpen?: (url: string) => boolean;
}

/** Whether a page inside the app may go on to an address, by a link or a redirect. If not, that opens outside. */
export function mayFollow(link: string, { isOwnPage, mayOpen }: PageLimits): boolean {
  if (mayOpen && !mayOpen(link)) return false;
  if (isPage(link) ? isOwnPage(link) : OF_PAGES.test(link)) return true;
  // Nothing on the device may open it: the page stays where it is.
  openUrl(link).catch(() => undefined);
  return false;
}
