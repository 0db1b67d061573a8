/** Opens the chooser of pick-up stores over the shipping step. Until it is built, the first store found is taken. */
export const showBopisModal = () => () => {};
export const hasStoreChooser = false;
