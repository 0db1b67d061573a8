import Constants from 'expo-constants';
import { type TurboModule, TurboModuleRegistry } from 'react-native';

import { fillSettings } from './fillSettings';

interface SourceCode extends TurboModule {
  getConstants(): { scriptURL?: string | null };
}

/** Returns the host that delivered the script. The local shop runs on the same machine. */
function sandboxHost(): string {
  const script = TurboModuleRegistry.get<SourceCode>('SourceCode')?.getConstants().scriptURL ?? '';
  return /^https?:\/\/([^/:]+)/.exec(script)?.[1] ?? 'localhost';
}

/** Returns all settings of this build, with the address of the local shop filled in. */
export function readBuildSettings(): Record<string, string> {
  return fillSettings(Constants.expoConfig?.extra?.settings, sandboxHost());
}
