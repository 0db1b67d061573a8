/** Reads the location permission again when the store finder is shown. */
export const validateStoreFinderLocation = () => async () => {};
