import type { ExpoConfig } from 'expo/config';

import { buildSettings } from './config/build.settings';
import { updatesOf } from './config/updates';
import { hasAds, vendorPlugins, vendorsOf } from './config/vendors';

const settings = buildSettings();
const vendors = vendorsOf(settings);
const brand = settings.PROJECT ?? '';
const name = brand.charAt(0).toUpperCase() + brand.slice(1);
const applicationId = settings.APP_ID ?? '';
const brandColor = brand === 'tovrin' ? '#ED008E' : '#25252B';

// Links that open the app. Each site confirms that in a file below /.well-known/; the local one can't.
const hostOf = (name: string) => (settings[name]?.startsWith('https://') ? [new URL(settings[name]).hostname] : []);
const siteHosts = hostOf(`PUBLIC_SITE_${brand.toUpperCase()}`);
const shortLinkHosts = hostOf(`SHORT_LINK_${brand}_${settings.COUNTRY}`.toUpperCase());

// Android also asks for links that the app itself opens, so pages like the terms stay with the browser there.
// Its `.*` ends at the first slash: the part of the path that stands there names country and language.
const PRODUCTS_AND_CATEGORIES = ['/.*/p/.*', '/.*/g/.*', '/.*/d/.*'];
const androidLinks = [
  ...siteHosts.flatMap((host) => PRODUCTS_AND_CATEGORIES.map((pathPattern) => ({ host, pathPattern }))),
  ...shortLinkHosts.map((host) => ({ host })),
];

const buildNumber = Number(settings.BUILD_NUMBER);
if (!Number.isInteger(buildNumber) || buildNumber < 1) {
  throw new Error(`BUILD_NUMBER must be a whole number, not "${settings.BUILD_NUMBER}".`);
}

// The app takes its country from the id.
if (applicationId.includes(`.${brand}.us`) !== (settings.COUNTRY === 'us')) {
  throw new Error(`APP_ID "${applicationId}" doesn't belong to the COUNTRY "${settings.COUNTRY}".`);
}

// The payment component takes any other word for "test".
const PAYMENT_ENVIRONMENTS = [
  'test',
  'live',
  ...['eu', 'us', 'au', 'apse', 'in', 'nea'].map((place) => `live-${place}`),
];
if (!PAYMENT_ENVIRONMENTS.includes(settings.ADYEN_ENVIRONMENT ?? '')) {
  const allowed = PAYMENT_ENVIRONMENTS.join(', ');
  throw new Error(`ADYEN_ENVIRONMENT must be one of ${allowed}, not "${settings.ADYEN_ENVIRONMENT}".`);
}

if (/^live_/.test(settings.ADYEN_CLIENT_KEY ?? '') && settings.ADYEN_ENVIRONMENT === 'test') {
  throw new Error('ADYEN_CLIENT_KEY is a live one, and ADYEN_ENVIRONMENT is "test".');
}

// Values that only the local shop takes. One that was given may name a sandbox, too: real services have them.
const forgotten = Object.keys(settings).filter(
  (name) => process.env[name] === undefined && /sandbox/i.test(settings[name] ?? ''),
);
if (Object.values(vendors).includes(true) && forgotten.length > 0) {
  const names = forgotten.join(', ');
  throw new Error(`A build with vendors' keys needs these settings, empty where it has no use for them: ${names}.`);
}

// Expo's own service for updates has the project's id in its address, and the command that sends them looks here.
const updatesProject = /^https:\/\/u\.expo\.dev\/([\w-]+)/.exec(settings.UPDATES_URL ?? '')?.[1];

const ADVERTISING_ID = 'com.google.android.gms.permission.AD_ID';

