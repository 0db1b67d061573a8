import Constants from 'expo-constants';
import { type TurboModule, TurboModuleRegistry } from 'react-native';

import { fillSettings } from './fillSettings';

interface SourceCode extends TurboModule {
  getConstants(): { scriptURL?: string | null };
}

/** The machine that served the script also runs the local services. */
function sandboxHost(): string {
  const script = TurboModuleRegistry.get<SourceCode>('SourceCode')?.getConstants().scriptURL ?? '';
  return /^https?:\/\/([^/:]+)/.exec(script)?.[1] ?? 'localhost';
}

/** All settings of this build, with the local services' address filled in. */
export function readBuildSettings(): Record<string, string> {
  return fillSettings(Constants.expoConfig?.extra?.settings, sandboxHost());
}
