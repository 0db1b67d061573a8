import { getBuildSetting } from '@/config/buildSettings';

export function urlOf(address: string): URL | undefined {
  try {
    return new URL(address);
  } catch {
    return undefined;
  }
}

function settingsAsUrls(names: readonly string[]): URL[] {
  return names.flatMap((name) => {
    const address = getBuildSetting(name)?.replace(/\{locale\}.*/, '');
    return urlOf(address ?? '') ?? [];
  });
}

const BRAND_SITES = settingsAsUrls([
  'MOBILE_STORE_KESTRINE',
  'MOBILE_STORE_TOVRIN',
  'PUBLIC_SITE_KESTRINE',
  'PUBLIC_SITE_TOVRIN',
]);
const IDENTITY_PROVIDER = settingsAsUrls(['SFIDP_BASE_URL']);
const SHORT_LINKS = settingsAsUrls([
  'SHORT_LINK_KESTRINE_CA',
  'SHORT_LINK_KESTRINE_US',
  'SHORT_LINK_TOVRIN_CA',
  'SHORT_LINK_TOVRIN_US',
]);

const withoutWww = (host: string) => host.replace(/^www\./, '');
const withoutEnd = (path: string) => path.replace(/\/$/, '');

const parse = (address: string): URL | undefined =>
  urlOf(/^https?:\/\//i.test(address) ? address : `https://${address}`);

/**
 * Whether a page may be shown inside the app. Only the hosts of the brands and of their identity provider are allowed:
 * the web view has no address bar, so customers couldn't recognise a phishing page.
 */
export function isOwnWebPage(address: string): boolean {
  const hostname = /^https?:\/\//i.test(address) && urlOf(address)?.hostname;
  if (!hostname) return false;
  return [...BRAND_SITES, ...IDENTITY_PROVIDER].some((site) => {
    const domain = withoutWww(site.hostname);
    return hostname === domain || hostname.endsWith(`.${domain}`);
  });
}

const CHATBOT_HOSTS = settingsAsUrls(['CHATBOT_URL']).map(({ host }) => host);

/** Whether the chatbot's web view may open a page. The chatbot runs on its vendor's host and links to brand pages. */
export const isChatbotPage = (address: string): boolean =>
  isOwnWebPage(address) || CHATBOT_HOSTS.includes(urlOf(address)?.host ?? '');

/** Whether the URL is the home page of a brand's web site, in any country or language. */
export function isBrandHome(address: string): boolean {
  const url = parse(address);
  return BRAND_SITES.some(
    (site) =>
      url &&
      withoutWww(url.host) === withoutWww(site.host) &&
      url.pathname.startsWith(withoutEnd(site.pathname)) &&
      /^(\/(ca|fr-ca|us))?(\/home)?\/?$/.test(url.pathname.slice(withoutEnd(site.pathname).length)),
  );
}

/**
 * Whether the URL is a campaign's short link. If this is still true after following the redirects, the link has no
 * target.
 */
export function isShortLink(address: string): boolean {
  const url = parse(address);
  return SHORT_LINKS.some(
    (link) =>
      url && withoutWww(url.host) === withoutWww(link.host) && url.pathname.startsWith(withoutEnd(link.pathname)),
  );
}
