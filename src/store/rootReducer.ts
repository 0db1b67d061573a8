import { combineReducers } from '@reduxjs/toolkit';

import { analyticsReducer } from './analytics';
import { configReducer } from './appConfig';
import { authenticationReducer } from './auth/AuthenticationSlice';
import { draftModeReducer } from './draftMode';
import { errorReducer } from './errors';
import { featureFlagsReducer } from './featureFlags';
import { homeCMSReducer } from './homeCMS';
import { marketingCloudReducer } from './marketingCloud';
import { networkConnectionReducer } from './network';
import { PDPSlice } from './PDP';
import { sessionReducer, sessionSlice } from './session';
import { toastReducer } from './toasts';
import { topCategoriesReducer } from './topCategories';
import { cartReducer } from './upcoming/cart';
import { userProfileReducer } from './upcoming/userProfile';
import { recommendationsReducer } from './upcoming/visualSearch';
import { wishlistReducer } from './upcoming/wishlist';

/** Every slot of the store, one line each. A commented key is taken by the feature still to come. */
export const rootReducer = combineReducers({
  app: combineReducers({
    toasts: toastReducer,
    config: configReducer,
  }),
  analytics: analyticsReducer,
  cartNew: cartReducer,
  // bopis
  // cart
  // profile
  userProfile: userProfileReducer,
  // category
  // addressForm
  // storeLocator2
  // giftCards
  // creditCardForm
  // search
  // orderHistory
  // coupons
  wishlist: wishlistReducer,
  errors: errorReducer,
  // badges
  // shopHome
  session: sessionReducer,
  auth: authenticationReducer,
  // orderSummaryNew
  // orderSummary
  // location
  // storeLocator
  // loyalty
  network: networkConnectionReducer,
  featureFlags: featureFlagsReducer,
  // productBadges
  // syte
  homeCMS: homeCMSReducer,
  // PLP
  PDP: PDPSlice.reducer,
  // loyaltyCore
  topCategories: topCategoriesReducer,
  // siteSpect
  // reviews
  // subCategories
  UserSession: sessionSlice.reducer,
  recommendations: recommendationsReducer,
  // findInStore
  // ShopSimilar
  marketingCloud: marketingCloudReducer,
  // checkoutSlice
  draftMode: draftModeReducer,
  // addressFormNew
  // tmxSession
});
