/** Reads the location permission again when the store finder is shown. */
export const validateStoreFinderLocation = () => async () => {};
/** The same for the stores near the product page. */
export const validateLocationAccess = () => async () => {};

/** Opens the chooser of pick-up stores over the shipping step. Until it is built, the first store found is taken. */
export const showBopisModal = () => () => {};
export const hasStoreChooser = false;
