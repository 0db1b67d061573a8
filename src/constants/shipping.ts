/** Ids of the ways of delivery in the shop API. */
export const ShippingMethods = {
  PickUpInStore: 'pickUpInStore',
  /** Never a way of its own: a store that can't offer pick-up brings it along. */
  ShipToStore: 'shipToStore',
  /** Id of the courier's content page; the way itself has another one. */
  Uber: 'uber-shipping-method',
  CAExpressShipping: 'CAN Next Day Ecom',
  CAStandardShipping: 'CAN Standard Ecom',
  USAStandardShipping: 'USA Standard Ecom',
  EGiftCard: 'EGiftCard',
} as const;

/** The courier who brings an order on the same day has a way of delivery per country. */
export const isSameDay = (methodId: string): boolean => methodId.toLowerCase().includes('uber');
