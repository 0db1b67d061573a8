import Constants from 'expo-constants';
import * as Updates from 'expo-updates';
import { AppState } from 'react-native';

import { afterEarlierSyncs, InstallMode, SyncStatus, type SyncListener, type SyncOptions, type UpdateMetadata } from './otaTypes';

export { InstallMode, SyncStatus };
export type { SyncOptions, UpdateMetadata };

// The update module verifies each download's signature; scripts run from a development server
// take no updates.
async function ask(deploymentKey?: string) {
  if (!Updates.isEnabled || __DEV__) return null;
  if (deploymentKey) await Updates.setExtraParamAsync('deployment-key', deploymentKey);
  return Updates.checkForUpdateAsync();
}

export async function checkForUpdate(deploymentKey?: string): Promise<{ failedInstall: boolean } | null> {
  const answer = await ask(deploymentKey);
  if (!answer) return null;
  const failedInstall = answer.reason === Updates.UpdateCheckResultNotAvailableReason.UPDATE_PREVIOUSLY_FAILED;
  return answer.isAvailable || failedInstall ? { failedInstall } : null;
}

function restartOnNextResume(): void {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    subscription.remove();
    restartApp();
  });
}

function isMandatory(manifest: Updates.Manifest | undefined): boolean {
  const extra = (manifest as { extra?: { isMandatory?: boolean } } | undefined)?.extra;
  return extra?.isMandatory === true;
}

/** Looks for an update, downloads and installs it. Ends in a status, never in a rejection. */
export function sync(options: SyncOptions = {}, onStatus: SyncListener = () => undefined): Promise<SyncStatus> {
  return afterEarlierSyncs(async () => {
    const end = (status: SyncStatus) => {
      onStatus(status);
      return status;
    };
    try {
      onStatus(SyncStatus.CheckingForUpdate);
      const answer = await ask(options.deploymentKey);
      if (!answer?.isAvailable) return end(SyncStatus.UpToDate);
      onStatus(SyncStatus.DownloadingPackage);
      await Updates.fetchUpdateAsync();
      onStatus(SyncStatus.InstallingUpdate);
      const mode = isMandatory(answer.manifest)
        ? (options.mandatoryInstallMode ?? InstallMode.Immediate)
        : (options.installMode ?? InstallMode.OnNextRestart);
      if (mode === InstallMode.OnNextResume) restartOnNextResume();
      const status = end(SyncStatus.UpdateInstalled);
      if (mode === InstallMode.Immediate) restartApp();
      return status;
    } catch {
      return end(SyncStatus.UnknownError);
    }
  });
}

export async function getUpdateMetadata(): Promise<UpdateMetadata | null> {
  if (!Updates.isEnabled || Updates.isEmbeddedLaunch || !Updates.updateId) return null;
  const extra = (Updates.manifest as { extra?: { label?: string } }).extra;
  return {
    appVersion: Updates.runtimeVersion ?? Constants.expoConfig?.version ?? '',
    label: extra?.label ?? Updates.updateId.slice(0, 8),
  };
}

/** The update module itself takes a script that has drawn its first view for well started. */
export function notifyAppReady(): void {}

export function restartApp(): void {
  Updates.reloadAsync().catch(() => undefined);
}
