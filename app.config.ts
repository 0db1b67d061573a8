import type { ExpoConfig } from 'expo/config';

import { buildSettings } from './config/build.settings';
import { updatesOf } from './config/updates';
import { vendorPlugins, vendorsOf } from './config/vendors';

const settings = buildSettings();
const vendors = vendorsOf(settings);
const brand = settings.PROJECT ?? 'kestrine';
const name = brand.charAt(0).toUpperCase() + brand.slice(1);
const applicationId = settings.APP_ID ?? '';

// Links that open the app. Each site confirms that in a file below /.well-known/; the local one can't.
const hostOf = (name: string) => (settings[name]?.startsWith('https://') ? [new URL(settings[name]).hostname] : []);
const country = applicationId.endsWith('.us') ? 'US' : 'CA';
const siteHosts = hostOf(`PUBLIC_SITE_${brand.toUpperCase()}`);
const shortLinkHosts = hostOf(`SHORT_LINK_${brand.toUpperCase()}_${country}`);

// Android also asks for links that the app itself opens, so pages like the terms stay with the browser there.
const PRODUCTS_AND_CATEGORIES = ['.*/p/.*', '.*/g/.*', '.*/d/.*'];
const androidLinks = [
  ...siteHosts.flatMap((host) => PRODUCTS_AND_CATEGORIES.map((pathPattern) => ({ host, pathPattern }))),
  ...shortLinkHosts.map((host) => ({ host })),
];

const buildNumber = Number(settings.BUILD_NUMBER);
if (!Number.isInteger(buildNumber) || buildNumber < 1) {
  throw new Error(`BUILD_NUMBER must be a whole number, not "${settings.BUILD_NUMBER}".`);
}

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
  NSLocationWhenInUseUsageDescription: ['Find the stores near you.', 'Trouver les magasins près de vous.'],
  // Never asked for, but the location library could, which is enough for Apple to want a reason.
  NSMotionUsageDescription: ['Find the stores near you.', 'Trouver les magasins près de vous.'],
  ...((vendors.appsFlyer || vendors.facebook) && {
    NSUserTrackingUsageDescription: [
      'Show you ads elsewhere that fit what you like here, and learn which of them work.',
      'Vous présenter ailleurs des publicités qui correspondent à vos goûts et savoir lesquelles sont utiles.',
    ],
  }),
};
const reasonsIn = (language: 0 | 1) =>
  Object.fromEntries(Object.entries(REASONS).map(([permission, reason]) => [permission, reason[language]]));

const config: ExpoConfig = {
  name,
  slug: `${brand}-shop`,
  scheme: [brand, `qav${brand}`, applicationId],
  version: settings.CURRENT_APP_VERSION,
  // An update fits the native code of one version.
  runtimeVersion: settings.CURRENT_APP_VERSION,
  updates: updatesOf(settings),
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: `./src/assets/app/icon-${brand}.png`,
  ios: {
    bundleIdentifier: applicationId,
    buildNumber: String(buildNumber),
    // Only requests and card data are encrypted, which needs no export papers.
    config: { usesNonExemptEncryption: false },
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
      backgroundColor: brand === 'tovrin' ? '#ED008E' : '#25252B',
    },
    intentFilters: androidLinks.map((link) => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: { scheme: 'https', ...link },
    })),
    // The second belongs to the brightness of the whole phone: the app changes that of its own window only.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW', 'android.permission.WRITE_SETTINGS'],
  },
  locales: { fr: { ios: reasonsIn(1) } },
  web: { bundler: 'metro', output: 'single', favicon: `./src/assets/app/icon-${brand}.png` },
  plugins: [
    ...vendorPlugins(vendors, settings, name),
    // What the app never asks for needs no explanation in the stores.
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-location', { locationAlwaysPermission: false, locationAlwaysAndWhenInUsePermission: false }],
    // Apple Pay needs the merchant in the app's entitlements.
    ['@adyen/react-native', { merchantIdentifier: settings.APPLE_MERCHANT_ID, useFrameworks: vendors.firebase }],
    ['expo-camera', { microphonePermission: false, recordAudioAndroid: false }],
    ['expo-image-picker', { microphonePermission: false }],
    ['react-native-maps', { androidGoogleMapsApiKey: settings.GOOGLE_MAPS_ANDROID_KEY }],
    [
      './config/withProductionUpdates',
      { ios: settings.CODEPUSH_KEY_PRODUCTION_IOS, android: settings.CODEPUSH_KEY_PRODUCTION_ANDROID },
    ],
    'expo-localization',
    'expo-font',
    'expo-web-browser',
    [
      'expo-splash-screen',
      { image: `./src/assets/app/splash-${brand}.png`, imageWidth: 300, backgroundColor: '#FFFFFF' },
    ],
  ],
  // Names the folder only so that Expo doesn't announce at every start that it guessed it: its router isn't used.
  extra: { settings, vendors, router: { root: 'src/app' } },
};

export default config;
