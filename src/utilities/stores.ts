import { COUNTRY, METERS_IN_KILOMETERS, METERS_IN_MILES, US, WEEK_DAYS } from '@/constants/app';
import { NAV } from '@/constants/navigation';
import type { Hours, LocatorStore } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';
import type { MapRegion } from '@/platform/areaMapTypes';
import type { Position } from '@/platform/location';

interface GeolocatedStore {
  geolocation?: { lat?: number | string; lng?: number | string };
  /** Distance from the searched position, in whole kilometres. */
  distance?: number;
}

interface City<Store> {
  name: string;
  stores: Store[];
}
interface State<Store> {
  name: string;
  cities: readonly City<Store>[];
}
interface Country<Store> {
  name: string;
  states: readonly State<Store>[];
}
/** Stores grouped by country, state and city. */
type StoreLocatorTree<Store> = readonly Country<Store>[];

/** A key for React lists, because the gateway's stores have no id. */
export const storeKey = ({
  mall,
  address1,
  postalCode,
  phone,
}: Pick<LocatorStore, 'mall' | 'address1' | 'postalCode' | 'phone'>): string =>
  [mall, address1, postalCode, phone].join('\n');

const { EARTH_RADIUS, MAX_LATITUDE, MAX_LONGITUDE } = NAV.KEYS;

const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** Great-circle distance in whole kilometres. */
export function getDistanceFromCoordinates(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const latitudes = (1 - Math.cos(toRadians(lat2 - lat1))) / 2;
  const longitudes = (1 - Math.cos(toRadians(lng2 - lng1))) / 2;
  const a = latitudes + Math.cos(toRadians(lat1)) * Math.cos(toRadians(lat2)) * longitudes;
  return Math.round(2 * EARTH_RADIUS * Math.asin(Math.sqrt(a)));
}

/** Whether a position is valid. A coordinate of exactly 0 counts as missing. */
export function checkCoordinates(lat: number, lng: number): boolean {
  const isWithin = (value: number, limit: number) => value !== 0 && Math.abs(value) <= limit;
  return isWithin(lat, MAX_LATITUDE) && isWithin(lng, MAX_LONGITUDE);
}

/** The position of a store, or undefined if the gateway doesn't know it. */
export function placeOf({ geolocation }: GeolocatedStore): Position | undefined {
  const [latitude, longitude] = [Number(geolocation?.lat), Number(geolocation?.lng)];
  return checkCoordinates(latitude, longitude) ? { latitude, longitude } : undefined;
}

/** Stores within the radius (in kilometres), nearest first. */
export function getStoresNearToCurrentLocation<Store extends GeolocatedStore>(
  lat: number,
  lng: number,
  countries: StoreLocatorTree<Store>,
  radius: number,
): (Store & { distance: number })[] {
  return countries
    .flatMap(({ states }) => states)
    .flatMap(({ cities }) => cities)
    .flatMap(({ stores }) => stores)
    .flatMap((store) => {
      const place = placeOf(store);
      if (!place) return [];
      const distance = getDistanceFromCoordinates(lat, lng, place.latitude, place.longitude);
      return distance < radius ? [{ ...store, distance }] : [];
    })
    .sort((one, other) => one.distance - other.distance);
}

/** Sorts stores by distance. Stores without a distance come last. */
export const nearestFirst = <Store extends { distance?: number }>(stores: readonly Store[]): Store[] =>
  [...stores].sort((one, other) => (one.distance ?? Number.MAX_VALUE) - (other.distance ?? Number.MAX_VALUE));

/** Minimum size of the map region, in degrees. Without it, the region around a single store would have the size 0. */
const NARROWEST = 0.05;

