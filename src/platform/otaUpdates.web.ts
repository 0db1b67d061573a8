import {
  afterEarlierSyncs,
  InstallMode,
  SyncStatus,
  type SyncListener,
  type SyncOptions,
  type UpdateMetadata,
} from './otaTypes';
import { readBuildSettings } from './settings';
import { appStates } from './testEvents';

export { InstallMode, SyncStatus };
export type { SyncOptions, UpdateMetadata };

interface AvailableUpdate extends UpdateMetadata {
  isMandatory?: boolean;
}

// A browser gets its script with the page. Installing an update here means to remember it as the
// running one and to load the page again, so that all that the app does around updates can be seen.
const RUNNING = 'NODELETE_runningUpdate';

function readRunning(): UpdateMetadata | null {
  try {
    return JSON.parse(window.localStorage.getItem(RUNNING) ?? 'null') as UpdateMetadata | null;
  } catch {
    return null;
  }
}

const running = readRunning();

async function ask(deploymentKey = ''): Promise<AvailableUpdate | null> {
  const { UPDATES_URL, CURRENT_APP_VERSION = '' } = readBuildSettings();
  if (!UPDATES_URL) return null;
  const query = new URLSearchParams({ deploymentKey, appVersion: CURRENT_APP_VERSION, label: running?.label ?? '' });
  const answer = await fetch(`${UPDATES_URL}/check?${query}`);
  if (!answer.ok) throw new Error(`The update service answered ${answer.status}`);
  const { update } = (await answer.json()) as { update: AvailableUpdate | null };
  return update && update.label !== running?.label ? update : null;
}

export async function checkForUpdate(deploymentKey?: string): Promise<{ failedInstall: boolean } | null> {
  return (await ask(deploymentKey)) && { failedInstall: false };
}

function restartOnNextResume(): void {
  const stop = appStates.listen((state) => {
    if (state !== 'active') return;
    stop();
    restartApp();
  });
}

/** Looks for an update and installs it. Ends in a status, never in a rejection. */
export function sync(options: SyncOptions = {}, onStatus: SyncListener = () => undefined): Promise<SyncStatus> {
  return afterEarlierSyncs(async () => {
    const end = (status: SyncStatus) => {
      onStatus(status);
      return status;
    };
    try {
      onStatus(SyncStatus.CheckingForUpdate);
      const update = await ask(options.deploymentKey);
      if (!update) return end(SyncStatus.UpToDate);
      onStatus(SyncStatus.InstallingUpdate);
      window.localStorage.setItem(RUNNING, JSON.stringify({ appVersion: update.appVersion, label: update.label }));
      const mode = update.isMandatory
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
  return running;
}

export function notifyAppReady(): void {}

export function restartApp(): void {
  window.location.reload();
}
