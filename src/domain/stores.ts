type Day = 'mon' | 'tue' | 'wed' | 'thu' | 'fri' | 'sat' | 'sun';

/** A store that can hand out the bag, or receive it for the customer. */
export interface PickupStore {
  id: string;
  mallName: string;
  address1: string;
  address2?: string;
  city: string;
  /** Code of the province or state. */
  state: string;
  country: string;
  postalCode: string;
  phoneNumber?: string;
  storeHours?: Partial<Record<Day, { open: string; close: string }>>;
  /** In metres from the place that was searched. */
  distance: number;
  /** The store has everything; to others the order is sent. */
  pickUpInStore?: boolean;
}
