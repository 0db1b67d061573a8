import type { SandboxService, SandboxSettings } from '../service';

// Not a secret: this token is valid only in the sandbox.
const USUAL_ADMIN_TOKEN = 'sandbox-admin';

export const adminToken = (settings: SandboxSettings) => settings.remote.ADMIN_TOKEN ?? USUAL_ADMIN_TOKEN;

/** Returns the suffix that turns an e-mail address into a user name of the identity provider. */
export const userNameSuffix = (settings: SandboxSettings) =>
  settings.remote.USERNAME_SUFFIX || process.env.USERNAME_SUFFIX || '.sandbox';

/**
 * Remote settings as a map of strings. For missing keys the app uses its build settings. To add values, including
 * feature flags, send {"remote": {…}} to POST /control/settings.
 */
const remoteConfig: SandboxService = async (app, { settings }) => {
  app.get('/', async () => ({
    ADMIN_TOKEN: adminToken(settings),
    SIGNIFYD_SERVER_ORGID: 'sandbox',
    ...settings.remote,
  }));
};

export default remoteConfig;
