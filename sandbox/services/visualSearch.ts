/*
 * Answers a picture search in two steps that the client chains: a shop picture or an uploaded
 * photo yields the items found in it, each with an `/offers` address, and that address brings the
 * picture and the crop back to get similar products. Further routes find products like a given
 * one, pick products for a visitor and record events. The feed name decides the brand and the
 * country of the prices. One picture search object is shared by the routes, so a photo has to be
 * uploaded before its offers can be requested.
 */
import type { FastifyRequest } from 'fastify';

import type { Box, Item } from '../pictures/items';
import { addressOf, Refusal, type SandboxService } from '../service';
import type { Brand, ColourProduct, Country } from '../world';
import { brandName, hasStock } from '../world/basics';
import { productPicture } from '../world/pictureAddresses';
import { pricesOf } from '../world/prices';
import { pickFor } from '../world/recommendations';
import { addRecord } from '../world/records';
import { createPictureSearch } from './pictureSearch';
import { sizeName } from './productSearch';

type Query = { account_id?: string; sig?: string; feed?: string };

/** Returns the brand and country of the requested feed. Only the names of Canadian feeds end with a language. */
function feedOf({ query }: FastifyRequest): { brand: Brand; country: Country } {
  const { account_id: account, sig, feed = '' } = query as Query;
  // The whole name must match: "tovrin" means the US and "tovrin_fr" means Canada. Without a match
  // the parts are undefined, and the missing brand leads to the refusal below.
  const [, brand, language] = /^(kestrine|tovrin)(_en|_fr)?$/.exec(feed) ?? [];
  if (!account || !sig || !brand) throw new Refusal(403, { message: 'Account, signature or feed is unknown.' });
  return { brand: brand as Brand, country: language ? 'CA' : 'US' };
}

const dollars = (amount: number) => `$${amount.toFixed(2)}`;

function offerDocument(product: ColourProduct, country: Country, address: string) {
  const { style, colour } = product;
  // Both other prices fall back to `price`, so a product without a reduction shows the same amount
  // as price and original price.
  const { price, listPrice = price, promotionalPrice = price } = pricesOf(product, country, false);
  // Several variants can share a size, which is listed once.
  const sizes = [...new Set(product.variants.map(({ size }) => size))];
  const badges = product.isNew ? { en: ['New'], fr: ['Nouveau'] } : { en: [], fr: [] };
  // The lists in `original_data` are JSON text inside the document, not arrays: `Badge_en` is the
  // string ["New"] for a new product and [] for others. `Number_Of_Colors` counts just the colours
  // in stock.
  return {
    // The service's own id, which differs from the shop's product id in `sku`.
    id: `${style.brand}-${product.id}`,
    sku: product.id,
    imageUrl: address + productPicture(product.id),
    price: dollars(promotionalPrice),
    originalPrice: dollars(listPrice),
    floatPrice: promotionalPrice,
    original_data: {
      Title_en: style.name.en,
      Title_fr: style.name.fr,
      Brand: brandName(style.brand),
      Color_en: colour.name.en,
      Color_fr: colour.name.fr,
      Size: JSON.stringify(sizes.map((size) => sizeName(size, 'en'))),
      Size_fr: JSON.stringify(sizes.map((size) => sizeName(size, 'fr'))),
      Badge_en: JSON.stringify(badges.en),
      Badge_fr: JSON.stringify(badges.fr),
      Number_Of_Colors: String(style.colours.filter(hasStock).length),
    },
  };
}

const MOST_OFFERS = 40;
const DATA_ADDRESS = 'data:image/png;base64,';
/**
 * Edges are fractions of the picture's width and height, from 0 to 1.
 */
const WHOLE: Box = { left: 0, top: 0, right: 1, bottom: 1 };

/** Encodes the position of an item as text, for the address of its search results. */
const cropOf = ({ left, top, right, bottom }: Box) =>
  [left, top, right, bottom].map((edge) => edge.toFixed(3)).join('_');

/** Decodes the part of the picture to search: an item (see `cropOf`) or a region that the customer has selected. */
function partOf(crop: string, isDrawn: boolean): Box {
  if (!crop) return WHOLE;
  // The crop "0.100_0.200_0.500_0.900" becomes [0.1, 0.2, 0.5, 0.9]. A part that isn't a number
  // becomes NaN and fails the range check below.
  let edges: unknown[] = crop.split('_').map(Number);
  if (isDrawn) {
    try {
      // A drawn region arrives as base64 of a JSON object with two corners. Its values can have
      // any type, which is why the check below also tests for numbers.
      const { unit, x, y, x2, y2 } = JSON.parse(Buffer.from(crop, 'base64').toString()) as Record<string, unknown>;
      // Even with the unit "%", the values must lie between 0 and 1 to be accepted: a quarter is
      // 0.25, not 25.
      if (unit === '%') edges = [x, y, x2, y2];
    } catch {
      // Not valid JSON. `edges` still contains the parts of `crop`, which the check below accepts only for an item.
    }
  }
  const [left, top, right, bottom] = edges as number[];
  const isBox = edges.length === 4 && edges.every((edge) => typeof edge === 'number' && edge >= 0 && edge <= 1);
  // The region must have a width and a height, so equal edges such as left 0.5 and right 0.5 are
  // refused as well.
  if (!isBox || left! >= right! || top! >= bottom!)
    throw new Refusal(400, { message: '"crop" is not a valid region.' });
  return { left: left!, top: top!, right: right!, bottom: bottom! };
}

