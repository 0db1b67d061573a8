/**
 * Keys of the key-value store. Signing out keeps only the feature flags, and keys that contain "NODELETE" or the id of
 * the login session (`UID`). Use the prefix "NODELETE_" for values that must survive a sign-out, such as the mark that a
 * notice has been shown.
 */
export const StorageKeys = {
  /** The id of the login session at the shop. */
  UID: 'UID',
  AuthTokenType: 'auth_token_type',
  OCAPIAuthorizationToken: 'SF_Authorization',
  OCAPIRefreshToken: 'SF_Authorization_Refresh',
  OCAPICustomerId: 'ocapi_customer_id',
  /**
   * The customer to whom the stored tokens belong. In spite of the prefix, signing out removes this key. It must be
   * removed last, because other browser tabs treat the sign-out as running until the key is gone.
   */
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
  /** The cached list of feature flags. Signing out keeps this key, although it has no prefix. */
  FeatureFlags: 'featureFlags',
  StoresCopy: 'RECEIVE_STORE_LOCATOR_STORES',
  Profile: 'profile',
  SubmittedReview: 'NODELETE_reviewAlreadySubmittedOnThisPhone',
  /**
   * The ids of the customer and the product are appended. For guests, "NODELETE" replaces the customer's id: each
   * launch as a guest signs out first, which would remove the draft.
   */
  ReviewDraft: 'reviewDraft_',
  SubscriberKey: 'subscriberKey',
  /** Set on sign-out, until the cookies and storage of the app's web views have been cleared. */
  WebPagesKnowCustomer: 'NODELETE_webPagesKnowCustomer',
  /** Refresh token of an old session that the app still has to end at the identity provider. */
  IdentitySessionToEnd: 'NODELETE_identitySessionToEnd',
  /**
   * The sign-in with Google, Facebook or Apple whose page was opened last. Without the prefix, the start of a guest
   * session would remove this key before a new launch could finish the sign-in.
   */
  OpenSignIn: 'NODELETE_openSignIn',
  /**
   * The customer's id is appended. The order survives a sign-out, so that the customer finds it at the next sign-in.
   */
  OrderInProgress: 'NODELETE_orderInProgress_',
  /** Id of the customer who was last sent to a payment page. */
  AtPaymentPage: 'NODELETE_atPaymentPage',
  /**
   * Return link of the last payment that was finished at launch. If this link launches the app again, the app ignores
   * the link.
   */
  EndedPaymentLink: 'NODELETE_endedPaymentLink',
  /** Written by the first versions of the app. */
  FormerOrderInProgress: 'orderInProgress',
  BazaarVoiceFeedbackData: 'bazaarVoiceFeedbackData',

  // Unused keys.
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
