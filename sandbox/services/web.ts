/*
 * Serves small HTML pages for both brands, along with story categories as JSON, redirects for
 * short links, and plain map and app store pages. At startup it registers a handler for each brand
 * and place, with a fixed `Visit` that carries brand, language and country to the function that
 * builds the page. The handler tries the kinds of page in turn and ends with a category, which
 * answers 404 if its id is unknown. Links in the pages start with `/web`, while the routes are
 * declared without it, so they rely on the service being mounted there.
 */
import type { FastifyReply, FastifyRequest } from 'fastify';

import { escapeHtml, LOOKS, sendPage } from '../pages';
import { addressOf, type SandboxService } from '../service';
import { brandName, languageOf } from '../world/basics';
import { categoriesOf } from '../world/categories';
import { categoryPicture, productPicture } from '../world/pictureAddresses';
import { pricesOf } from '../world/prices';
import type { Brand, ColourProduct, Country, Language, Text } from '../world/types';
import { policyPages } from './webPolicies';

/**
 * The keys are the path segments after the brand. Each entry gets its own routes for both brands
 * in the loop at the end.
 */
const PLACES: Record<string, { language: Language; country: Country }> = {
  ca: { language: 'en', country: 'CA' },
  'fr-ca': { language: 'fr', country: 'CA' },
  us: { language: 'en', country: 'US' },
};

/**
 * `place` is kept beside `country` because "ca" and "fr-ca" share a country, and links must stay
 * in the same place.
 */
type Visit = { brand: Brand; place: string; language: Language; country: Country };

const say = (en: string, fr: string): Text => ({ en, fr });

