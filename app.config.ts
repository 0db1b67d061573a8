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
  icon: './src/assets/app/icon.png',
  ios: {
    bundleIdentifier: applicationId,
    supportsTablet: false,
    infoPlist: {
      NSCameraUsageDescription: 'Scan product tags and search with photos.',
      NSLocationWhenInUseUsageDescription: 'Find the stores near you.',
    },
  },
  android: { package: applicationId },
  web: { bundler: 'metro', output: 'single' },
  plugins: ['expo-secure-store', 'expo-localization', 'expo-font', 'expo-web-browser'],
  extra: { settings },
};

export default config;
