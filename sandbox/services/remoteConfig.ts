import type { SandboxService, SandboxSettings } from '../service';

// Made up for this sandbox: opens nothing but the sandbox itself.
const USUAL_ADMIN_TOKEN = 'sandbox-admin';

export const adminToken = (settings: SandboxSettings) => settings.remote.ADMIN_TOKEN ?? USUAL_ADMIN_TOKEN;

/** What the app appends to an e-mail address to make the identity provider's user name. */
export const userNameSuffix = (settings: SandboxSettings) =>
  settings.remote.USERNAME_SUFFIX || process.env.USERNAME_SUFFIX || '.sandbox';

/**
 * A map of texts. What it doesn't name stands in the build settings. POST /control/settings
 * {"remote": {…}} adds values, feature flags too.
 */
const remoteConfig: SandboxService = async (app, { settings }) => {
  app.get('/', async () => ({
    ADMIN_TOKEN: adminToken(settings),
    SIGNIFYD_SERVER_ORGID: 'sandbox',
    ...settings.remote,
  }));
};

export default remoteConfig;
