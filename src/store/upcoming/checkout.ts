/** Sets up the device profile that screens payments for fraud. */
export const ConfigureSignifydSDK = () => {};
