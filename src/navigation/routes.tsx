import type { ComponentType } from 'react';

import { KEYS, MODALS, STACKS } from '@/constants/navigation';
import { AccessDeniedScreen } from '@/core/screens/AccessDenied/AccessDeniedScreen';
import { AddressBookScreen } from '@/core/screens/AddressBook/AddressBookScreen';
import { AddressFormScreen } from '@/core/screens/AddressBook/AddressFormScreen';
import { AuthenticationScreen } from '@/core/screens/Authentication/AuthenticationScreen';
import { ForgotPasswordScreen } from '@/core/screens/Authentication/ForgotPasswordScreen';
import { CartScreen } from '@/core/screens/Cart/CartScreen';
import { AddressScreen } from '@/core/screens/Checkout/Address/AddressScreen';
import { PickerOptionsScreen } from '@/core/screens/Checkout/Address/PickerOptionsScreen';
import { CheckoutScreenSucess } from '@/core/screens/Checkout/CheckoutScreenSucess';
import { BopisStoresModal } from '@/core/screens/Checkout/OlderPickup/BopisStoresModal';
import { CheckoutScreenShipping } from '@/core/screens/Checkout/Shipping/CheckoutScreenShipping';
import { ForceUpdateModal } from '@/core/screens/ForceUpdate/ForceUpdateModal';
import { GiftcardScreen } from '@/core/screens/GiftCards/GiftcardScreen';
import { ChatbotScreen } from '@/core/screens/Help/ChatbotScreen';
import { ContactUsForm } from '@/core/screens/Help/ContactUsForm';
import { ContactUsFormConfirmation } from '@/core/screens/Help/ContactUsFormConfirmation';
import { HelpScreen } from '@/core/screens/Help/HelpScreen';
import { PhoneCallScreen } from '@/core/screens/Help/PhoneCallScreen';
import { PreChatScreen } from '@/core/screens/Help/PreChatScreen';
import { DraftContentToggleScreen } from '@/core/screens/Home/DraftPreview/DraftContentToggleScreen';
import { HomeScreen } from '@/core/screens/Home/HomeScreen';
import {
  EarnBeforeScreen,
  SubscribeEmailSuccess,
  SubscribeSmsOptInSuccess,
  WayToEarnScreen,
} from '@/core/screens/Loyalty/EarningScreens';
import { LoyaltyScreenV2 } from '@/core/screens/Loyalty/LoyaltyScreenV2';
import { PointsHistoryScreen } from '@/core/screens/Loyalty/PointsHistoryScreen';
import { RedeemYourBirthdayScreen } from '@/core/screens/Loyalty/RedeemYourBirthdayScreen';
import { SmsOptInScreen } from '@/core/screens/Loyalty/SmsOptInScreen';
import { SubscribeEmailScreen } from '@/core/screens/Loyalty/SubscribeEmailScreen';
import { MaintenanceModal } from '@/core/screens/Maintenance/MaintenanceModal';
import { AddPhone } from '@/core/screens/Onboarding/AddPhone';
import { OnboardingPersonalInfo } from '@/core/screens/Onboarding/OnboardingPersonalInfo';
import { OrderHistoryScreen } from '@/core/screens/OrderHistory/OrderHistoryScreen';
import { ReceiptScreen } from '@/core/screens/OrderHistory/ReceiptScreen';
import { AddBillingAddress } from '@/core/screens/Payment/AddCard/AddBillingAddress';
import { AddPaymentScreen } from '@/core/screens/Payment/AddCard/AddPaymentScreen';
import { PaymentMethodScreen } from '@/core/screens/Payment/PaymentMethodScreen';
import { PaymentInfoScreen } from '@/core/screens/Payment/SavedCards/PaymentInfoScreen';
import { ProductPage } from '@/core/screens/PDP/ProductPage';
import { SizeChartScreen } from '@/core/screens/PDP/SizeChart/SizeChartScreen';
import { CategoryScreen } from '@/core/screens/PLP/CategoryScreen';
import { FilterStackScreens } from '@/core/screens/PLP/Filter/FilterStackScreens';
import { PLPSortScreen } from '@/core/screens/PLP/PLPSortScreen';
import { AccountSettingsScreen } from '@/core/screens/Profile/AccountSettingsScreen';
import { CustomerIdScreen } from '@/core/screens/Profile/CustomerIdScreen';
import { DeleteAccountScreen } from '@/core/screens/Profile/DeleteAccountScreen';
import { EditPersonalInfoScreen } from '@/core/screens/Profile/EditPersonalInfoScreen';
import { ProfileScreen } from '@/core/screens/Profile/ProfileScreen';
import { DynamicReviews } from '@/core/screens/ReviewForm/DynamicReviews';
import { SuccessfulReviewModal } from '@/core/screens/ReviewForm/SuccessfulReviewModal';
import { SearchScreen } from '@/core/screens/Search/SearchScreen';
import { ShopCategoriesScreen } from '@/core/screens/Shop/ShopCategoriesScreen';
import { SubCategoriesScreen } from '@/core/screens/Shop/SubCategoriesScreen';
import { SMSEmailScreen } from '@/core/screens/SmsOptIn/SMSEmailScreen';
import { NoStoresFoundScreen } from '@/core/screens/Stores/NoStoresFoundScreen';
import { StoreFinder } from '@/core/screens/Stores/StoreFinder';
import { TagScannerScreen } from '@/core/screens/TagScanner/TagScannerScreen';
import { FilterScreen } from '@/core/screens/VisualSearch/FilterScreen';
import { GalleryScreen } from '@/core/screens/VisualSearch/GalleryScreen';
import { ShopSimilarModalScreen } from '@/core/screens/VisualSearch/ShopSimilarModalScreen';
import { SytePageNotFound } from '@/core/screens/VisualSearch/SytePageNotFound';
import { VisualSearchResultsScreen } from '@/core/screens/VisualSearch/VisualSearchResultsScreen';
import { QAVWebViewModal } from '@/core/screens/WebView/QAVWebViewModal';
import { WishlistScreen } from '@/core/screens/Wishlist/WishlistScreen';
import { StoreInformationScreen } from '@/core/shared/StoreParts/StoreInformationScreen';

