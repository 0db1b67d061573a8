import { onAppStateChange } from './appState';
import { isInOutsideFlow, restartSafely } from './outsideFlow';

export enum InstallMode {
  Immediate = 'immediate',
  OnNextRestart = 'onNextRestart',
  OnNextResume = 'onNextResume',
}

export enum SyncStatus {
  CheckingForUpdate = 'checkingForUpdate',
  DownloadingPackage = 'downloadingPackage',
  InstallingUpdate = 'installingUpdate',
  UpToDate = 'upToDate',
  UpdateIgnored = 'updateIgnored',
  UpdateInstalled = 'updateInstalled',
  UnknownError = 'unknownError',
}

interface SyncOptions {
  deploymentKey?: string;
  installMode?: InstallMode;
  mandatoryInstallMode?: InstallMode;
}

export interface UpdateMetadata {
  appVersion: string;
  label: string;
}

type SyncListener = (status: SyncStatus) => void;

/** Finds and installs updates. Phones and browsers have different implementations. */
interface Updater<Update> {
  find(deploymentKey?: string): Promise<Update | null>;
  download?(): Promise<unknown>;
  install?(update: Update): void;
  isMandatory(update: Update): boolean;
  restartApp(): void;
}

let last: Promise<unknown> = Promise.resolve();

/** Runs update checks one at a time: parallel checks would download and install the same update twice. */
function afterEarlierSyncs<T>(work: () => Promise<T>): Promise<T> {
  const result = last.then(work);
  last = result.catch(() => undefined);
  return result;
}

/**
 * Delay between the customer's return and the restart. The app must not restart if a link or a push message has opened
 * it, and the system may report the link or message a moment after the return.
 */
const REASON_COMES_WITHIN_MS = 500;

/** Restarts the app, unless a step outside the app or unsaved input would be lost. */
const restartIfFree = (restartApp: () => void) => restartSafely(restartApp, () => !isInOutsideFlow());

/**
 * Restarts the app when the customer has left it and returns. System dialogs only make the app inactive, which doesn't
 * count as leaving.
 */
function restartOnNextReturn(restartApp: () => void): void {
  let hasLeft = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = onAppStateChange((state) => {
    if (state === 'background') hasLeft = true;
    if (state !== 'active' || !hasLeft) return;
    hasLeft = false;
    clearTimeout(timer);
    timer = setTimeout(() => {
      void restartIfFree(restartApp).then((isRestarting) => isRestarting && stop());
    }, REASON_COMES_WITHIN_MS);
  });
}

/** Checks for an update, downloads and installs it. Resolves with a status; never rejects. */
export const createSync =
  <Update>(updater: Updater<Update>) =>
  (options: SyncOptions = {}, onStatus: SyncListener = () => undefined): Promise<SyncStatus> =>
    afterEarlierSyncs(async () => {
      const end = (status: SyncStatus) => {
        onStatus(status);
        return status;
      };
      try {
        onStatus(SyncStatus.CheckingForUpdate);
        const update = await updater.find(options.deploymentKey);
        if (!update) return end(SyncStatus.UpToDate);
        if (updater.download) {
          onStatus(SyncStatus.DownloadingPackage);
          await updater.download();
        }
        onStatus(SyncStatus.InstallingUpdate);
        updater.install?.(update);
        const mode = updater.isMandatory(update)
          ? (options.mandatoryInstallMode ?? InstallMode.Immediate)
          : (options.installMode ?? InstallMode.OnNextRestart);
        const status = end(SyncStatus.UpdateInstalled);
        const isRestarting = mode === InstallMode.Immediate && (await restartIfFree(updater.restartApp));
        if (mode !== InstallMode.OnNextRestart && !isRestarting) restartOnNextReturn(updater.restartApp);
        return status;
      } catch {
        return end(SyncStatus.UnknownError);
      }
    });
