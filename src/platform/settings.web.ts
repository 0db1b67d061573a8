import Constants from 'expo-constants';

import { fillSettings } from './fillSettings';

/** Returns all settings of this build. The page's `window.__BUILD_SETTINGS__` overrides built-in values. */
export function readBuildSettings(): Record<string, string> {
  return fillSettings(Constants.expoConfig?.extra?.settings, window.location.hostname || 'localhost');
}