// Exported here because browsers load these dialogs together with the screens.
export { AppWindows } from './AppWindows';

/** Accepts any props. The parameters are checked where a screen is opened, with `RouteParams`. */
type Screen = ComponentType<never>;

/**
 * Maps route names to screens. The navigators in `stacks/` and `tabs/` use these routes, and define their headers and
 * initial parameters. The values are functions, so that modules load lazily.
 */
const screens = {
  [KEYS.HOME]: () => HomeScreen,
  [KEYS.SHOP_CATEGORIES]: () => ShopCategoriesScreen,
  [KEYS.SHOP_SUBCATEGORIES]: () => SubCategoriesScreen,
  [KEYS.SEARCH]: () => SearchScreen,
  [KEYS.CATEGORY]: () => CategoryScreen,
  [MODALS.CATEGORY_SORT_MODAL]: () => PLPSortScreen,
  [MODALS.CATEGORY_FILTER_MODAL]: () => FilterStackScreens,
  [KEYS.PRODUCT_PDP]: () => ProductPage,
  [KEYS.STORE_FINDER]: () => StoreFinder,
  [KEYS.NO_STORES_FOUND]: () => NoStoresFoundScreen,
  [MODALS.STORE_INFORMATION]: () => StoreInformationScreen,
  [KEYS.CART]: () => CartScreen,
  [KEYS.WISHLIST]: () => WishlistScreen,
  [KEYS.SIZE_CHART]: () => SizeChartScreen,
  [MODALS.SUBMIT_REVIEW]: () => DynamicReviews,
  [MODALS.SUBMIT_REVIEW_SUCCESS]: () => SuccessfulReviewModal,
  [MODALS.TAG_SCANNER_MODAL]: () => TagScannerScreen,
  [KEYS.CHECKOUT_ADDRESS]: () => AddressScreen,
  [KEYS.CHECKOUT_SHIPPING]: () => CheckoutScreenShipping,
  [KEYS.CHECKOUT_SUCCESS]: () => CheckoutScreenSucess,
  [KEYS.AUTH]: () => AuthenticationScreen,
  [KEYS.FORGOT_PASSWORD]: () => ForgotPasswordScreen,
  [KEYS.CHECKOUT_PAYMENT]: () => PaymentMethodScreen,
  [KEYS.PROFILE_ADDRESS_BOOK]: () => AddressBookScreen,
  [KEYS.ADDRESS_FORM]: () => AddressFormScreen,
  [KEYS.PROFILE]: () => ProfileScreen,
  [KEYS.ACCOUNT_SETTINGS]: () => AccountSettingsScreen,
  [KEYS.PERSONAL_INFO]: () => EditPersonalInfoScreen,
  [KEYS.DELETE_ACCOUNT]: () => DeleteAccountScreen,
  [KEYS.HELP_SCREEN]: () => HelpScreen,
  [KEYS.CONTACT_US]: () => ContactUsForm,
  [KEYS.CONTACT_US_CONFIRMATION]: () => ContactUsFormConfirmation,
  [MODALS.PHONE_CALL_MODAL]: () => PhoneCallScreen,
  [MODALS.SERVICE_CLOUD_CHAT]: () => PreChatScreen,
  [MODALS.CHATBOT_MODAL]: () => ChatbotScreen,
  [KEYS.PAYMENT_INFO]: () => PaymentInfoScreen,
  [KEYS.GIFTCARD]: () => GiftcardScreen,
  [KEYS.LOYALTY_ACCOUNT]: () => LoyaltyScreenV2,
  [KEYS.POINT_SHISTORY_SCREEN]: () => PointsHistoryScreen,
  [KEYS.REDEEM_YOUR_BIRTHDAY_GIFT]: () => RedeemYourBirthdayScreen,
  [KEYS.MAKE_A_PURCHASE]: () => WayToEarnScreen,
  [KEYS.GET_THE_APP]: () => WayToEarnScreen,
  [KEYS.SHOP_TWO_WAYS]: () => WayToEarnScreen,
  [KEYS.ACTIVATE_APP_NOTIFICATIONS]: () => WayToEarnScreen,
  [KEYS.EARN_BEFORE]: () => EarnBeforeScreen,
  [KEYS.SUBSCRIBE_TO_OUR_EMAIL]: () => SubscribeEmailScreen,
  [KEYS.SUBSCRIBE_TO_OUR_EMAIL_SUCCESS]: () => SubscribeEmailSuccess,
  [KEYS.ORDER_HISTORY]: () => OrderHistoryScreen,
  [MODALS.RECEIPT]: () => ReceiptScreen,
  [KEYS.CUSTOMER_ID]: () => CustomerIdScreen,
  [MODALS.ONBOARDING_PERSONAL_INFO]: () => OnboardingPersonalInfo,
  [MODALS.ADD_PHONE]: () => AddPhone,
  [MODALS.FORCE_UPDATE_MODAL]: () => ForceUpdateModal,
  [MODALS.MAINTENANCE_MODAL]: () => MaintenanceModal,
  [MODALS.ACCESS_DENIED_MODAL]: () => AccessDeniedScreen,
  [MODALS.QAV_WEBVIEW_MODAL]: () => QAVWebViewModal,
  [MODALS.SYTE_GALLERY_MODAL]: () => GalleryScreen,
  [KEYS.SYTE_RESULTS_SCREEN]: () => VisualSearchResultsScreen,
  [MODALS.SHOP_SIMILAR]: () => ShopSimilarModalScreen,
  [KEYS.SYTE_FILTER_SCREEN]: () => FilterScreen,
  [MODALS.SYTE_FILTER_SCREEN_NEW]: () => FilterScreen,
  [MODALS.SYTE_NOT_FOUND]: () => SytePageNotFound,
  [MODALS.SMS_EMAIL_OPTIN]: () => SMSEmailScreen,
  [MODALS.DRAFT_CONTENT_TOGGLE_MODAL]: () => DraftContentToggleScreen,
  [STACKS.DRAFT_CONTENT_STACK]: () => DraftContentToggleScreen,

  // The app never opens the following screens, nor `ACCESS_DENIED_MODAL` and `DRAFT_CONTENT_TOGGLE_MODAL` above. The
  // current `BopisStoresModal` is in `Checkout/Shipping/`, and the current `PickerOptionsScreen` in `components/inputs/`.
  [MODALS.BOPIS_STORES_MODAL]: () => BopisStoresModal,
  [MODALS.PICKER_OPTIONS_SCREEN]: () => PickerOptionsScreen,
  [KEYS.ADD_PAYMENT_FORM]: () => AddPaymentScreen,
  [KEYS.ADD_BILLING_ADDRESS]: () => AddBillingAddress,
  [KEYS.SMS_OPT_IN]: () => SmsOptInScreen,
  [MODALS.SMS_OPT_IN_SUCCESS]: () => SubscribeSmsOptInSuccess,
} satisfies Record<string, () => Screen>;

/** Returns the value for `getComponent` of a navigator's screen. Unknown route names don't compile. */
export function screenOf(name: keyof typeof screens): () => ComponentType<object> {
  return screens[name] as () => ComponentType<object>;
}
