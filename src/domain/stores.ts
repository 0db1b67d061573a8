/** Times such as "21:00", as they are at the store; or in both a word such as "Closed". */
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
  // The store finder goes by them.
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

/** A store as the searches for a product and for a pick-up describe it. */
interface MallStore extends StoreAddress {
  /** Where it stands in none: its address, or what else tells it from others. */
  mallName: string;
  phoneNumber?: string;
  storeHours?: OpeningHours;
}

/** A store where a size may be had. */
export interface StoreWithStock extends MallStore {
  chainName?: string;
  stockQty: number;
  /** As the search gives it, in the unit of the country. */
  distance?: number;
}

/** A store that can hand out the bag, or receive it for the customer. */
export interface PickupStore extends MallStore {
  id: string;
  address2?: string;
  /** In metres from the place that was searched. */
  distance?: number;
  /** The store has everything; to others the order is sent. */
  pickUpInStore?: boolean;
}
