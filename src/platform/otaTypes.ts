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

export interface SyncOptions {
  deploymentKey?: string;
  installMode?: InstallMode;
  mandatoryInstallMode?: InstallMode;
}

export interface UpdateMetadata {
  appVersion: string;
  label: string;
}

export type SyncListener = (status: SyncStatus) => void;

let last: Promise<unknown> = Promise.resolve();

/** Synchronisations run one after the other: two at once would download and install twice. */
export function afterEarlierSyncs<T>(work: () => Promise<T>): Promise<T> {
  const result = last.then(work);
  last = result.catch(() => undefined);
  return result;
}
