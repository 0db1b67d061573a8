/*
 * Serves three store routes over the list in `world.stores`: a nested directory of a brand's
 * stores, the stores near a position with the stock of one size, and the stores near a position
 * that can hand over or receive a whole list of products. The two nearby routes follow the same
 * path: check brand and country, turn a postal code or coordinates into a position, measure the
 * distance to each store, drop those outside the radius and sort by metres. Stock is computed from
 * ids, so the routes change no state.
 */
import { badRequest, Refusal, type SandboxService } from '../service';
import type { Brand, Country, Store } from '../world';
import { brandName } from '../world/basics';
import { plainText } from '../world/places';

type Query = Record<string, string | undefined>;

/**
 * The comparison is exact. The two nearby routes lower the case of the text first, while the
 * directory route passes it on as received, so "Kestrine" is refused there.
 */
const isBrand = (text: string): text is Brand => text === 'kestrine' || text === 'tovrin';

const EARTH = 6_371_000;
/**
 * Uses the haversine formula for a sphere and rounds to whole metres. Rounding errors can lift `h`
 * slightly above 1 for opposite points, where Math.asin would return NaN, hence the cap. One
 * degree of latitude gives 111195.
 */
function metresBetween(a: Place, b: Place): number {
  const rad = (degrees: number) => (degrees * Math.PI) / 180;
  const [dLat, dLon] = [rad(b.latitude - a.latitude), rad(b.longitude - a.longitude)];
  const h = Math.sin(dLat / 2) ** 2 + Math.cos(rad(a.latitude)) * Math.cos(rad(b.latitude)) * Math.sin(dLon / 2) ** 2;
  return Math.round(2 * EARTH * Math.asin(Math.min(Math.sqrt(h), 1)));
}
type Place = { latitude: number; longitude: number };

/** Returns the position for a search text: the name of a town with a store, or a (partial) postal code. */
function findPlace(stores: readonly Store[], country: Country, text: string): Place | undefined {
  // Spaces are dropped on both sides, so a postal code matches with or without its gap.
  const plain = (value: string) => plainText(value).replaceAll(' ', '');
  const wanted = plain(text);
  const local = stores.filter((store) => store.country === country);
  // A whole name matches at any length, but the beginning of a name counts only from four
  // characters on.
  const town = local.find(
    (store) => plain(store.city) === wanted || (wanted.length > 3 && plain(store.city).startsWith(wanted)),
  );
  if (town) return town;
  // Text without a digit can't be a postal code. Without this line the loop would shorten an
  // unknown town to its first letter and return an unrelated store.
  if (!/\d/.test(wanted)) return undefined;
  // Tries the longest beginning first, at most six characters, and then drops one at a time:
  // "h2x1y4", "h2x1y", down to "h". The result is the position of the first listed store that
  // shares the longest beginning, so it is only near the code that was asked for.
  for (let length = Math.min(wanted.length, 6); length > 0; length--) {
    const near = local.find((store) => plain(store.postalCode).startsWith(wanted.slice(0, length)));
    if (near) return near;
  }
  return undefined;
}

/** Returns the stock of a size in a store. The value is derived from both ids, so that it never changes. */
function storeStock(store: Store, sku: string): number {
  let sum = Number(store.id);
  // The remainder keeps the sum below 9973 for a sku of any length, so it stays an exact integer.
  for (const letter of sku) sum = (sum * 31 + letter.charCodeAt(0)) % 9973;
  // Gives 0 to 8 pieces. For store id 12 and sku "A" the sum is 12 * 31 + 65 = 437, which isn't a
  // multiple of 4, so the stock is 437 % 9 = 5.
  return sum % 4 === 0 ? 0 : sum % 9;
}

/** Groups stores by country, state or city. The groups are in the order of their first stores. */
function byPlace(stores: readonly Store[], level: 'country' | 'state' | 'city'): [name: string, stores: Store[]][] {
  const names = [...new Set(stores.map((store) => store[level]))];
  return names.map((name) => [name, stores.filter((store) => store[level] === name)]);
}

type PickUpQuestion = {
  /** Whether pickup in stores is enabled. */
  bopisFeatureFlag?: boolean;
  country?: string;
  brand?: string;
  /**
   * In kilometres, unlike `radius_meters` of the findInStore route.
   */
  radius?: number;
  postalCode?: string;
  coordinates?: { latitude?: number; longitude?: number };
  products?: { sku?: string; qty?: number; isGiftCard?: boolean }[];
};