/**
 * `b0` is the top left corner and `b1` the bottom right one; a box from 0.2 to 0.6 has its centre
 * at 0.4. The `offers` address holds only picture and crop, so the client has to add the account,
 * signature and feed that `feedOf` requires.
 */
function itemDocuments(items: readonly Item[], address: string, picture: string) {
  return items.map(({ box }) => ({
    b0: [box.left, box.top],
    b1: [box.right, box.bottom],
    center: [(box.left + box.right) / 2, (box.top + box.bottom) / 2],
    offers: `${address}/offers?${new URLSearchParams({ picture, crop: cropOf(box) })}`,
  }));
}

/** Visual search: finds similar products, recommends products to a visitor and records tracking events. */
const visualSearch: SandboxService = async (app, { world }) => {
  // Created once for all routes, because `/offers` looks up an uploaded photo by the key that the
  // upload route received from this object.
  const search = createPictureSearch(world);

  app.get<{ Querystring: Query & { imageUrl?: string } }>('/offers/bb', async (request) => {
    const { brand } = feedOf(request);
    const { imageUrl = '' } = request.query;
    // The path is enough to find the shop's picture.
    const path = URL.canParse(imageUrl) ? new URL(imageUrl).pathname : '';
    const items = await search.inPicture(brand, path);
    // An empty list of items is a valid answer and gives empty `bounds`; only a missing list is
    // refused.
    if (!items) throw new Refusal(400, { message: '"imageUrl" is not a picture of the shop.' });
    return { bounds: itemDocuments(items, addressOf(request), path) };
  });

  app.post<{ Querystring: Query & { payload_type?: string }; Body: unknown }>('/offers/bb', async (request) => {
    const { brand } = feedOf(request);
    const text = String(request.body ?? '');
    if (request.query.payload_type !== 'image_bin' || !text.startsWith(DATA_ADDRESS)) {
      throw new Refusal(400, { message: 'The body is not a picture.' });
    }
    try {
      // Buffer.from skips characters that aren't base64 instead of failing, so damaged data is
      // noticed only when the search reads the picture. Any error in this block is answered with
      // 415.
      const { photo, items } = await search.inPhoto(brand, Buffer.from(text.slice(DATA_ADDRESS.length), 'base64'));
      return { bounds: itemDocuments(items, addressOf(request), photo) };
    } catch {
      throw new Refusal(415, { message: 'The picture can not be read.' });
    }
  });

  type OffersQuery = Query & { picture?: string; crop?: string; force_cats?: string };
  app.get<{ Querystring: OffersQuery }>('/offers', async (request) => {
    const { brand, country } = feedOf(request);
    const { picture = '', crop = '', force_cats: category } = request.query;
    // The category "general" marks a region drawn by the customer; with other values the crop is
    // read as text from `cropOf`.
    const products = await search.findLike(brand, picture, partOf(crop, category === 'general'));
    if (!products) throw new Refusal(404, { message: 'This picture is unknown or no longer stored.' });
    // Filters before cutting, so that products without stock don't take up any of the 40 places.
    const offered = products.filter(hasStock).slice(0, MOST_OFFERS);
    return { ads: offered.map((one) => offerDocument(one, country, addressOf(request))) };
  });

  app.get<{ Querystring: Query & { q?: string; imageUrl?: string } }>('/similars', async (request) => {
    const { brand, country } = feedOf(request);
    const id = /^sku:(.+)$/.exec(request.query.q ?? '')?.[1] ?? '';
    const { productById, variantBySku } = world.catalogue;
    // The id may belong to a product or to one of its sizes; the second lookup leads from the size
    // to its product.
    const product = productById.get(id) ?? variantBySku.get(id)?.product;
    if (!product) throw new Refusal(404, { message: 'There is no such product.' });
    const alike = (await search.findLike(brand, productPicture(product.id), WHOLE)) ?? [];
    // Leaving out the whole style removes the product itself and its other colours.
    const others = alike.filter((one) => one.style !== product.style && hasStock(one)).slice(0, 12);
    return { similars: others.map((one) => offerDocument(one, country, addressOf(request))) };
  });

  // The service accepts JSON with any content type, so the body may still be a string.
  app.post<{ Body: string | { session_skus?: unknown } | undefined }>('/personalization', async (request) => {
    const { brand, country } = feedOf(request);
    const { body } = request;
    // The last fallback covers a missing body and the JSON value null, which then fail the list
    // check with a 400.
    const { session_skus: ids } = (typeof body === 'string' ? JSON.parse(body) : body) ?? {};
    if (!Array.isArray(ids)) throw new Refusal(400, { message: '"session_skus" must be a list.' });
    const { productById, variantBySku } = world.catalogue;
    // An unknown id turns into an empty list, which flatMap drops, so old ids don't make the
    // request fail.
    const opened = ids.flatMap((id) => productById.get(id) ?? variantBySku.get(id)?.product ?? []);
    const address = addressOf(request);
    return { personalization: pickFor(world, brand, opened).map((one) => offerDocument(one, country, address)) };
  });

  app.post<{ Querystring: Query & { name?: string; tags?: string }; Body: unknown }>('/et', async (request, reply) => {
    // Account and signature are taken out here so that `fields`, and with it the record, contains
    // neither.
    const { account_id: _account, sig, name, ...fields } = request.query;
    if (!sig || !name) throw new Refusal(400, { message: '"sig" or "name" is missing.' });
    // `body` comes last, so a query parameter of that name can't replace the real body.
    addRecord(world.records, 'visual-search', { name, ...fields, body: request.body });
    return reply.code(204).send();
  });
};

export default visualSearch;
