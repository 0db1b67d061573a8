import type { Country, Text } from './types';

export type ShippingMethod = {
  id: string;
  countries: readonly Country[];
  name: Text;
  description: Text;
  /** Delivery time as shown to customers. */
  arrival: Text;
  price: number;
  /** Whether the method is free for large orders, see `FREE_SHIPPING_FROM`. */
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
  // List this method after the pickup methods, so that customers in the United States see pickup first.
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

/** Deadline for same-day delivery. It is only displayed: the sandbox also accepts later orders. */
export const SAME_DAY_UNTIL = '3pm EST';

/** Cities with same-day delivery. */
export const SAME_DAY_TOWNS: readonly string[] = ['montréal', 'montreal', 'toronto', 'vancouver'];

/**
 * Minimum order value for free shipping, by tier. The app shows the amounts of the tiers in `BenefitsTable`, so change
 * both together.
 */
export const FREE_SHIPPING_FROM = { everybody: 75, 'Tier 1': 50, 'Tier 2': 40, 'Tier 3': 10 } as const;
