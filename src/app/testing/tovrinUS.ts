import { buildSettings } from '../../../config/build.settings';

// Imported first, it makes a whole test file run as this build: modules read their settings when they are loaded.
const world = globalThis as { __BUILD_SETTINGS__?: Record<string, string> };
world.__BUILD_SETTINGS__ = { ...buildSettings({ BRAND: 'tovrin', COUNTRY: 'us' }), RECORDS_URL: '' };
