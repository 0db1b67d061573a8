/**
 * Test ids of views, grouped by screen or form. Entries with `DY_` are for list items: pass them to `listItemTestId` or
 * `choiceTestId`, which add the item's position.
 */
export const TEST_IDS = {
  AUTH_SCREEN: {
    REGULAR_SIGN_IN_OR_SIGN_UP: 'regular_sign_in_up_button',
    FACEBOOK_SIGN_IN_OR_SIGN_UP: 'facebook_login_button',
    APPLEID_SIGN_IN_OR_SIGN_UP: 'appleid_login_button',
    GOOGLE_SIGN_IN_OR_SIGN_UP: 'google_login_button',
    CREATE_ACCOUNT_LINK: 'register_textbutton',
    SIGN_IN_ACCOUNT_LINK: 'sign_in_button',
    TEXTBUTTON_SKIP_FOR_NOW: 'skipfornow',
  },
  FIND_IN_STORE_SCREEN: {
    INPUT_POSTAL_CODE: 'input-postal-code-pdp',
    BUTTON_MY_CURRENT_LOCATION: 'button-my-current-location-pdp',
  },
  HOME_SCREEN: {
    SEARCH_BAR: 'search-bar-home',
  },
  SEARCH_SCREEN: {
    SEARCH_BAR: 'search-bar-search',
    SEARCH_INPUT: 'search-input-search',
  },
  CART_TOTAL_DOCK: {
    BUTTON_ACTION: 'cart_checkout',
  },
  CART_SCREEN: {
    BUTTON_ACTION: 'button-action-cart',
  },
  VALIDATE_ADDRESS_SCREEN: {
    BUTTON_EDIT_SUGGESTED_ADDRESS: 'validate_address',
    BUTTON_USE_SUGGESTED_ADDRESS: 'validate_address_id',
    BACKGROUND_BLACK_TROUBLE_WITH_ADDRESS: 'background-black-trouble-with-address-validate-address',
  },
  CHECKOUT_ADDRESS_FORM: {
    BUTTON_CANCEL: 'button-cancel-checkout-address-form',
    BUTTON_SAVE: 'button-save-checkout-address-form',
    INPUT_FIRST_NAME: 'address_form_first_name_input',
    INPUT_LAST_NAME: 'address_form_last_name_input',
    SELECT_COUNTRY: 'select-country-checkout-address-form',
    INPUT_ADDRESS1: 'input-address1-checkout-address-form',
    INPUT_ADDRESS2: 'input-address2-checkout-address-form',
    INPUT_CITY: 'address_form_city_input',
    BUTTON_OPEN_PROVINCE_PICKER: 'button-open-province-picker-address-form',
    BUTTON_SELECT_PROVINCE_SELECTOR: 'button-select-province-selector-address-form',
    SELECT_PROVINCE: 'select-province-checkout-address-form',
    INPUT_ZIP_POSTAL_CODE: 'input-zip-postal-code-checkout-address-form',
    INPUT_PHONE_NUMBER: 'input-phone-number-checkout-address-form',
  },
  CHECKOUT_SCREEN_ADDRESS: {
    SCROLL_VIEW: 'scroll-view-checkout-address',
    INNER_SCROLL_VIEW: 'inner-scroll-view-checkout-address',
    BUTTON_ACTION: 'button-action-cart-checkout-address',
    RADIO_BUTTON_SHIP_TO_STORE: 'radio-button-ship-to-store-cart-checkout-address',
    RADIO_BUTTON_SHIP_TO_ME: 'radio-button-ship-to-me-cart-checkout-address',
  },
  CHECKOUT_SCREEN_SHIPPING: {
    BUTTON_ACTION: 'button-action-cart-shipping',
    DY_LIST_ITEM_SHIPPING_METHOD: 'list-item-shipping-method-checkout-shipping',
  },
  CHECKOUT_SCREEN_PAYMENT: {
    SCREEN_SCROLLVIEW: 'scrollview-checkout-payment',
    SCROLLVIEW_ADD_CREDIT_CARD: 'credit_card_scroll',
    INPUT_CVV_NUMBER: 'cvv_field',
    BUTTON_ACTION: 'button-action-cart-payment',
    BUTTON_ADD_CREDIT_CARD: 'checkout_add_credit_card',
    DY_LIST_ITEM_CREDIT_CARD: 'list-item-credit-card-checkout-payment',
    ACCORDION_ITEM_CREDIT_CARD: 'accordion-item-credit-card-checkout-payment',
    ACCORDION_ITEM_KLARNA: 'accordion-item-klarna-checkout-payment',
    ACCORDION_ITEM_PAYPAL: 'accordion-item-paypal-checkout-payment',
  },
  ADDRESS_LIST: {
    BUTTON_ADD_NEW_ADDRESS: 'profile_add_new_address',
    DY_BUTTON_EDIT_ADDRESS: 'button-edit-address-address-list',
    DY_LIST_ITEM_ADDRESS: 'list-item-address-list',
    DY_BUTTON_SELECT_ADDRESS: 'button-select-address-address-list',
  },
  MODAL_ADD_CREDIT_CARD_FORM: {
    BUTTON_SAVE_CREDIT_CARD: 'save_credit_card',
    BUTTON_MODIFY_CREDIT_CARD: 'button-modify-modal-add-credit-card',
    INPUT_CARD_NUMBER: 'add_credit_card_cardnumber',
    INPUT_EXPIRATION_DATE: 'monthly_year_field',
  },
  PROFILE_SCREEN: {
    VIEW_CONTAINER: 'view-container-profile',
    HEADER_BUTTON_CART: 'header-button-cart-profile',
    HEADER_BUTTON_CHAT: 'header-button-chat-profile',
    MENU_ROUNDED_ITEMS: {
      ORDER_HISTORY: 'OrderHistoryScreen',
      WISHLIST: 'WishlistScreen',
      LOYALTY: 'LoyaltyScreen',
    },
    MENU_ITEMS: {
      PERSONAL_INFO: 'EditPersonalInfoScreen',
      PAYMENT_INFO: 'PaymentInfoScreen',
      ADDRESS_BOOK: 'AddressBookScreen',
      CUSTOMER_ID: 'CustomerID',
      HELP: 'HelpScreen',
      PROFILE_LOGOUT: 'ProfileLogout',
      PROFILE_LOGIN: 'ProfileLogin',
    },
  },
  PDP_SCREEN: {
    HEADER_BUTTON_BAG: 'header-button-bag-pdp',
    BOTTOM_STICKY_BANNER: {
      BUTTON_SELECT_SIZE: 'button-select-size-pdp',
      ADD_TO_BAG_OR_NOTIFY_ME: 'button-add-to-bag-or-notify-me-pdp',
    },
    SIZE_SELECTOR: {
      SCROLLVIEW_SIZES: 'size_options_swiper',
      BUTTON_FIND_IN_STORE: 'button-find-store-pdp',
      DY_LIST_ITEM_SIZE: 'list-item-size-pdp',
      DY_LIST_ITEM_LENGTH: 'list-item-length-pdp',
    },
    COLOR_SELECTOR: {
      DY_LIST_ITEM_COLOR: 'list-item-color-pdp',
      SCROLLVIEW_COLORS: 'scrollview-colors-pdp',
    },
  },
  PLP_SCREEN: {
    BUTTON_SORT_AND_FILTER: 'button-sort-and-filter-plp',
    BUTTON_BACKDROP_NOTIFICATION: 'button-backdrop-notification-plp',
    CATEGORY_PRODUCT_LIST: {
      DY_LIST_ITEM_PRODUCT: 'list-item-product-pdp',
    },
  },
  CATEGORY_SCREEN: {
    SEARCH_BAR: 'search-bar-categories',
    DY_LIST_ITEM_CATEGORY: 'list-item-category',
  },
  LOGIN_SIGNUP_FORM: {
    INPUT_EMAIL: 'input-email-login-form',
    INPUT_PHONE_NUMBER: 'input-phone-number-login-form',
    INPUT_PASSWORD: 'input-password-login-form',
    FORGOT_PASSWORD_LINK: 'textbutton-forgot-password',
  },
  AUTH_SIGNIN_FORM: {
    INPUT_EMAIL: 'input-email-sign-in-form',
    INPUT_PASSWORD: 'input-password-sign-in-form',
    FORGOT_PASSWORD_LINK: 'textbutton-forgot-password',
  },
  AUTH_SIGNUP_FORM: {
    INPUT_EMAIL: 'input-email-register-form',
    INPUT_PASSWORD: 'input-password-register-form',
    CHECKBOX_TAC: 'checkbox-tac-register-form',
    CHECKBOX_MSG: 'checkbox-msg-register-form',
  },
  ONBOARDING_PERSONAL_INFO_FORM: {
    SCROLL_VIEW_FORM: 'scroll_view_onboarding_page',
    INPUT_FIRST_NAME: 'input-first-name-onboarding-form',
    INPUT_ZIPCODE_POSTALCODE: 'input-zipcode-postalcode-onboarding-form',
    INPUT_LAST_NAME: 'input-last-name-onboarding-form',
    INPUT_DATEPICKER_BIRTHDAY: 'profile_birthday_input',
    DATEPICKER_BIRTHDAY_SELECT_BUTTON: 'button-datepicker-birthday-select-onboarding-form',
    DATEPICKER_BIRTHDAY: 'datepicker-birthday-onboarding-form',
    SELECTOR_COUNTRY: 'profile_country_input',
    BUTTON_SAVE: 'button-save-onboarding-form',
    COMPLETE_LATER_LINK: 'skip_profile',
  },
  BOTTOM_NAVIGATION: {
    // The ids of home and profile are swapped. Existing automated tests rely on these values.
    PROFILE: 'Home',
    SHOP: 'shop',
    HOME: 'profile',
    LOYALTY: 'loyalty',
  },
} as const;

