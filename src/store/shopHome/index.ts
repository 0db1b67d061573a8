/** What an older home screen kept here. Nothing changes it any more; the key stays part of the state. */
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