/** What iOS shows when it asks for a permission, in English and French. */
const REASONS: Record<string, [english: string, french: string]> = {
  NSCameraUsageDescription: [
    'Scan product tags and cards, search with photos and add photos to your reviews.',
    'Numériser les étiquettes des produits et les cartes, chercher à partir de photos et en joindre à vos avis.',
  ],
  NSPhotoLibraryUsageDescription: [
    'Search with your photos and add them to your reviews.',
    'Chercher à partir de vos photos et en joindre à vos avis.',
  ],
  NSPhotoLibraryAddUsageDescription: ['Keep pictures of your receipts.', 'Conserver des images de vos reçus.'],
  // Without it the app ends when a customer films something for the chatbot: its page offers that by itself.
  NSMicrophoneUsageDescription: [
    'Record the sound of videos that you send to customer service.',
    'Enregistrer le son des vidéos que vous envoyez au service à la clientèle.',
  ],
  NSLocationWhenInUseUsageDescription: ['Find the stores near you.', 'Trouver les magasins près de vous.'],
  // Never asked for, but the location library could, which is enough for Apple to want a reason.
  NSMotionUsageDescription: ['Find the stores near you.', 'Trouver les magasins près de vous.'],
  ...(hasAds(vendors) && {
    NSUserTrackingUsageDescription: [
      'Show you ads elsewhere that fit what you like here, and learn which of them work.',
      'Vous présenter ailleurs des publicités qui correspondent à vos goûts et savoir lesquelles sont utiles.',
    ],
  }),
};
const reasonsIn = (language: 0 | 1) =>
  Object.fromEntries(Object.entries(REASONS).map(([permission, reason]) => [permission, reason[language]]));

