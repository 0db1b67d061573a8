import { timeSince } from './clock';
import { REQUEST_TIMEOUT_MS, withTimeout } from './fetchWithTimeout';
import * as own from './ownServices/remoteConfig';
import { remoteConfigLibrary } from './vendors';

type Values = Record<string, string | number | boolean>;

let freshFor = -1;

export function setMinimumFetchInterval(milliseconds: number): void {
  const library = remoteConfigLibrary();
  if (!library) return own.setMinimumFetchInterval(milliseconds);
  // On iPhones, each assignment to `settings` cancels a running fetch.
  if (milliseconds === freshFor) return;
  freshFor = milliseconds;
  library.getRemoteConfig().settings = {
    minimumFetchIntervalMillis: milliseconds,
    fetchTimeoutMillis: REQUEST_TIMEOUT_MS,
  };
}

/** Activates the values that an earlier launch stored. Returns false if there are none or they are too old. */
export async function activateStored(): Promise<boolean> {
  const library = remoteConfigLibrary();
  if (!library) return own.activateStored();
  const config = library.getRemoteConfig();
  try {
    // Don't use `ensureInitialized`: on Android it also fetches the values, and blocks all native modules until the
    // response arrives.
    await withTimeout(library.activate(config));
    return config.fetchTimeMillis > 0 && timeSince(config.fetchTimeMillis) < freshFor;
  } catch {
    return false;
  }
}

/**
 * Activates the service's values. Fetches them first, unless the last fetch was recent. Returns false if there was
 * nothing new to activate.
 */
export async function fetchAndActivate(): Promise<boolean> {
  const library = remoteConfigLibrary();
  if (!library) return own.fetchAndActivate();
  const config = library.getRemoteConfig();
  const isActivated = await withTimeout(library.fetchAndActivate(config));
  // While an earlier fetch is still running, iPhones resolve at once, even if no values have ever arrived.
  if (config.fetchTimeMillis <= 0) throw new Error('The remote settings have not arrived yet.');
  return isActivated;
}

/** Our own module keeps the defaults in every build: the library loses its defaults for a moment when a fetch ends. */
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
