/** Times such as "21:00" in the store's time zone. If the store is closed that day, both are "Closed" or similar. */
export interface Hours {
  open: string;
  close: string;
}
export type OpeningHours = Partial<Record<'mon' | 'tue' | 'wed' | 'thu' | 'fri' | 'sat' | 'sun', Partial<Hours>>>;

export interface StoreAddress {
  address1?: string;
  city?: string;
  /** Code of the province or state. */
  state?: string;
  country?: string;
  postalCode?: string;
}

/** A store as the store finder lists it. */
export interface LocatorStore extends StoreAddress {
  // Required here, because the store finder groups stores by these fields.
  city: string;
  state: string;
  country: string;
  geolocation?: { lat?: number | string; lng?: number | string };
  banner?: string;
  mall?: string;
  phone?: string;
  hours?: OpeningHours;
}

export interface StoreCity {
  name: string;
  stores: LocatorStore[];
}
export interface StoreState {
  /** Code of the province or state. */
  name: string;
  cities: StoreCity[];
}
export interface StoreCountry {
  /** "CA" or "US". */
  name: string;
  states: StoreState[];
}

/** Common fields of `StoreWithStock` and `PickupStore`. */
interface MallStore extends StoreAddress {
  /** Name of the mall. Outside malls: the street address, city or brand. */
  mallName: string;
  phoneNumber?: string;
  storeHours?: OpeningHours;
}

/** A nearby store with its stock of a size, which can be 0. */
export interface StoreWithStock extends MallStore {
  chainName?: string;
  stockQty: number;
  /** In kilometres, or in miles in the United States. */
  distance?: number;
}

/** A store where the customer can pick up the order. */
export interface PickupStore extends MallStore {
  id: string;
  address2?: string;
  /** Distance from the searched location, in metres. */
  distance?: number;
  /** True if the store has all items in stock. Otherwise the order is shipped to the store. */
  pickUpInStore?: boolean;
}