// What Apple wants to know about data, by purpose. The vendors' libraries bring manifests of their own, with what they
// collect and the hosts that iOS keeps from them until the customer allows tracking.
const COLLECTED_DATA: Record<string, string[]> = {
  AppFunctionality: [
    ...['Name', 'EmailAddress', 'PhoneNumber', 'PhysicalAddress', 'PreciseLocation', 'UserID', 'DeviceID'],
    ...['PurchaseHistory', 'SearchHistory', 'PhotosorVideos', 'CustomerSupport', 'OtherUserContent', 'OtherDataTypes'],
  ],
  Analytics: ['UserID', 'ProductInteraction', 'PurchaseHistory', 'SearchHistory', 'CrashData', 'PerformanceData'],
  // The marketing cloud learns whom a message reaches, and what they looked at and bought.
  DeveloperAdvertising: ['EmailAddress', 'UserID', 'DeviceID', 'ProductInteraction', 'PurchaseHistory'],
};
// Why native code reads what could also tell phones apart. Installing the pods would fill in most of it, but not what
// Expo's precompiled modules read.
const API_REASONS = {
  UserDefaults: 'CA92.1',
  FileTimestamp: 'C617.1',
  SystemBootTime: '35F9.1',
  DiskSpace: 'E174.1',
};
const privacyManifests: NonNullable<ExpoConfig['ios']>['privacyManifests'] = {
  NSPrivacyCollectedDataTypes: [...new Set(Object.values(COLLECTED_DATA).flat())].map((type) => ({
    NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${type}`,
    NSPrivacyCollectedDataTypeLinked: true,
    NSPrivacyCollectedDataTypeTracking: false,
    NSPrivacyCollectedDataTypePurposes: Object.keys(COLLECTED_DATA)
      .filter((purpose) => COLLECTED_DATA[purpose]?.includes(type))
      .map((purpose) => `NSPrivacyCollectedDataTypePurpose${purpose}`),
  })),
  NSPrivacyAccessedAPITypes: Object.entries(API_REASONS).map(([api, reason]) => ({
    NSPrivacyAccessedAPIType: `NSPrivacyAccessedAPICategory${api}`,
    NSPrivacyAccessedAPITypeReasons: [reason],
  })),
};

const config: ExpoConfig = {
  name,
  slug: `${brand}-shop`,
  scheme: [brand, `qav${brand}`, applicationId],
  version: settings.CURRENT_APP_VERSION,
  // An update fits the native code of one version, and brings the settings of one brand and country.
  runtimeVersion: `${applicationId}-${settings.CURRENT_APP_VERSION}`,
  updates: updatesOf(settings),
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: `./src/assets/app/icon-${brand}.png`,
  ios: {
    bundleIdentifier: applicationId,
    buildNumber: String(buildNumber),
    // Only requests and card data are encrypted, which needs no export papers.
    config: { usesNonExemptEncryption: false },
    privacyManifests,
    googleServicesFile: settings.GOOGLE_SERVICE_INFO_PLIST || undefined,
    supportsTablet: false,
    infoPlist: {
      ...reasonsIn(0),
      CFBundleAllowMixedLocalizations: true,
      // Else Firebase reports every request by itself, with the e-mail addresses that some paths hold.
      ...(vendors.firebase && { firebase_performance_instrumentation_enabled: false }),
      // Other apps for which this one asks before it opens them.
      LSApplicationQueriesSchemes: ['fb'],
    },
    associatedDomains: [...siteHosts, ...shortLinkHosts].map((host) => `applinks:${host}`),
  },
  android: {
    package: applicationId,
    versionCode: buildNumber,
    googleServicesFile: settings.GOOGLE_SERVICES_JSON || undefined,
    adaptiveIcon: {
      foregroundImage: `./src/assets/app/adaptive-icon-${brand}.png`,
      backgroundColor: brandColor,
    },
    intentFilters: androidLinks.map((link) => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: { scheme: 'https', ...link },
    })),
    permissions: hasAds(vendors) ? [ADVERTISING_ID] : [],
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      // Android films with an app of its own.
      'android.permission.RECORD_AUDIO',
      // The brightness of the whole phone: the app changes that of its own window only.
      'android.permission.WRITE_SETTINGS',
      // Libraries ask for it also when nobody needs it.
      ...(hasAds(vendors) ? [] : [ADVERTISING_ID]),
    ],
  },
  // With French alone, iOS would also show it to everybody who has it as a second language.
  locales: { en: { ios: reasonsIn(0) }, fr: { ios: reasonsIn(1) } },
  web: { bundler: 'metro', output: 'single', favicon: `./src/assets/app/icon-${brand}.png` },
  plugins: [
    ...vendorPlugins(vendors, settings, name),
    [
      'expo-build-properties',
      // Built with Xcode 27 or newer, an app without scenes ends as soon as it starts. Firebase wants frameworks.
      { ios: { enableSceneSupport: true, ...(vendors.firebase && { useFrameworks: 'dynamic' }) } },
    ],
    // What the app never asks for needs no explanation in the stores.
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-location', { locationAlwaysPermission: false, locationAlwaysAndWhenInUsePermission: false }],
    // What stands first changes a file last: this one corrects what the next one writes.
    './config/withPaymentReturns',
    // Apple Pay needs the merchant in the app's entitlements.
    ['@adyen/react-native', { merchantIdentifier: settings.APPLE_MERCHANT_ID, useFrameworks: vendors.firebase }],
    // After the payment component in this list, which adds its line to the method that this one writes.
    './config/withOpenedLinks',
    ['expo-camera', { recordAudioAndroid: false }],
    'expo-image-picker',
    ['react-native-maps', { androidGoogleMapsApiKey: settings.GOOGLE_MAPS_ANDROID_KEY }],
    [
      './config/withProductionUpdates',
      { ios: settings.CODEPUSH_KEY_PRODUCTION_IOS, android: settings.CODEPUSH_KEY_PRODUCTION_ANDROID },
    ],
    './config/withFixedWindow',
    './config/withOptionalCamera',
    './config/withTextReader',
    ['expo-notifications', { icon: `./src/assets/app/notification-icon-${brand}.png`, color: brandColor }],
    'expo-localization',
    'expo-font',
    'expo-web-browser',
    [
      'expo-splash-screen',
      {
        image: `./src/assets/app/splash-${brand}.png`,
        imageWidth: 300,
        // Android shows no more of it than fits into a circle.
        android: { image: `./src/assets/app/splash-${brand}.png`, imageWidth: 230 },
        backgroundColor: '#FFFFFF',
      },
    ],
  ],
  // Names the folder only so that Expo doesn't announce at every start that it guessed it: its router isn't used.
  extra: { settings, vendors, router: { root: 'src/app' }, eas: { projectId: updatesProject } },
};

export default config;
