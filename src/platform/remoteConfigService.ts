import { ANSWER_LIMIT_MS, answerInTime } from './fetchInTime';
import * as own from './ownServices/remoteConfig';
import { remoteConfigLibrary } from './vendors';

type Values = Record<string, string | number | boolean>;

export function setMinimumFetchInterval(milliseconds: number): void {
  const library = remoteConfigLibrary();
  if (!library) return own.setMinimumFetchInterval(milliseconds);
  library.getRemoteConfig().settings = {
    minimumFetchIntervalMillis: milliseconds,
    fetchTimeoutMillis: ANSWER_LIMIT_MS,
  };
}

/** Takes over the values that an earlier run has kept; false when there are none or they are too old. */
export async function activateKept(): Promise<boolean> {
  const library = remoteConfigLibrary();
  if (!library) return own.activateKept();
  const config = library.getRemoteConfig();
  try {
    await answerInTime(library.ensureInitialized(config));
    const age = Date.now() - config.fetchTimeMillis;
    return config.fetchTimeMillis > 0 && age >= 0 && age < config.settings.minimumFetchIntervalMillis;
  } catch {
    return false;
  }
}

/** Takes over the service's values; false when the ones at hand are still fresh enough. */
export async function fetchAndActivate(): Promise<boolean> {
  const library = remoteConfigLibrary();
  return library ? answerInTime(library.fetchAndActivate(library.getRemoteConfig())) : own.fetchAndActivate();
}

export function setDefaults(values: Values): void {
  const library = remoteConfigLibrary();
  if (library) library.getRemoteConfig().defaultConfig = values;
  else own.setDefaults(values);
}

export function getValue(key: string): own.RemoteValue {
  const library = remoteConfigLibrary();
  return library ? library.getValue(library.getRemoteConfig(), key) : own.getValue(key);
}

export function getAll(): Record<string, own.RemoteValue> {
  const library = remoteConfigLibrary();
  return library ? library.getAll(library.getRemoteConfig()) : own.getAll();
}
