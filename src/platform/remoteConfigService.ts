import { timeSince } from './clock';
import { ANSWER_LIMIT_MS, answerInTime } from './fetchInTime';
import * as own from './ownServices/remoteConfig';
import { remoteConfigLibrary } from './vendors';

type Values = Record<string, string | number | boolean>;

let freshFor = 0;

export function setMinimumFetchInterval(milliseconds: number): void {
  const library = remoteConfigLibrary();
  if (!library) return own.setMinimumFetchInterval(milliseconds);
  freshFor = milliseconds;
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
    // Not `ensureInitialized`: on Android it fetches, and all native modules stand still meanwhile.
    await answerInTime(library.activate(config));
    return config.fetchTimeMillis > 0 && timeSince(config.fetchTimeMillis) < freshFor;
  } catch {
    return false;
  }
}

/** Takes over the service's values; false when the ones at hand are still fresh enough. */
export async function fetchAndActivate(): Promise<boolean> {
  const library = remoteConfigLibrary();
  return library ? answerInTime(library.fetchAndActivate(library.getRemoteConfig())) : own.fetchAndActivate();
}

/** Our own module keeps them in every build: the library loses them for a moment when a fetch ends meanwhile. */
export const setDefaults: (values: Values) => void = own.setDefaults;

const isRemote = (value: { getSource(): string }) => value.getSource() === 'remote';

export function getValue(key: string): own.RemoteValue {
  const library = remoteConfigLibrary();
  const value = library?.getValue(library.getRemoteConfig(), key);
  return value && isRemote(value) ? value : own.getValue(key);
}

export function getAll(): Record<string, own.RemoteValue> {
  const library = remoteConfigLibrary();
  const values = library ? Object.entries(library.getAll(library.getRemoteConfig())) : [];
  return { ...own.getAll(), ...Object.fromEntries(values.filter(([, value]) => isRemote(value))) };
}
