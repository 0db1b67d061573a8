import { Refusal, type SandboxService } from '../service';
import type { Brand, Country, Store, World } from '../world';
import { brandName, languageOf } from '../world/basics';
import { addRecord } from '../world/records';

type Query = Record<string, string | undefined>;

const bad = (message: string) => new Refusal(400, { message });

const isBrand = (text: string): text is Brand => text === 'kestrine' || text === 'tovrin';

/** The gateway knows a product by the id of a colour, a size or the whole style. */
function styleOf(world: World, id = '') {
  const { styleById, productById, variantBySku } = world.catalogue;
  return styleById.get(id) ?? productById.get(id)?.style ?? variantBySku.get(id)?.product.style;
}

const EARTH = 6_371_000;
/** Metres between two places. */
function metresBetween(a: Place, b: Place): number {
  const rad = (degrees: number) => (degrees * Math.PI) / 180;
  const [dLat, dLon] = [rad(b.latitude - a.latitude), rad(b.longitude - a.longitude)];
  const h = Math.sin(dLat / 2) ** 2 + Math.cos(rad(a.latitude)) * Math.cos(rad(b.latitude)) * Math.sin(dLon / 2) ** 2;
  return Math.round(2 * EARTH * Math.asin(Math.min(Math.sqrt(h), 1)));
}
type Place = { latitude: number; longitude: number };

/** A postal code (its beginning is enough) or the name of a town with a store. */
function findPlace(stores: readonly Store[], country: Country, text: string): Place | undefined {
  const plain = (value: string) =>
    value
      .toLowerCase()
      .normalize('NFD')
      .replace(/[^a-z0-9]/g, '');
  const wanted = plain(text);
  const local = stores.filter((store) => store.country === country);
  const town = local.find(
    (store) => plain(store.city) === wanted || (wanted.length > 3 && plain(store.city).startsWith(wanted)),
  );
  if (town) return town;
  if (!/\d/.test(wanted)) return undefined;
  for (let length = Math.min(wanted.length, 6); length > 0; length--) {
    const near = local.find((store) => plain(store.postalCode).startsWith(wanted.slice(0, length)));
    if (near) return near;
  }
  return undefined;
}

/** Units of a size in one store: the same at every call, and often none. */
function storeStock(store: Store, sku: string): number {
  let sum = Number(store.id);
  for (const letter of sku) sum = (sum * 31 + letter.charCodeAt(0)) % 9973;
  return sum % 4 === 0 ? 0 : sum % 9;
}

const catalogueGateway: SandboxService = async (app, { world }) => {
  app.post<{ Querystring: Query }>('/gcf/salesforceDataBadgesRanking', (request, reply) => {
    const language = languageOf(request.query.locale ?? '');
    const hits = world.catalogue.badges.map((badge) => ({
      key_value_string: badge.name,
      c_rank: badge.rank,
      c_mobileAppText: badge.text[language],
    }));
    return reply.send({ count: hits.length, total: hits.length, start: 0, hits });
  });

  app.post<{ Body: Record<string, unknown> | undefined }>('/gcf/notifyMe', (request, reply) => {
    const { email, skus } = request.body ?? {};
    if (typeof email !== 'string' || !/^\S+@\S+\.\S+$/.test(email)) throw bad('"email" is no e-mail address.');
    if (!Array.isArray(skus) || !skus.length) throw bad('"skus" names no size.');
    const wanted = skus.map((sku) => world.catalogue.variantBySku.get(String(sku)));
    // Only what is gone and expected back can be waited for.
    const success = wanted.every((found) => found && found.variant.stock === 0 && found.variant.isRestock);
    if (success) {
      addRecord(world.records, 'restock-request', { ...request.body });
      const { language, country } = request.body ?? {};
      for (const sku of skus) {
        world.restockRequests.push({ email, sku: String(sku), language: String(language), country: String(country) });
      }
    }
    return reply.send({ success });
  });

  app.get<{ Querystring: Query }>('/gcf/bvGetGraphInfo', (request, reply) => {
    const style = styleOf(world, request.query.productId);
    if (!style) throw new Refusal(404, { message: 'No such product.' });
    const { count, averageRating, averageFit, perStar } = style.reviews;
    return reply.send({
      averageRating,
      averageFit,
      reviewCount: count,
      minReviewCount: 5,
      graphPercentage: [...perStar].reverse().map((amount) => (count ? Math.round((amount / count) * 100) : 0)),
    });
  });

  app.get<{ Querystring: Query }>('/gcf/findInStore', (request, reply) => {
    const { sku = '', postalCode, latitude, longitude, radius_meters: radius = '50000' } = request.query;
    const brand = (request.query.brand ?? '').toLowerCase();
    const country = (request.query.country ?? '').toUpperCase();
    if (!isBrand(brand) || (country !== 'CA' && country !== 'US')) throw bad('"brand" or "country" is unknown.');
    if (!world.catalogue.variantBySku.has(sku)) throw new Refusal(404, { message: 'No such size.' });
    const here = postalCode
      ? findPlace(world.stores, country, postalCode)
      : { latitude: Number(latitude), longitude: Number(longitude) };
    if (!here || !Number.isFinite(here.latitude + here.longitude)) return reply.send([]);
    const found = world.stores
      .filter((store) => store.country === country && store.brands.includes(brand))
      .map((store) => ({ store, metres: metresBetween(here, store) }))
      .filter(({ metres }) => metres <= Number(radius))
      .sort((a, b) => a.metres - b.metres);
    return reply.send(
      found.map(({ store, metres }) => ({
        id: store.id,
        chainName: brandName(brand),
        mallName: store.mall,
        address1: store.address1,
        city: store.city,
        state: store.state,
        country: store.country,
        postalCode: store.postalCode,
        phoneNumber: store.phone,
        stockQty: storeStock(store, sku),
        // Kilometres: the app shows the number as it comes.
        distance: Math.round(metres / 100) / 10,
        storeHours: store.hours,
      })),
    );
  });
};

export default catalogueGateway;
