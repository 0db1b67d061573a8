import { combineReducers } from '@reduxjs/toolkit';

import { analyticsReducer } from './analytics';
import { configReducer } from './appConfig';
import { authenticationReducer } from './authentication/AuthenticationSlice';
import { choicesReducer } from './cart/choices';
import { cartReducer } from './cart/slice';
import { categoryReducer } from './category';
import { errorReducer } from './errors';
import { featureFlagsReducer } from './featureFlags';
import { homeCMSReducer } from './home';
import { draftModeReducer } from './home/draftMode';
import { marketingCloudReducer } from './marketingCloud';
import { networkConnectionReducer } from './network';
import { PDPSlice } from './PDP';
import { PLPSlice } from './PLP';
import { productBadgesReducer } from './productBadges';
import { searchReducer } from './search';
import { sessionReducer, sessionSlice } from './session';
import { subCategoriesSlice } from './shop/subCategories';
import { topCategoriesReducer } from './shop/topCategories';
import { shopHomeReducer } from './shopHome';
import { siteSpectReducer } from './siteSpect';
import { toastReducer } from './toasts';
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
  cart: choicesReducer,
  // profile
  userProfile: userProfileReducer,
  category: categoryReducer,
  // addressForm
  // storeLocator2
  // giftCards
  // creditCardForm
  search: searchReducer,
  // orderHistory
  // coupons
  wishlist: wishlistReducer,
  errors: errorReducer,
  // badges
  shopHome: shopHomeReducer,
  session: sessionReducer,
  auth: authenticationReducer,
  // orderSummaryNew
  // orderSummary
  // location
  // storeLocator
  // loyalty
  network: networkConnectionReducer,
  featureFlags: featureFlagsReducer,
  productBadges: productBadgesReducer,
  // syte
  homeCMS: homeCMSReducer,
  PLP: PLPSlice.reducer,
  PDP: PDPSlice.reducer,
  // loyaltyCore
  topCategories: topCategoriesReducer,
  siteSpect: siteSpectReducer,
  // reviews
  subCategories: subCategoriesSlice.reducer,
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
