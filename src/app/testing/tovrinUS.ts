import { buildSettings } from '../../../config/build.settings';

// Import this first to run a test file as Tovrin's build for the United States: modules read the settings on load.
const world = globalThis as { __BUILD_SETTINGS__?: Record<string, string> };
world.__BUILD_SETTINGS__ = { ...buildSettings({ BRAND: 'tovrin', COUNTRY: 'us' }), RECORDS_URL: '' };
