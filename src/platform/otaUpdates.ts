import Constants from 'expo-constants';
import * as Updates from 'expo-updates';

import { createSync, InstallMode, SyncStatus, type UpdateMetadata } from './otaSync';

export { InstallMode, SyncStatus };
export type { UpdateMetadata };

// The update module verifies each download's signature; scripts run from a development server
// take no updates.
async function ask(deploymentKey?: string) {
  if (!Updates.isEnabled || __DEV__) return null;
  if (deploymentKey) await Updates.setExtraParamAsync('deployment-key', deploymentKey);
  return Updates.checkForUpdateAsync();
}

export async function findScriptUpdate(deploymentKey?: string): Promise<{ failedInstall: boolean } | null> {
  const answer = await ask(deploymentKey);
  if (!answer) return null;
  const failedInstall = answer.reason === Updates.UpdateCheckResultNotAvailableReason.UPDATE_PREVIOUSLY_FAILED;
  return answer.isAvailable || failedInstall ? { failedInstall } : null;
}

function restartApp(): void {
  Updates.reloadAsync().catch(() => undefined);
}

export const sync = createSync({
  async find(deploymentKey) {
    const answer = await ask(deploymentKey);
    return answer?.isAvailable ? answer : null;
  },
  download: () => Updates.fetchUpdateAsync(),
  isMandatory({ manifest }) {
    const { extra } = manifest as { extra?: { isMandatory?: boolean } };
    return extra?.isMandatory === true;
  },
  restartApp,
});

export async function getUpdateMetadata(): Promise<UpdateMetadata | null> {
  if (!Updates.isEnabled || Updates.isEmbeddedLaunch || !Updates.updateId) return null;
  const extra = (Updates.manifest as { extra?: { label?: string } }).extra;
  return {
    appVersion: Updates.runtimeVersion ?? Constants.expoConfig?.version ?? '',
    label: extra?.label ?? Updates.updateId.slice(0, 8),
  };
}

/** Nothing to do: the update module considers a bundle healthy once its first view has rendered. */
export function notifyAppReady(): void {}
