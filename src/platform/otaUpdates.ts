import * as Updates from 'expo-updates';
import { PixelRatio } from 'react-native';

import { preferredLanguageTags } from './device';
import { os } from './os';
import { createSync, InstallMode, restartOnReturn, SyncStatus, type UpdateMetadata } from './otaSync';
import { readBuildSettings } from './settings';

export { InstallMode, SyncStatus };
export type { UpdateMetadata };

const isProduction = (key?: string) => key === readBuildSettings()[`CODEPUSH_KEY_PRODUCTION_${os.toUpperCase()}`];

/**
 * Selects the deployment for this and later launches. Production is the build's default, so it needs no header here.
 */
function chooseDeployment(key: string): void {
  Updates.setUpdateRequestHeadersOverride(isProduction(key) ? null : { 'expo-channel-name': key });
}

/**
 * Returns whether the running script belongs to this deployment. If the phone has no script for the chosen deployment,
 * the built-in one runs without an id.
 */
const isRunning = (key?: string) => Updates.channel === key && Updates.updateId !== null;

// A build gets updates only if it has an address for them. It runs only updates whose signature matches its
// certificate: see config/updates.js. Scripts from a development server get no updates.
async function ask(deploymentKey?: string): Promise<Updates.UpdateCheckResult | null> {
  if (!Updates.isEnabled || __DEV__) return null;
  if (deploymentKey) chooseDeployment(deploymentKey);
  const answer = Updates.checkForUpdateAsync();
  const hasScript = (await answer.then(isNews, () => false)) || isRunning(deploymentKey);
  // Return to production if the phone has no script from staging. Otherwise, the next launch would run the built-in
  // script, even if production has a newer one.
  if (deploymentKey && !hasScript) Updates.setUpdateRequestHeadersOverride(null);
  return answer;
}

/**
 * Returns whether there is something to install. If an update was withdrawn, the service answers with a rollback to the
 * built-in script.
 */
const isNews = (answer: Updates.UpdateCheckResult | null) =>
  answer !== null && (answer.isAvailable || answer.isRollBackToEmbedded);

export async function findScriptUpdate(): Promise<{ failedInstall: boolean } | null> {
  const answer = await ask();
  const failedInstall = answer?.reason === Updates.UpdateCheckResultNotAvailableReason.UPDATE_PREVIOUSLY_FAILED;
  return isNews(answer) || failedInstall ? { failedInstall } : null;
}

/**
 * Returns whether the app runs a staging script, but should run production. The app must then restart even if there is
 * no production update: the restart brings back the built-in script.
 */
const isLeavingStaging = (key?: string) => !Updates.isEmbeddedLaunch && isProduction(key) && Updates.channel !== key;

function restartApp(): void {
  Updates.reloadAsync().catch(() => undefined);
}

/** Returns the phone's settings that the app reads only at launch: languages and display size. */
const readSettings = () => [PixelRatio.get(), ...preferredLanguageTags()].join();
const settingsAtLaunch = readSettings();

/**
 * Restarts the app when the customer returns after a change of these settings in Android. iOS closes the app itself. The
 * restart waits in the same way as one for an update. Returns a function that stops this.
 */
export const followSettings = (): (() => void) =>
  restartOnReturn(restartApp, () => readSettings() !== settingsAtLaunch);

/** Returns the build settings with which an update was made. */
function settingsOf(manifest?: Updates.Manifest): Record<string, string | undefined> {
  const { extra } = (manifest ?? {}) as { extra?: { expoClient?: { extra?: { settings?: Record<string, string> } } } };
  return extra?.expoClient?.extra?.settings ?? {};
}

export const sync = createSync({
  async find(deploymentKey) {
    const answer = await ask(deploymentKey);
    return isNews(answer) || isLeavingStaging(deploymentKey) ? answer : null;
  },
  download: () => Updates.fetchUpdateAsync(),
  isMandatory: ({ manifest }) => settingsOf(manifest).UPDATE_IS_MANDATORY === 'true',
  restartApp,
});

export async function getUpdateMetadata(): Promise<UpdateMetadata | null> {
  if (!Updates.isEnabled || Updates.isEmbeddedLaunch || !Updates.updateId) return null;
  const { CURRENT_APP_VERSION = '', UPDATE_LABEL } = readBuildSettings();
  return { appVersion: CURRENT_APP_VERSION, label: UPDATE_LABEL || Updates.updateId.slice(0, 8) };
}

/** Nothing to do: the update module considers a bundle healthy once its first view has rendered. */
export function notifyAppReady(): void {}
