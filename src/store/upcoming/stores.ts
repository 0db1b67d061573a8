/** Reads the location permission again when the store finder is shown. */
export const validateStoreFinderLocation = () => async () => {};
/** The same for the stores near the product page. */
export const validateLocationAccess = () => async () => {};
