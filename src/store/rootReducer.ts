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
import { giftCardsReducer } from './giftCards';
import { homeCMSReducer } from './home';
import { draftModeReducer } from './home/draftMode';
import { loyaltyReducer } from './loyalty';
import { badgeReducer, couponReducer } from './loyalty/unseenRewards';
import { marketingCloudReducer } from './marketingCloud';
import { networkConnectionReducer } from './network';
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

/** Every slot of the store, one line each. */
export const rootReducer = combineReducers({
  app: combineReducers({
    toasts: toastReducer,
    config: configReducer,
  }),
  auth: authenticationReducer,
  session: sessionReducer,
  userProfile: userProfileReducer,
  orderHistory: orderHistoryReducer,
  wishlist: wishlistReducer,
  loyaltyCore: loyaltyReducer,
  coupons: couponReducer,
  badges: badgeReducer,
  cartNew: cartReducer,
  cart: choicesReducer,
  addressFormNew: addressFormReducer,
  checkoutSlice: checkoutReducer,
  giftCards: giftCardsReducer,
  tmxSession: tmxSessionReducer,

  homeCMS: homeCMSReducer,
  draftMode: draftModeReducer,
  topCategories: topCategoriesReducer,
  subCategories: subCategoriesSlice.reducer,
  PLP: PLPSlice.reducer,
  PDP: PDPSlice.reducer,
  productBadges: productBadgesReducer,
  recommendations: recommendationsReducer,
  ShopSimilar: shopSimilarReducer,
  reviews: reviewsReducer,
  storeLocator: storeLocatorReducer,
  findInStore: findInStoreReducer,
  bopis: bopisReducer,

  network: networkConnectionReducer,
  featureFlags: featureFlagsReducer,
  siteSpect: siteSpectReducer,
  analytics: analyticsReducer,
  marketingCloud: marketingCloudReducer,
});
