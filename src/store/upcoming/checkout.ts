// Payment results that a payment page hands back to the app through its return address.
export const updateKlarnaRedirectResult = (_result?: string) => () => {};
export const updatePayPalRedirectResult = (_result?: string) => () => {};

/** While an order is placed or paid the customer has no basket: reading it would make an empty one. */
export const isOrderOpen = (_state: object) => false;
export const removeGiftCard = (_paymentInstrumentId: string) => async () => {};

/** Sets up the device profile that screens payments for fraud. */
export const ConfigureSignifydSDK = () => {};

/** Addresses on the app's own scheme to which payment pages return. */
export const returnUrls = (brand: string) => ({
  KLARNA: `qav${brand}://KlarnaRedirectResult`,
  PAYPAL: `qav${brand}://PaypalRedirectResult`,
});
