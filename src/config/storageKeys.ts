/**
 * Keys of the key-value store. Signing out removes all of them but those that contain "NODELETE":
 * give this prefix to what must never come back, such as a notice that was already shown.
 */
export const StorageKeys = {
  UID: 'UID',
  AuthTokenType: 'auth_token_type',
  OCAPIAuthorizationToken: 'SF_Authorization',
  OCAPIRefreshToken: 'SF_Authorization_Refresh',
  OCAPICustomerId: 'ocapi_customer_id',
  /** Whose the tokens are. Signing out removes it by itself, after them. */
  SessionOwner: 'NODELETE_sessionOwner',
  LoyaltyStatus: 'loyaltyStatus',
  FirstAccessDate: 'NODELETE_dateFirstAccess',
  AppStartCount: 'NODELETE_appStartCount',
  UserAgent: 'userAgent',
  NeverShowFeedBackModal: 'NODELETE_neverShowFeedBackModal',
  DateSytePopupLastOpened: 'NODELETE_DateSytePopupLastOpened',
  SytePopupDisabled: 'NODELETE_sytePopupDisabled',
  SwipeableWasShowedOnPaymentPage: 'NODELETE_swipeableWasShowedOnPaymentPage',
  SwipeableWasShowedOnWishListPage: 'NODELETE_swipeableWasShowedOnWishListPage',
  FB_SMSandEmailOptedInWasShowed: 'NODELETE_FB_SMSandEmailOptedInWasShowed',
  Apple_SMSandEmailOptedInWasShowed: 'NODELETE_Apple_SMSandEmailOptedInWasShowed',
  ExchangeAccessToken: 'Exchange_AccessToken',
  ExchangeRefreshToken: 'Exchange_RefreshToken',
  USER_ID: 'USER_ID',
  CONTACT_ID: 'CONTACT_ID',
  CONTACT_PREF_ID: 'CONTACT_PREF_ID',
  OPTI_INSTALL_ID: 'OPTI_INSTALL_ID',
  /** The app version is appended, so that each version shows the notice once. */
  NotificationWasShowedOnPLP: 'NODELETE_notificationWasShowedOnPLP',
  GeoLocationEnabled: 'geoLocationEnabled',
  StoresCopy: 'RECEIVE_STORE_LOCATOR_STORES',
  Profile: 'profile',
  SubmittedReview: 'NODELETE_reviewAlreadySubmittedOnThisPhone',
  SubscriberKey: 'subscriberKey',
  /** There until web pages inside the app have forgotten who has signed out. */
  WebPagesKnowCustomer: 'NODELETE_webPagesKnowCustomer',
  /** There until the identity provider has ended the session of who has signed out. */
  IdentitySessionToEnd: 'NODELETE_identitySessionToEnd',
  /** The customer's id is appended: whoever is signed out before an order is paid finds it at the next sign-in. */
  OrderInProgress: 'NODELETE_orderInProgress_',
  /** The customer who was last sent to a payment page. */
  AtPaymentPage: 'NODELETE_atPaymentPage',
  /** The link that last launched the app from a payment page. */
  EndedPaymentLink: 'NODELETE_endedPaymentLink',
  /** Of older versions of the app. */
  FormerOrderInProgress: 'orderInProgress',
  BazaarVoiceFeedbackData: 'bazaarVoiceFeedbackData',

  // Nothing is kept under these.
  UserCredentials: 'user_credentials',
  LoyaltyMemberId: 'memberId',
  LoyaltyPopupDisabled: 'NODELETE_loyaltyPopupDisabled',
  Session: 'session',
  VisualSearchWasOpened: 'NODELETE_visualSearchWasOpened',
  NotifyMePopupOpened: 'NODELETE_notifyMePopupOpened',
  NotifyMePopupDisabled: 'NODELETE_notifyMePopupDisabled',
  SwipeableWasShowedOnAddressPage: 'NODELETE_swipeableWasShowedOnAddressPage',
  ExchangeIDToken: 'Exchange_ID_AccessToken',
} as const;
