import { buildSettings } from '../config/build.settings';

// Unit tests run as the build that BRAND and COUNTRY name, like the app itself. A test that needs
// another build sets globalThis.__BUILD_SETTINGS__ before it loads the module that reads it.
(globalThis as { __BUILD_SETTINGS__?: Record<string, string> }).__BUILD_SETTINGS__ = buildSettings();
