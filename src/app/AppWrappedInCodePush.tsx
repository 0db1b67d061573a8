import { useEffect } from 'react';

import { BETA_USER_KEY, deploymentKey } from '@/config/deploymentKeys';
import { getItem } from '@/platform/keyValueStore';
import { findScriptUpdate, InstallMode, sync } from '@/platform/otaUpdates';
import { LogService } from '@/runtime/LogService';

import { App } from './App';

async function isUpdateAvailable(): Promise<boolean> {
  try {
    const update = await findScriptUpdate();
    return update !== null && !update.failedInstall;
  } catch (error) {
    LogService.info('Updates', 'Could not check for an over-the-air update', error);
    return false;
  }
}

async function installUpdateIfAvailable(): Promise<void> {
  if (!(await isUpdateAvailable())) return;
  await sync({ installMode: InstallMode.OnNextResume });
}

/** Installs updates from staging if the user has opted into early access, otherwise from production. */
async function syncChosenDeployment(): Promise<void> {
  const isBetaUser = (await getItem(BETA_USER_KEY)) === 'true';
  await sync({ deploymentKey: deploymentKey(isBetaUser) });
}

/** Root view. Renders the app immediately and checks for over-the-air updates in parallel. */
export function AppWrappedInCodePush() {
  useEffect(() => {
    const onFailure = (error: unknown) => LogService.info('Updates', 'The update could not be installed', error);
    installUpdateIfAvailable().catch(onFailure);
    syncChosenDeployment().catch(onFailure);
  }, []);

  return <App />;
}
