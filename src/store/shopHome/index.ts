/** State of a former home screen. Read-only; kept because the key is part of the state. */
const emptyShopHome = {
  isFetching: false,
  carousel: [],
  guestCarousel: [],
  fullPanel: [],
  halfPanel: [],
  videoPanel: [],
  footer: [],
  allCategoryIds: [],
  panels: [],
  banner: {},
  heroImageSelected: '',
};

export const shopHomeReducer = (state = emptyShopHome) => state;
