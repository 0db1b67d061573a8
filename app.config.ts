import type { ExpoConfig } from 'expo/config';

import { buildSettings } from './config/build.settings';

const settings = buildSettings();
const brand = settings.PROJECT ?? 'kestrine';
const applicationId = settings.APP_ID ?? '';

const config: ExpoConfig = {
  name: brand.charAt(0).toUpperCase() + brand.slice(1),
  slug: `${brand}-shop`,
  scheme: [brand, `qav${brand}`, applicationId],
  version: settings.CURRENT_APP_VERSION,
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: `./src/assets/app/icon-${brand}.png`,
  ios: {
    bundleIdentifier: applicationId,
    supportsTablet: false,
    infoPlist: {
      NSCameraUsageDescription: 'Scan product tags and search with photos.',
      NSLocationWhenInUseUsageDescription: 'Find the stores near you.',
    },
  },
  android: {
    package: applicationId,
    adaptiveIcon: {
      foregroundImage: `./src/assets/app/adaptive-icon-${brand}.png`,
      backgroundColor: brand === 'tovrin' ? '#ED008E' : '#25252B',
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: `./src/assets/app/icon-${brand}.png` },
  plugins: [
    'expo-secure-store',
    'expo-localization',
    'expo-font',
    'expo-web-browser',
    [
      'expo-splash-screen',
      { image: `./src/assets/app/splash-${brand}.png`, imageWidth: 300, backgroundColor: '#FFFFFF' },
    ],
  ],
  // Names the folder only so that Expo doesn't announce at every start that it guessed it: its router isn't used.
  extra: { settings, router: { root: 'src/app' } },
};

export default config;
