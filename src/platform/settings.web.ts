import Constants from 'expo-constants';

import { fillSettings } from './fillSettings';

/** All settings of this build; `window.__BUILD_SETTINGS__` of the page wins over the built-in ones. */
export function readBuildSettings(): Record<string, string> {
  return fillSettings(Constants.expoConfig?.extra?.settings, window.location.hostname || 'localhost');
}
