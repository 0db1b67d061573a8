/** Ids of delivery methods in the shop API. */
export const ShippingMethods = {
  PickUpInStore: 'pickUpInStore',
  /**
   * Never offered in the list of delivery methods. Used if the chosen pick-up store doesn't have all items in
   * stock.
   */
  ShipToStore: 'shipToStore',
  /** Value of `c_contentAssetId`, not a method id. To recognise same-day delivery, use `isSameDay`. */
  Uber: 'uber-shipping-method',
  CAExpressShipping: 'CAN Next Day Ecom',
  CAStandardShipping: 'CAN Standard Ecom',
  USAStandardShipping: 'USA Standard Ecom',
  EGiftCard: 'EGiftCard',
} as const;

/** Whether a method is the same-day courier. Its method id differs by country. */
export const isSameDay = (methodId: string): boolean => methodId.toLowerCase().includes('uber');