/** Simple versions of the pages in the brands' web shops that the app links to. */
const web: SandboxService = async (app, { world }) => {
  // `body` is inserted as HTML, so callers escape the product and category names that they put
  // into it.
  const show = (reply: FastifyReply, { brand, place, language }: Visit, title: string, body: string, status = 200) =>
    sendPage(
      reply,
      {
        title,
        body,
        language,
        look: LOOKS[brand],
        heading: `<a href="/web/${brand}/${place}">${brand.toUpperCase()}</a>`,
      },
      status,
    );

  const notFound = (reply: FastifyReply, visit: Visit) => {
    const title = say('Page not found', 'Page introuvable')[visit.language];
    return show(reply, visit, title, `<h1>${title}</h1>`, 404);
  };

  function priceText(product: ColourProduct, { language, country }: Visit): string {
    const { price, promotionalPrice = price } = pricesOf(product, country, false);
    // The amount 49.5 becomes "49,50 $" in French and "$49.50" in English.
    const amount = promotionalPrice.toFixed(2);
    return language === 'fr' ? `${amount.replace('.', ',')} $` : `$${amount}`;
  }

  const tile = (product: ColourProduct, visit: Visit) => {
    const name = escapeHtml(product.style.name[visit.language]);
    // The slug only makes the address readable, since `showProduct` is given just the id. It uses
    // the English name in both languages, because the pattern would also replace accented letters
    // with hyphens.
    const slug = product.style.name.en.toLowerCase().replace(/\W+/g, '-');
    return `<a href="/web/${visit.brand}/${visit.place}/p/${slug}/${product.id}.html"><img src="${productPicture(product.id)}?sw=400" alt="">${name}<br>${priceText(product, visit)}</a>`;
  };

  function showProduct(reply: FastifyReply, visit: Visit, id: string) {
    const { productById, variantBySku } = world.catalogue;
    const product = productById.get(id) ?? variantBySku.get(id)?.product;
    // This covers an unknown id as well, since undefined differs from the brand. A product of the
    // other brand is not shown in this shop.
    if (product?.style.brand !== visit.brand) return notFound(reply, visit);
    const name = escapeHtml(product.style.name[visit.language]);
    const sizes = [...new Set(product.variants.map(({ size }) => size))].map(escapeHtml).join(' · ');
    return show(
      reply,
      visit,
      product.style.name[visit.language],
      `<img src="${productPicture(product.id)}?sw=640" alt="${name}">
<h1 style="margin-top:20px">${name}</h1>
<p class="price">${priceText(product, visit)}</p>
<p class="quiet">${escapeHtml(product.colour.name[visit.language])}<br>${sizes}</p>
${product.style.description[visit.language]}`,
    );
  }

  function showCategory(reply: FastifyReply, visit: Visit, id: string) {
    const category = world.categories.byId.get(id);
    if (!category) return notFound(reply, visit);
    // Takes the first twelve matches in catalogue order. A known category without products still
    // gets its page, with an empty grid.
    const products = world.catalogue.products
      .filter((one) => one.isSearchable && categoriesOf(one, world.categories).has(id))
      .slice(0, 12);
    const name = category.name[visit.language];
    const tiles = products.map((one) => tile(one, visit)).join('\n');
    return show(reply, visit, name, `<h1>${escapeHtml(name)}</h1><div class="grid">${tiles}</div>`);
  }

  function showHome(reply: FastifyReply, visit: Visit) {
    // The app recognises French category pages by this folder.
    const folder = visit.language === 'fr' ? 'd/' : '';
    // The folder has no effect on which page is shown, because the handler takes the category id
    // from the last part of the path.
    const links = world.content.categories[visit.brand].items.map(
      ({ categoryId, name }) =>
        `<a href="/web/${visit.brand}/${visit.place}/${folder}${categoryId}/"><img src="${categoryPicture(categoryId)}?sw=400&amp;sh=400" alt="">${escapeHtml(name[visit.language])}</a>`,
    );
    return show(reply, visit, brandName(visit.brand), `<div class="grid">${links.join('\n')}</div>`);
  }

  const SMALL_PAGES: Record<string, Text> = {
    giftcard: say('Gift cards', 'Cartes cadeaux'),
    account: say('Your account', 'Votre compte'),
    'set-password': say('New password', 'Nouveau mot de passe'),
    'Wishlist-ShowOthers': say('A wishlist for you', 'Une liste de souhaits pour vous'),
  };

  // Paths that the short links of campaigns and messages redirect to.
  const SHORT_LINKS: Record<string, (brand: Brand) => string> = {
    new: (brand) => `${world.categories.top[brand][0]}/`,
    best: (brand) => {
      // "bestseller" stands where other product links have the slug; the id after it selects the
      // product.
      const best = world.catalogue.products.find((one) => one.style.brand === brand && one.isBestseller);
      return `p/bestseller/${best?.id}.html`;
    },
    gift: () => 'giftcard',
  };

  type WebRoute = { Params: { brand: string; '*'?: string }; Querystring: Record<string, string | undefined> };

  for (const brand of ['kestrine', 'tovrin'] as const) {
    // The icon gets a full address because the app reads it from JSON, without a page against
    // which a relative path could be resolved.
    app.get<{ Params: { locale: string } }>(`/${brand}/api/:locale/Stories-Show`, async (request) => ({
      storyCategories: world.content.categories[brand].items.slice(0, 8).map(({ categoryId, name }) => ({
        categoryId,
        categoryName: name[languageOf(request.params.locale)],
        storyIconUrl: `${addressOf(request)}${categoryPicture(categoryId)}?sw=200&sh=200`,
      })),
    }));

    app.get<{ Params: { word: string } }>(`/${brand}/go/:word`, async (request, reply) => {
      const { word } = request.params;
      // Object.hasOwn keeps words such as "constructor" from matching properties that each object
      // inherits.
      const target = Object.hasOwn(SHORT_LINKS, word) && SHORT_LINKS[word]?.(brand);
      // A short link names no place, so it leads to the English pages for Canada, and so does its
      // error page.
      const visit: Visit = { brand, place: 'ca', language: 'en', country: 'CA' };
      if (!target) return notFound(reply, visit);
      return reply.redirect(`${addressOf(request)}/web/${brand}/ca/${target}?utm_source=link&utm_campaign=${word}`);
    });

    for (const [place, where] of Object.entries(PLACES)) {
      const visit: Visit = { brand, place, ...where };
      const answer = async (request: FastifyRequest<WebRoute>, reply: FastifyReply) => {
        // "p/linen-shirt/123.html" gives three parts. The filter drops the empty ones that doubled
        // or closing slashes leave, so "123/" still ends in "123". The route without a wildcard
        // has no `*` parameter and gives an empty list.
        const path = (request.params['*'] ?? '').split('/').filter(Boolean);
        const last = path.at(-1) ?? '';

        // The app requests a category page with this parameter to get the category's id.
        if (request.query.getCategoryId === 'true') {
          // An unknown id is answered with an empty object and status 200, not with the 404 page.
          return world.categories.byId.has(last) ? { categoryId: last } : {};
        }
        if (path.length === 0 || last === 'home') return showHome(reply, visit);
        // Product pages are recognised by the first part, the pages below by the last. Removing
        // ".html" turns "123.html" into the id "123".
        if (path[0] === 'p') return showProduct(reply, visit, last.replace(/\.html$/, ''));
        const small = Object.hasOwn(SMALL_PAGES, last) && SMALL_PAGES[last]?.[visit.language];
        if (small) return show(reply, visit, small, `<h1>${small}</h1>`);
        // The names in this map include ".html", so `last` is looked up unchanged.
        const policy = policyPages(brand, visit.language, visit.country).get(last);
        if (policy) return show(reply, visit, policy.title, `<h1>${policy.title}</h1>${policy.body}`);
        return showCategory(reply, visit, last);
      };
      // Both routes are needed, because the wildcard route doesn't match the address without a
      // slash after the place.
      app.get<WebRoute>(`/${brand}/${place}`, answer);
      app.get<WebRoute>(`/${brand}/${place}/*`, answer);
    }
  }

  app.get<{ Params: { address: string } }>('/maps/place/:address', async ({ params }, reply) => {
    // The parameter arrives decoded and can contain characters with a meaning in HTML.
    const body = `<h1>${escapeHtml(params.address)}</h1><p>Here a map would show the way.</p>`;
    return sendPage(reply, { title: 'Map', body });
  });

  for (const store of ['app-store', 'play-store']) {
    app.get(`/${store}/*`, async (_request, reply) => {
      const body = '<h1>Update the app</h1><p>Here the store would offer the latest version.</p>';
      return sendPage(reply, { title: 'App store', body });
    });
  }
};

export default web;
