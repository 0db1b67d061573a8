import { combineReducers } from '@reduxjs/toolkit';

import { analyticsReducer } from './analytics';
import { configReducer } from './appConfig';
import { authenticationReducer } from './authentication/AuthenticationSlice';
import { cartReducer } from './cart/slice';
import { addressFormReducer } from './checkout/addressForm';
import { choicesReducer } from './checkout/choices';
import { tmxSessionReducer } from './checkout/deviceProfile';
import { checkoutReducer } from './checkout/slice';
import { featureFlagsReducer } from './featureFlags';
import { giftCardReducer } from './giftCards';
import { homeCMSReducer } from './home';
import { draftModeReducer } from './home/draftMode';
import { loyaltyReducer } from './loyalty';
import { marketingCloudReducer } from './marketingCloud';
import { networkConnectionReducer } from './network';
import { followBasket } from './older/basketCopies';
import * as older from './older/reducers';
import { orderHistoryReducer } from './orderHistory';
import { PDPSlice } from './PDP';
import { PLPSlice } from './PLP';
import { productBadgesReducer } from './productBadges';
import { userProfileReducer } from './profile';
import { recommendationsReducer } from './recommendations';
import { reviewsReducer } from './reviews/slice';
import { sessionReducer } from './session';
import { subCategoriesSlice } from './shop/subCategories';
import { topCategoriesReducer } from './shop/topCategories';
import { siteSpectReducer } from './siteSpect';
import { findInStoreReducer } from './stores/findInStore';
import { bopisReducer } from './stores/pickupSheets';
import { storeLocatorReducer } from './stores/storeLocator';
import { toastReducer } from './toasts';
import { shopSimilarReducer } from './visualSearch/slice';
import { wishlistReducer } from './wishlist';

/** All slices of the store. Older ones are defined in `older/`. */
const slots = combineReducers({
  app: combineReducers({
    toasts: toastReducer,
    config: configReducer,
  }),
  analytics: analyticsReducer,
  cartNew: cartReducer,
  bopis: bopisReducer,
  cart: choicesReducer,
  profile: older.profileReducer,
  userProfile: userProfileReducer,
  category: older.categoryReducer,
  addressForm: older.addressFormReducer,
  storeLocator2: older.locationPermissionReducer,
  giftCards: giftCardReducer,
  creditCardForm: older.SingleFieldCreditCardFormReducer,
  search: older.searchReducer,
  orderHistory: orderHistoryReducer,
  coupons: older.couponReducer,
  wishlist: wishlistReducer,
  errors: older.errorReducer,
  badges: older.badgesReducer,
  shopHome: older.ShopHomeReducer,
  session: sessionReducer,
  auth: authenticationReducer,
  orderSummaryNew: older.orderSummaryNewReducer,
  orderSummary: older.orderSummaryReducer,
  location: older.locationReducer,
  storeLocator: storeLocatorReducer,
  loyalty: older.loyaltyReducer,
  network: networkConnectionReducer,
  featureFlags: featureFlagsReducer,
  productBadges: productBadgesReducer,
  syte: older.syteReducer,
  homeCMS: homeCMSReducer,
  PLP: PLPSlice.reducer,
  PDP: PDPSlice.reducer,
  loyaltyCore: loyaltyReducer,
  topCategories: topCategoriesReducer,
  siteSpect: siteSpectReducer,
  reviews: reviewsReducer,
  subCategories: subCategoriesSlice.reducer,
  UserSession: older.userSessionReducer,
  recommendations: recommendationsReducer,
  findInStore: findInStoreReducer,
  ShopSimilar: shopSimilarReducer,
  marketingCloud: marketingCloudReducer,
  checkoutSlice: checkoutReducer,
  draftMode: draftModeReducer,
  addressFormNew: addressFormReducer,
  tmxSession: tmxSessionReducer,
});

export const rootReducer: typeof slots = (before, action) => followBasket(before, slots(before, action));
