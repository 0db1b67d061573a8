import { os } from '@/platform/os';

import { getBuildSetting } from './buildSettings';

/** The key for over-the-air updates: beta users get the staging deployment, all others production. */
export function deploymentKey(isBetaUser: boolean): string | undefined {
  const deployment = isBetaUser ? 'STAGING' : 'PRODUCTION';
  return getBuildSetting(`CODEPUSH_KEY_${deployment}_${os.toUpperCase()}`);
}

/** Storage key. The value is "true" for beta users; any other value means false. */
export const BETA_USER_KEY = 'IS_BETA_USER';
