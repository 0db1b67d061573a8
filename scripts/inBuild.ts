import { buildSettings } from '../config/build.settings';

interface Build {
  brand?: 'kestrine' | 'tovrin';
  country?: 'ca' | 'us';
  /** One or more language tags of the device, in order of preference. */
  language?: string | readonly string[];
}

/** For unit tests: loads new instances of modules with the settings of another build or device language. */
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
