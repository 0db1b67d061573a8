import { os } from '@/platform/os';

import { getBuildSetting } from './buildSettings';

/** Early adopters get the staging deployment of the over-the-air updates, all others production. */
export function deploymentKey(isBetaUser: boolean): string | undefined {
  const deployment = isBetaUser ? 'STAGING' : 'PRODUCTION';
  return getBuildSetting(`CODEPUSH_KEY_${deployment}_${os.toUpperCase()}`);
}

/** "true" for early adopters; any other text counts as no. */
export const BETA_USER_KEY = 'IS_BETA_USER';
