import { buildSettings } from '../config/build.settings';

interface Build {
  brand?: 'kestrine' | 'tovrin';
  country?: 'ca' | 'us';
  /** Language tag of the device, or several of them, the most wanted first. */
  language?: string | readonly string[];
}

/** For unit tests: loads modules afresh as one of the four builds on a device in a given language. */
export function inBuild<Modules>(build: Build, load: () => Modules): Modules {
  const { brand = 'kestrine', country = 'ca', language = 'en-CA' } = build;
  const world = globalThis as { __BUILD_SETTINGS__?: Record<string, string> };
  const before = world.__BUILD_SETTINGS__;
  world.__BUILD_SETTINGS__ = { ...buildSettings({ BRAND: brand, COUNTRY: country }), RECORDS_URL: '' };
  const locales = [language].flat().map((languageTag) => ({ languageTag }));
  jest.doMock('expo-localization', () => ({ getLocales: () => locales }));
  try {
    let modules: Modules | undefined;
    jest.isolateModules(() => {
      modules = load();
    });
    return modules as Modules;
  } finally {
    jest.dontMock('expo-localization');
    world.__BUILD_SETTINGS__ = before;
  }
}
