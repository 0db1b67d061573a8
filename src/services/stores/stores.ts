import { getBrandForDisplay } from '@/config/brand';
import { APP_NAME, BRAND, COUNTRY } from '@/constants/app';
import type { LocatorStore, PickupStore, StoreCity, StoreCountry, StoreState, StoreWithStock } from '@/domain/stores';
import { withActivityIndicator } from '@/services/http/activityIndicator';
import { ApiGo } from '@/services/http/ApiGo';
import { asNumber, asText, listOf } from '@/services/http/responseFields';

export const StoreFinderService = {
  get: (isOverlayShown = true) =>
    ApiGo.get<{ status?: string; countries?: StoreCountry[] }>('gcf/findStores/', {
      ...withActivityIndicator(isOverlayShown),
      params: { brand: BRAND },
    }),
};

const readStores = (sent: unknown) => (Array.isArray(sent) ? (sent as LocatorStore[]) : []);
const readCities = listOf<StoreCity>('city', { name: asText, stores: readStores });
const readStates = listOf<StoreState>('state', { name: asText, cities: readCities });
const readCountries = listOf<StoreCountry>('country', { name: asText, states: readStates });

/** Adds city, state, country and brand to stores that lack these fields. */
const placed = (countries: StoreCountry[]): StoreCountry[] =>
  countries.map((country) => ({
    ...country,
    states: country.states.map((state) => ({
      ...state,
      cities: state.cities.map((city) => {
        const place = { city: city.name, state: state.name, country: country.name, banner: getBrandForDisplay() };
        return { ...city, stores: city.stores.map((store) => ({ ...place, ...store })) };
      }),
    })),
  }));

/** Loads all stores of the brand in both countries. */
export async function getStores(): Promise<StoreCountry[]> {
  const { data } = await StoreFinderService.get(false);
  // The gateway reports its own errors with status 200.
  if (data.status === 'ERROR') throw new Error('The gateway could not list the stores');
  return placed(readCountries(data.countries));
}

/** Fills in missing mall names with the address, the city or the brand. */
const named = (sent: unknown): unknown[] =>
  (Array.isArray(sent) ? (sent as Partial<StoreWithStock>[]) : []).map(({ mallName, ...store }) => ({
    ...store,
    mallName: mallName ?? store.address1 ?? store.city ?? getBrandForDisplay(),
  }));

const readStocked = listOf<StoreWithStock>('store with stock', { mallName: asText, stockQty: asNumber });
export const readStoresWithStock = (sent: unknown): StoreWithStock[] => readStocked(named(sent));

const readForPickup = listOf<PickupStore>('store for pick-up', { mallName: asText, id: asText });
export const readPickupStores = (sent: unknown): PickupStore[] => readForPickup(named(sent));

/** Finds stores near a postal code or a position, with their stock of a size. The stock can be 0. */
export const findStoresWithProduct = <Store>(
  sku: string,
  longitude: number | undefined,
  latitude: number | undefined,
  postalCode?: string,
) =>
  ApiGo.get<Store[]>('/gcf/findInStore', {
    params: {
      sku,
      brand: APP_NAME,
      country: COUNTRY.toLowerCase(),
      radius_meters: 50000,
      ...(postalCode ? { postalCode } : { latitude, longitude }),
    },
  });

const KNOWN = new Set<string>([
  'chainName',
  'mallName',
  'address1',
  'city',
  'state',
  'country',
  'postalCode',
  'phoneNumber',
  'stockQty',
  'storeHours',
  'distance',
] satisfies (keyof StoreWithStock)[]);

/** The result of `findStoresWithProduct`, limited to the fields that the app uses. */
export class Stores {
  readonly stores: Partial<StoreWithStock>[];

  constructor(answer?: readonly Partial<StoreWithStock>[]) {
    const found = Array.isArray(answer) ? answer : [];
    this.stores = found.map((store) => Object.fromEntries(Object.entries(store).filter(([field]) => KNOWN.has(field))));
  }
}