/** Test id of a list item. Positions start at 0. */
export function listItemTestId(stem: string, position: number): string {
  // Joins the two parts with a hyphen: stem `list-item-category` and position 0 give
  // `list-item-category-0`. Stems contain hyphens themselves, so only the part after the last
  // hyphen is the position. The position goes in unchecked, so callers must pass a whole number
  // counted from 0. The id belongs to the place in the list and not to the item: after sorting or
  // filtering, the same id can point at another item. Two lists that are visible together need
  // different stems, or their ids collide. `choiceTestId` builds on this result, so a change of
  // format here alters its ids too.
  return `${stem}-${position}`;
}

/** Test id of a size, length or colour on the product page. */
export function choiceTestId(stem: string, position: number, isAvailable: boolean): string {
  // Puts the availability after the position: stem `list-item-size-pdp`, position 2 and `false`
  // give `list-item-size-pdp-2-not-available`, while `true` gives
  // `list-item-size-pdp-2-available`. The id of one choice therefore changes when its availability
  // does, and a lookup that doesn't know the state has to try both forms. Both forms end in
  // `-available`, so a match on that ending alone can't tell them apart; include the position, as
  // in `-2-available`. Automated tests that look for these ids depend on the exact wording of both
  // suffixes.
  return `${listItemTestId(stem, position)}-${isAvailable ? 'available' : 'not-available'}`;
}
