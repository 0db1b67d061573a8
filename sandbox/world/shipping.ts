import type { Country, Text } from './types';

export type ShippingMethod = {
  id: string;
  countries: readonly Country[];
  name: Text;
  description: Text;
  /** When the parcel comes, as shoppers read it. */
  arrival: Text;
  price: number;
  /** Costs nothing on larger orders, from an amount that depends on the member's tier. */
  isFreeOnLargeOrders?: boolean;
  contentAssetId?: string;
};

export const SHIPPING_METHODS: readonly ShippingMethod[] = [
  {
    id: 'CAN Standard Ecom',
    countries: ['CA'],
    name: { en: 'Standard', fr: 'Standard' },
    description: { en: 'Delivered in 3 to 6 business days', fr: 'Livraison en 3 à 6 jours ouvrables' },
    arrival: { en: '3 to 6 business days', fr: '3 à 6 jours ouvrables' },
    price: 9.95,
    isFreeOnLargeOrders: true,
  },
  {
    id: 'CAN Next Day Ecom',
    countries: ['CA'],
    name: { en: 'Next day', fr: 'Le lendemain' },
    description: { en: 'Delivered on the next business day', fr: 'Livraison le prochain jour ouvrable' },
    arrival: { en: 'Next business day', fr: 'Prochain jour ouvrable' },
    price: 19.95,
  },
  {
    id: 'CAN Uber Same Day',
    countries: ['CA'],
    name: { en: 'Same day', fr: 'Le jour même' },
    description: { en: 'Brought by a courier today', fr: "Apporté par coursier aujourd'hui" },
    arrival: { en: 'Today', fr: "Aujourd'hui" },
    price: 14.95,
    contentAssetId: 'uber-shipping-method',
  },
  {
    id: 'shipToStore',
    countries: ['CA', 'US'],
    name: { en: 'Ship to store', fr: 'Livraison en magasin' },
    description: { en: 'Ready in 2 to 5 business days', fr: 'Prêt en 2 à 5 jours ouvrables' },
    arrival: { en: '2 to 5 business days', fr: '2 à 5 jours ouvrables' },
    price: 0,
  },
  {
    id: 'pickUpInStore',
    countries: ['CA', 'US'],
    name: { en: 'Pick up in store', fr: 'Ramassage en magasin' },
    description: { en: 'Ready within 2 hours', fr: 'Prêt en 2 heures' },
    arrival: { en: 'Within 2 hours', fr: 'En 2 heures' },
    price: 0,
  },
  // In the United States pick-up stands first.
  {
    id: 'USA Standard Ecom',
    countries: ['US'],
    name: { en: 'Standard', fr: 'Standard' },
    description: { en: 'Delivered in 5 to 8 business days', fr: 'Livraison en 5 à 8 jours ouvrables' },
    arrival: { en: '5 to 8 business days', fr: '5 à 8 jours ouvrables' },
    price: 9.95,
    isFreeOnLargeOrders: true,
  },
  {
    id: 'EGiftCard',
    countries: ['CA', 'US'],
    name: { en: 'By e-mail', fr: 'Par courriel' },
    description: { en: 'Sent by e-mail', fr: 'Envoyé par courriel' },
    arrival: { en: 'Within a few minutes', fr: 'En quelques minutes' },
    price: 0,
  },
];

/** Orders placed later travel on the next day. */
export const SAME_DAY_UNTIL = '3pm EST';

/** Towns where couriers bring parcels on the same day. */
export const SAME_DAY_TOWNS: readonly string[] = ['montréal', 'montreal', 'toronto', 'vancouver'];

/**
 * Orders from this amount ship for free: for everybody, and for members by tier. The app's table of benefits
 * (`BenefitsTable`) names the amounts of the tiers too.
 */
export const FREE_SHIPPING_FROM = { everybody: 75, 'Tier 1': 50, 'Tier 2': 40, 'Tier 3': 10 } as const;
