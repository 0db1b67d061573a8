import { COUNTRY, METERS_IN_KILOMETERS, METERS_IN_MILES, US, WEEK_DAYS } from '@/constants/app';
import { NAV } from '@/constants/navigation';
import { baseTranslator } from '@/localisation';

interface GeolocatedStore {
  geolocation: { lat: number | string; lng: number | string };
  /** Whole kilometres from the position that was searched for. */
  distance?: number;
}

interface City<Store> {
  name?: string;
  stores: Store[];
}
interface State<Store> {
  name?: string;
  cities: readonly City<Store>[];
}
interface Country<Store> {
  name?: string;
  states: readonly State<Store>[];
}
/** Countries, their states, their cities and their stores. */
type StoreTree<Store> = readonly Country<Store>[];

const { EARTH_RADIUS, MAX_LATITUDE, MAX_LONGITUDE } = NAV.KEYS;

const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** Great-circle distance in whole kilometres. */
export function getDistanceFromCoordinates(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const latitudes = (1 - Math.cos(toRadians(lat2 - lat1))) / 2;
  const longitudes = (1 - Math.cos(toRadians(lng2 - lng1))) / 2;
  const a = latitudes + Math.cos(toRadians(lat1)) * Math.cos(toRadians(lat2)) * longitudes;
  return Math.round(2 * EARTH_RADIUS * Math.asin(Math.sqrt(a)));
}

/** Treats a coordinate of exactly 0 as missing. */
export function checkCoordinates(lat: number, lng: number): boolean {
  const isWithin = (value: number, limit: number) => value !== 0 && Math.abs(value) <= limit;
  return isWithin(lat, MAX_LATITUDE) && isWithin(lng, MAX_LONGITUDE);
}

/** Stores closer than the radius in kilometres, the nearest first. */
export function getStoresNearToCurrentLocation<Store extends GeolocatedStore>(
  lat: number,
  lng: number,
  countries: StoreTree<Store>,
  radius: number,
): (Store & { distance: number })[] {
  return countries
    .flatMap(({ states }) => states)
    .flatMap(({ cities }) => cities)
    .flatMap(({ stores }) => stores)
    .flatMap((store) => {
      const storeLat = Number(store.geolocation.lat);
      const storeLng = Number(store.geolocation.lng);
      if (!checkCoordinates(storeLat, storeLng)) return [];
      const distance = getDistanceFromCoordinates(lat, lng, storeLat, storeLng);
      return distance < radius ? [{ ...store, distance }] : [];
    })
    .sort((one, other) => one.distance - other.distance);
}

interface MapRegion {
  latitude: number;
  longitude: number;
  latitudeDelta: number;
  longitudeDelta: number;
}

/** The part of the map that shows all given stores, around the given position if there is one. */
export function createInitialRegion(
  stores: readonly { latlng: { latitude: number | string; longitude: number | string } }[],
  lat?: number | string,
  lng?: number | string,
): MapRegion | Record<string, never> {
  const latitudes = stores.map(({ latlng }) => Number(latlng.latitude));
  const longitudes = stores.map(({ latlng }) => Number(latlng.longitude));
  const [latitude, longitude] = [latitudes[0], longitudes[0]];
  if (latitude === undefined || longitude === undefined) return {};
  if (stores.length === 1) return { latitude, longitude, latitudeDelta: 0.05, longitudeDelta: 0.05 };

  const south = Math.min(...latitudes);
  const north = Math.max(...latitudes);
  const west = Math.min(...longitudes);
  const east = Math.max(...longitudes);
  return {
    latitude: Number(lat) || (south + north) / 2,
    longitude: Number(lng) || (west + east) / 2,
    latitudeDelta: (north - south) * 1.5,
    longitudeDelta: (east - west) * 1.5,
  };
}

/** Whole kilometres as the country counts: whole miles in the United States. */
export const toLocatorDistance = (kilometres: number): number =>
  COUNTRY === US ? Math.round((kilometres * METERS_IN_KILOMETERS) / METERS_IN_MILES) : kilometres;

export function convertDistanceToKilometersOrMiles(meters: number): string {
  return (meters / (COUNTRY === US ? METERS_IN_MILES : METERS_IN_KILOMETERS)).toFixed(3);
}

const named = <Place extends { name?: string }>(places: readonly Place[] | undefined, name: string | null) =>
  places?.find((place) => place.name === name);

export const findState = <Store>(countries: StoreTree<Store>, country: string | null, state: string | null) =>
  named(named(countries, country)?.states, state);

/** Several states have a city of the same name. */
export const findCity = <Store>(countries: StoreTree<Store>, place: { country: string; state: string; city: string }) =>
  named(findState(countries, place.country, place.state)?.cities, place.city);

export const getStateStores = <Store>(state: State<Store> | undefined): Store[] =>
  state?.cities.flatMap(({ stores }) => stores) ?? [];

export function storeLocatorPlaceSort<Place extends { name?: string }>(places: readonly Place[]): Place[] {
  return [...places].sort((one, other) => (one.name ?? '').localeCompare(other.name ?? ''));
}

interface Hours {
  open: string;
  close: string;
}
type HoursMap = Readonly<Record<string, Hours | null | undefined>>;
type DayHours = Hours & { day: string };

function listHours(hours: HoursMap, names: 'days' | 'weekDays'): (DayHours | null)[] | undefined {
  if (Object.keys(hours).length !== WEEK_DAYS.length) return undefined;
  return WEEK_DAYS.map((code) => {
    const day = hours[code];
    return day ? { day: baseTranslator.t(`storeLocator.${names}.${code}`), open: day.open, close: day.close } : null;
  });
}

/** Opening hours from Monday to Sunday under full names ("Monday"); nothing unless all days are there. */
export const setStoreHours = (hours: HoursMap) => listHours(hours, 'days');
/** The same under short names ("Mon"). */
export const sortWeekDays = (hours: HoursMap) => listHours(hours, 'weekDays');
