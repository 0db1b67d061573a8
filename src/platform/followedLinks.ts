import { openUrl } from './links';

/** Returns whether a link opens a web page. Includes `data:` links, since they can contain a fake sign-in page. */
export const isPage = (link: string) => /^(https?|data):/i.test(link);

/** Addresses that are used within a web page, such as `about:srcdoc` for a frame. */
const OF_PAGES = /^(about|blob|javascript):/i;

export interface PageLimits {
  /**
   * Returns whether a web page may be shown inside the app. All other pages open in the phone's browser, where the
   * address bar helps customers to recognise fake sign-in pages.
   */
  isOwnPage: (url: string) => boolean;
  /** Called before the page follows a link. If the result is false, the page stays where it is. */
  mayOpen?: (url: string) => boolean;
}

/**
 * Returns whether a page inside the app may open an address, by a link or a redirect. Opens other addresses outside the
 * app, unless `mayOpen` has rejected them.
 */
export function mayFollow(link: string, { isOwnPage, mayOpen }: PageLimits): boolean {
  if (mayOpen && !mayOpen(link)) return false;
  if (isPage(link) ? isOwnPage(link) : OF_PAGES.test(link)) return true;
  // If no app on the device can open the address, the page stays where it is.
  openUrl(link).catch(() => undefined);
  return false;
}
