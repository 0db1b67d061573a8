import Constants from 'expo-constants';

import { fillSettings } from './fillSettings';

/** The machine that served the script also runs the local services. */
function sandboxHost(): string {
  return Constants.expoConfig?.hostUri?.split(':')[0] || 'localhost';
}

/** All settings of this build, with the local services' address filled in. */
export function readBuildSettings(): Record<string, string> {
  return fillSettings(Constants.expoConfig?.extra?.settings, sandboxHost());
}
