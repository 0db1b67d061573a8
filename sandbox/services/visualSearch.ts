import type { FastifyRequest } from 'fastify';

import { addressOf, Refusal, type SandboxService } from '../service';
import type { Brand, ColourProduct, Country } from '../world';
import { brandName, hasStock } from '../world/basics';
import { productPicture } from '../world/pictureAddresses';
import { pricesOf } from '../world/prices';
import { pickFor } from '../world/recommendations';
import { addRecord } from '../world/records';
import { sizeName } from './productSearch';

type Query = { account_id?: string; sig?: string; feed?: string };

/** Feeds hold the products of one brand and country, Canada's also in one language. */
function feedOf({ query }: FastifyRequest): { brand: Brand; country: Country } {
  const { account_id: account, sig, feed = '' } = query as Query;
  const [, brand, language] = /^(kestrine|tovrin)(_en|_fr)?$/.exec(feed) ?? [];
  if (!account || !sig || !brand) throw new Refusal(403, { message: 'Account, signature or feed is unknown.' });
  return { brand: brand as Brand, country: language ? 'CA' : 'US' };
}

const dollars = (amount: number) => `$${amount.toFixed(2)}`;

function offerDocument(product: ColourProduct, country: Country, address: string) {
  const { style, colour } = product;
  const { price, listPrice = price, promotionalPrice = price } = pricesOf(product, country, false);
  const sizes = [...new Set(product.variants.map(({ size }) => size))];
  const badges = product.isNew ? { en: ['New'], fr: ['Nouveau'] } : { en: [], fr: [] };
  return {
    id: product.id,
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

/** Visual search: what it recommends to a visitor, and what it is told about visits. */
const visualSearch: SandboxService = async (app, { world }) => {
  // The service reads JSON whatever the content type says.
  app.post<{ Body: string | { session_skus?: unknown } | undefined }>('/personalization', async (request) => {
    const { brand, country } = feedOf(request);
    const { body } = request;
    const { session_skus: ids } = (typeof body === 'string' ? JSON.parse(body) : body) ?? {};
    if (!Array.isArray(ids)) throw new Refusal(400, { message: '"session_skus" is no list.' });
    const { productById, variantBySku } = world.catalogue;
    const opened = ids.flatMap((id) => productById.get(id) ?? variantBySku.get(id)?.product ?? []);
    const address = addressOf(request);
    return { personalization: pickFor(world, brand, opened).map((one) => offerDocument(one, country, address)) };
  });

  app.post<{ Querystring: Query & { name?: string; tags?: string }; Body: unknown }>('/et', async (request, reply) => {
    const { account_id: _account, sig, name, ...fields } = request.query;
    if (!sig || !name) throw new Refusal(400, { message: '"sig" or "name" is missing.' });
    addRecord(world.records, 'visual-search', { name, ...fields, body: request.body });
    return reply.code(204).send();
  });
};

export default visualSearch;
