// Build settings of the four builds. An environment variable of the same name overrides a setting. The defaults point
// at the local sandbox. "{sandbox}" is replaced by the sandbox's address when the app starts, so that a phone on the
// same network reaches the sandbox too.

const BRANDS = ['kestrine', 'tovrin'];
const COUNTRIES = ['ca', 'us'];

function pick(name, value, allowed) {
  const word = (value || allowed[0]).toLowerCase();
  if (!allowed.includes(word)) {
    throw new Error(`${name} must be one of ${allowed.join(', ')}, not "${value}".`);
  }
  return word;
}

function defaults(brand, country, applicationId) {
  const pagePrefix = brand === 'tovrin' ? 'tov' : 'kst';
  return {
    // Test builds add a suffix, such as ".beta".
    APP_ID: applicationId,
    CURRENT_APP_VERSION: '1.0.0',
    // Each upload to a store needs a higher number, even for the same version.
    BUILD_NUMBER: '1',
    SITE_ID: country === 'us' ? 'KestrineTovrinUS' : 'KestrineTovrinCA',
    // Operator id, with eight digits, for requests of a gift card's balance.
    GIFT_CARD_OPERATOR_ID: '00000001',
    SANDBOX_PORT: '8090',

    // Each address that contains this text belongs to the brand's web site.
    BRAND_SITE: `{sandbox}/web/${brand}/`,
    MOBILE_STORE_KESTRINE: '{sandbox}/web/kestrine/{locale}',
    MOBILE_STORE_TOVRIN: '{sandbox}/web/tovrin/{locale}',
    BRAND_PUBLIC_API: `{sandbox}/web/${brand}/api/{locale}`,
    CMS_URL: '{sandbox}/cms',
    // Short links of campaigns. Each brand has one host per country.
    SHORT_LINK_KESTRINE_CA: '{sandbox}/web/kestrine/go',
    SHORT_LINK_KESTRINE_US: '{sandbox}/web/kestrine/go',
    SHORT_LINK_TOVRIN_CA: '{sandbox}/web/tovrin/go',
    SHORT_LINK_TOVRIN_US: '{sandbox}/web/tovrin/go',
    OMNI_INVENTORY_BASE_URL: '{sandbox}/gateway/inventory',
    IMAGE_STORE_URL: '{sandbox}/pictures',
    MAPS_URL: '{sandbox}/web',
    WISHLIST_PUBLIC_URL: `{sandbox}/web/${brand}/${country}/Wishlist-ShowOthers?locale={locale}&id={ID}`,
    // Pages with directions to a store.
    MAPS_SITE_URL: '{sandbox}/web',
    // Tiles of the map in the browser. Phones have native maps, and Android's needs a key.
    MAP_TILES_URL: '{sandbox}/map-tiles',
    GOOGLE_MAPS_ANDROID_KEY: 'sandbox',

    APP_STORE_URL: '{sandbox}/web/app-store',
    APP_STORE_LISTING_KESTRINE_CA: 'kestrine/id1000000001',
    APP_STORE_LISTING_TOVRIN_CA: 'tovrin/id1000000002',
    APP_STORE_LISTING_KESTRINE_US: 'kestrine-us/id1000000003',
    APP_STORE_LISTING_TOVRIN_US: 'tovrin-us/id1000000004',
    PLAY_STORE_URL: '{sandbox}/web/play-store',

    OCAPI_BASE_URL: '{sandbox}/shop',
    OCAPI_CLIENT_ID: 'sandbox-shop-client',
    LOYALTY_HISTORY_URL: '/loyalty/history',
    LOGIN_BASE_URL_CC: '{sandbox}/login',
    LOGIN_CLIENT_ID_CC: 'sandbox-login-client',
    LOGIN_REDIRECT_LINK: '{sandbox}/login',
    ORGANISATION_ID: 'sandbox_organisation',

    SFIDP_BASE_URL: '{sandbox}/identity',
    SFIDP_CLIENT_ID: 'sandbox-identity-client',
    SFID_API_URL: '{sandbox}/identity',
    USERNAME_SUFFIX: '.sandbox',
    SSO_REDIRECT_LINK: applicationId,

    // Prefixes of the password that the app sends to the shopper login, by brand and sign-in method.
    APP_INFO_KESTRINE_GOOGLE: 'kestrinegoogle',
    APP_INFO_KESTRINE_FACEBOOK: 'kestrinefacebook',
    APP_INFO_KESTRINE_EMAIL: 'kestrineemail',
    APP_INFO_KESTRINE_APPLE: 'kestrineapple',
    APP_INFO_TOVRIN_GOOGLE: 'tovringoogle',
    APP_INFO_TOVRIN_FACEBOOK: 'tovrinfacebook',
    APP_INFO_TOVRIN_EMAIL: 'tovrinemail',
    APP_INFO_TOVRIN_APPLE: 'tovrinapple',
    // Separates the identity provider's access token from the customer's id in the password for the shopper login.
    APP_INFO_SEPARATOR: ':',

    APIGO: '{sandbox}/gateway',
    APIGO_MOCKED: 'false',
    BFF_GRAPH_URL: '{sandbox}/content/graphql',
    USE_BFF: 'true',
    USE_BFF_CONTENT_HOME: 'true',
    USE_BFF_CONTENT_CATEGORY: 'true',

    CUSTOMER_SERVICE_PHONE_CA: '1-800-555-0142',
    CUSTOMER_SERVICE_PHONE_US: '1-800-555-0187',
    LOYALTY_PHONE_CA: '1-800-555-0142',
    LOYALTY_PHONE_US: '1-800-555-0187',
    CUSTOMER_SERVICE_EMAIL_KESTRINE: 'service@kestrine.example',
    CUSTOMER_SERVICE_EMAIL_TOVRIN: 'service@tovrin.example',
    CHATBOT_URL: '{sandbox}/customer-service/chatbot?channel=app',
    // The chatbot's links to products and other pages start with this address.
    CHATBOT_SHORT_LINKS: '{sandbox}/customer-service/v110/tiny/',
    SERVICE_CLOUD_CHAT_ORG_ID: 'sandbox',
    SERVICE_CLOUD_CHAT_BUTTON_ID: 'sandbox',
    SERVICE_CLOUD_CHAT_DEPLOYMENT_ID: 'sandbox',
    SERVICE_CLOUD_CHAT_LIVE_AGENT_POD: '{sandbox}/live-agent',
    NEWSLETTER_URL: '{sandbox}/gateway/newsletter',
    CONTACT_US_FORM_URL: '{sandbox}/customer-service/contact?encoding=UTF-8',
    SERVICE_CLOUD_CONTACT_US_ORG_ID: 'sandbox',
    // Field names of the contact form.
    SERVICE_CLOUD_LANGUAGE_FORM_KEY: '00N01',
    SERVICE_CLOUD_FIRST_NAME_KEY: '00N02',
    SERVICE_CLOUD_LAST_NAME_KEY: '00N03',
    SERVICE_CLOUD_HELP_WITH_KEY: '00N04',
    GOOGLE_FORMS_URL: '{sandbox}/customer-service/feedback',
    GOOGLE_FORMS_FEEDBACK: 'entry.1',
    GOOGLE_FORMS_OS: 'entry.2',
    GOOGLE_FORMS_OS_VERSION: 'entry.3',
    GOOGLE_FORMS_DEVICE_MODEL: 'entry.4',
    // Terms for text messages, on pages of the company that sends them.
    SMS_TERMS_CA: `{sandbox}/web/${brand}/ca/${pagePrefix}-terms-condition.html`,
    SMS_TERMS_CA_FR: `{sandbox}/web/${brand}/fr-ca/${pagePrefix}-terms-condition.html`,
    SMS_TERMS_US: `{sandbox}/web/${brand}/us/${pagePrefix}-terms-condition.html`,
    SMS_PRIVACY_US: `{sandbox}/web/${brand}/us/${pagePrefix}-privacy-policy.html`,
    MAKER_STREET: '100 Example Street',
    MAKER_TOWN: 'Exampleville, QC H0H 0H0',
    PUBLIC_SITE_KESTRINE: 'https://www.kestrine.example',
    PUBLIC_SITE_TOVRIN: 'https://www.tovrin.example',

    INSTAGRAM_KESTRINE: 'https://www.instagram.com/kestrine',
    TIK_TOK_KESTRINE: 'https://www.tiktok.com/@kestrine',
    FACEBOOK_KESTRINE: 'https://www.facebook.com/kestrine',
    PINTEREST_KESTRINE: 'https://www.pinterest.com/kestrine',
    INSTAGRAM_TOVRIN: 'https://www.instagram.com/tovrin',
    TIK_TOK_TOVRIN: 'https://www.tiktok.com/@tovrin',
    FACEBOOK_TOVRIN: 'https://www.facebook.com/tovrin',

    BOPIS_APIGO_PATH: 'gcf/bopisStoreAvailability',

    SYTE_BASE_URL: '{sandbox}/visual-search',
    SYTE_ANALYTICS_BASE_URL: '{sandbox}/visual-search',
    SYTE_ACCOUNT_ID: 'sandbox',
    SYTE_SIGNATURE: 'sandbox',
    SYTE_FEED: brand,

    // The payment component rejects very short keys.
    ADYEN_CLIENT_KEY: 'test_sandboxShop',
    ADYEN_ENVIRONMENT: 'test',
    SIGNIFYD_SERVER_FP_URL: '{sandbox}/web',
    // PayPal's approval page, for payments without the payment component.
    PAYPAL_APPROVAL_URL: '{sandbox}/payment-pages/paypal',
    APPLE_MERCHANT_ID: `merchant.com.ostrell.${brand}.${country}`,
    APPLE_PAY_MERCHANT_NAME: brand.toUpperCase(),

    OPTIMIZELY_SDK_KEY: '',
    TRACK_GUEST_USER_IN_OPTIMIZELY: 'true',
    APPS_FLYER_IOS_DEV_KEY: '',
    APPS_FLYER_ANDROID_DEV_KEY: '',
    APPS_FLYER_IOS_APP_ID: '',
    // Paths of the two service files of the Firebase project.
    GOOGLE_SERVICE_INFO_PLIST: '',
    GOOGLE_SERVICES_JSON: '',
    FACEBOOK_APP_ID: '',
    FACEBOOK_CLIENT_TOKEN: '',
    MARKETING_CLOUD_PUSH_URL: '{sandbox}/journeys',
    MARKETING_CLOUD_PUSH_REST_URL: '{sandbox}/journeys/interaction/v1/events',
    MARKETING_CLOUD_PUSH_CLIENT_ID: 'sandbox',
    MARKETING_CLOUD_PUSH_CLIENT_SECRET: 'sandbox',
    MARKETING_CLOUD_PUSH_CLIENT_ACCOUNT_ID: 'sandbox',

    CODEPUSH_KEY_STAGING_IOS: 'staging-ios',
    CODEPUSH_KEY_STAGING_ANDROID: 'staging-android',
    CODEPUSH_KEY_PRODUCTION_IOS: 'production-ios',
    CODEPUSH_KEY_PRODUCTION_ANDROID: 'production-android',

    REMOTE_CONFIG_URL: '{sandbox}/remote-config',
    // Lifetime of the cached remote settings in milliseconds. The cache is kept when the app restarts.
    REMOTE_FETCH_CACHE: '43200000',
    RECORDS_URL: '{sandbox}/records',
    UPDATES_URL: '{sandbox}/updates',
    // Path of the certificate for over-the-air updates. Phones accept only updates that were signed with its key.
    UPDATES_CERTIFICATE: '',
    // Set these two values when you create an update: its name, and whether it restarts the app immediately.
    UPDATE_LABEL: '',
    UPDATE_IS_MANDATORY: 'false',
    SITE_SPECT_ENGINE_API: '{sandbox}/ab',
  };
}

/** Returns all settings of a build. Environment variables override the defaults. */
function buildSettings(environment = process.env) {
  const brand = pick('BRAND', environment.BRAND, BRANDS);
  const country = pick('COUNTRY', environment.COUNTRY, COUNTRIES);
  const settings = defaults(brand, country, environment.APP_ID ?? `com.ostrell.${brand}.${country}`);
  for (const name of Object.keys(settings)) {
    const given = environment[name];
    if (given !== undefined) settings[name] = given;
  }
  // Derive PROJECT from the brand. Don't read it from the environment: Xcode sets a variable with the same name.
  return { ...settings, PROJECT: brand, APP_NAME: brand, COUNTRY: country };
}

module.exports = { buildSettings };