/** The map region that contains all places. With several places, the region is centred on `centre`, if given. */
export function createInitialRegion(places: readonly Position[], centre?: Position | null): MapRegion | undefined {
  if (!places.length) return undefined;
  const along = (axis: 'latitude' | 'longitude') => {
    const values = places.map((place) => place[axis]);
    const [least, most] = [Math.min(...values), Math.max(...values)];
    const middle = places.length > 1 && centre ? centre[axis] : (least + most) / 2;
    const farthest = Math.max(most - middle, middle - least);
    return { middle, delta: Math.max((most - least) * 1.5, farthest * 2.2, NARROWEST) };
  };
  const [latitudes, longitudes] = [along('latitude'), along('longitude')];
  return {
    latitude: latitudes.middle,
    longitude: longitudes.middle,
    latitudeDelta: latitudes.delta,
    longitudeDelta: longitudes.delta,
  };
}

/** Converts whole kilometres to whole miles in the United States. Elsewhere, returns them unchanged. */
export const toLocatorDistance = (kilometres: number): number =>
  COUNTRY === US ? Math.round((kilometres * METERS_IN_KILOMETERS) / METERS_IN_MILES) : kilometres;

export function convertDistanceToKilometersOrMiles(meters: number): string {
  return (meters / (COUNTRY === US ? METERS_IN_MILES : METERS_IN_KILOMETERS)).toFixed(3);
}

const named = <Place extends { name: string }>(places: readonly Place[] | undefined, name: string | null) =>
  places?.find((place) => place.name === name);

export const getStateObject = <Store>(
  countries: StoreLocatorTree<Store>,
  country: string | null,
  state: string | null,
) => named(named(countries, country)?.states, state);

/** Finds a city. Needs country and state, because several states can have a city with the same name. */
export const getCityObject = <Store>(
  countries: StoreLocatorTree<Store>,
  place: { country: string; state: string; city: string },
) => named(getStateObject(countries, place.country, place.state)?.cities, place.city);

export const getStateStores = <Store>(state: State<Store> | undefined): Store[] =>
  state?.cities.flatMap(({ stores }) => stores) ?? [];

export function storeLocatorPlaceSort<Place extends { name: string }>(places: readonly Place[]): Place[] {
  return [...places].sort((one, other) => one.name.localeCompare(other.name));
}

type HoursMap = Readonly<Record<string, Partial<Hours> | undefined>>;
type DayHours = Hours & { day: string };

const listHours = (hours: HoursMap | undefined, names: 'days' | 'weekDays'): DayHours[] =>
  WEEK_DAYS.flatMap((code) => {
    const { open, close } = hours?.[code] ?? {};
    return open && close ? { open, close, day: mergedTranslator.t(`storeLocator.${names}.${code}`) } : [];
  });

/** Converts "21:00" to 9:00 and "pm". Undefined for texts such as "Closed". */
function twelveHourTime(text: string): { time: string; half: 'am' | 'pm' } | undefined {
  const [, hour, minute = '0'] = /^\s*(\d{1,2})(?:\D(\d{1,2}))?/.exec(text) ?? [];
  if (hour === undefined || Number(hour) > 24 || Number(minute) > 59) return undefined;
  const time = `${Number(hour) % 12 || 12}:${minute.padStart(2, '0')}`;
  return { time, half: Number(hour) % 24 < 12 ? 'am' : 'pm' };
}

/**
 * Formats opening hours: "10:00-9:00 pm" (short) or "10:00 am - 9:00 pm" (full). In French, keeps the 24-hour
 * times.
 */
export function formatHours({ open, close }: Hours, length: 'short' | 'full'): string {
  const [from, to] = [twelveHourTime(open), twelveHourTime(close)];
  if (!from || !to) return open === close ? open : `${open}-${close}`;
  if (isFrench()) return `${open}-${close}`;
  return length === 'full' ? `${from.time} ${from.half} - ${to.time} ${to.half}` : `${from.time}-${to.time} ${to.half}`;
}

/** Opening hours from Monday to Sunday, with full day names ("Monday"). Omits days without opening hours. */
export const setStoreHours = (hours: HoursMap | undefined) => listHours(hours, 'days');
/** Like `setStoreHours`, with short day names ("Mon"). */
export const sortWeekDays = (hours: HoursMap | undefined) => listHours(hours, 'weekDays');