/** Store routes of the gateway: the list of stores, their stock, and pickup. */
const storesGateway: SandboxService = async (app, { world }) => {
  app.get<{ Querystring: Query }>('/gcf/findStores/', async ({ query }) => {
    const brand = query.brand ?? '';
    // This route reports errors with status 200.
    if (!isBrand(brand)) return { status: 'ERROR' };
    const stores = world.stores.filter((store) => store.brands.includes(brand));
    const toEntry = (store: Store) => ({
      geolocation: { lat: String(store.latitude), lng: String(store.longitude) },
      mall: store.mall,
      banner: brandName(brand),
      address1: store.address1,
      city: store.city,
      state: store.state,
      country: store.country,
      postalCode: store.postalCode,
      phone: store.phone,
      hours: store.hours,
    });
    // Each level groups only the stores of the level above, so two cities with the same name in
    // different states stay apart.
    const countries = byPlace(stores, 'country').map(([country, inCountry]) => ({
      name: country,
      states: byPlace(inCountry, 'state').map(([state, inState]) => ({
        name: state,
        cities: byPlace(inState, 'city').map(([city, inCity]) => ({
          name: city,
          stores: inCity.map(toEntry),
        })),
      })),
    }));
    return { status: 'OK', countries };
  });

  app.get<{ Querystring: Query }>('/gcf/findInStore', (request, reply) => {
    const { sku = '', postalCode, latitude, longitude, radius_meters: radius = '50000' } = request.query;
    const brand = (request.query.brand ?? '').toLowerCase();
    const country = (request.query.country ?? '').toUpperCase();
    if (!isBrand(brand) || (country !== 'CA' && country !== 'US')) throw badRequest('"brand" or "country" is unknown.');
    if (!world.catalogue.variantBySku.has(sku)) throw new Refusal(404, { message: 'No such size.' });
    // A postal code takes precedence over coordinates that are sent with it.
    const here = postalCode
      ? findPlace(world.stores, country, postalCode)
      : { latitude: Number(latitude), longitude: Number(longitude) };
    // A missing coordinate becomes NaN, and the sum is finite only if both numbers are, so one
    // test covers both. An unknown place is answered with an empty list, not an error.
    if (!here || !Number.isFinite(here.latitude + here.longitude)) return reply.send([]);
    // A radius that isn't a number compares as false with each distance, so nothing is found.
    const found = world.stores
      .filter((store) => store.country === country && store.brands.includes(brand))
      .map((store) => ({ store, metres: metresBetween(here, store) }))
      .filter(({ metres }) => metres <= Number(radius))
      .sort((a, b) => a.metres - b.metres);
    // For example, 5000 metres become 3.1 for the US (5000 / 1609.34 = 3.107) and 5 for Canada.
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
        // The app shows this number unchanged, so convert it to miles or kilometres.
        distance: Math.round((metres / (country === 'US' ? 1609.34 : 1000)) * 10) / 10,
        storeHours: store.hours,
      })),
    );
  });

  app.post<{ Body: PickUpQuestion | undefined }>('/gcf/bopisStoreAvailability', async ({ body = {} }) => {
    const { country, postalCode, coordinates, products = [], radius = 25 } = body;
    const brand = (body.brand ?? '').toLowerCase();
    if (!isBrand(brand) || (country !== 'CA' && country !== 'US')) throw badRequest('"brand" or "country" is unknown.');
    if (!products.length) throw badRequest('"products" is empty.');
    const here = postalCode
      ? findPlace(world.stores, country, postalCode)
      : { latitude: Number(coordinates?.latitude), longitude: Number(coordinates?.longitude) };
    if (!here || !Number.isFinite(here.latitude + here.longitude)) return { pickUpInStore: [], shipToStore: [] };
    // One gift card rules out pickup in each store, whatever the stock. A quantity above 8 does
    // too, because `storeStock` never returns more.
    const hasAll = (store: Store) =>
      products.every(({ sku = '', qty = 1, isGiftCard }) => !isGiftCard && storeStock(store, sku) >= qty);
    // `store` travels beside `entry` because `canShipToStore` decides about the second list but
    // isn't part of the reply. `distance` stays in metres here, unlike in findInStore.
    const near = world.stores
      .filter((store) => store.country === country && store.brands.includes(brand))
      .map((store) => ({ store, metres: metresBetween(here, store) }))
      .filter(({ metres }) => metres <= radius * 1000)
      .sort((a, b) => a.metres - b.metres)
      .map(({ store, metres }) => ({
        store,
        entry: {
          id: store.id,
          mallName: store.mall,
          address1: store.address1,
          address2: store.address2,
          city: store.city,
          state: store.state,
          country: store.country,
          postalCode: store.postalCode,
          phoneNumber: store.phone,
          storeHours: store.hours,
          distance: metres,
          pickUpInStore: !!body.bopisFeatureFlag && store.canPickUp && hasAll(store),
        },
      }));
    // A store can be in both lists, in one or in neither, and both keep the order by distance.
    // Shipping to a store depends neither on its stock nor on the feature flag.
    return {
      pickUpInStore: near.filter(({ entry }) => entry.pickUpInStore).map(({ entry }) => entry),
      shipToStore: near.filter(({ store }) => store.canShipToStore).map(({ entry }) => entry),
    };
  });
};

export default storesGateway;
