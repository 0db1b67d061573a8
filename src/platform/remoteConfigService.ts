import { readBuildSettings } from './settings';

interface RemoteValue {
  asString(): string;
  asNumber(): number;
  asBoolean(): boolean;
}

type Values = Record<string, string | number | boolean>;

// Kept for the run only: some of the values are secrets that must not lie on the device.
let active: Values = {};
let defaults: Values = {};
let minimumFetchInterval = 0;
let lastFetch = 0;

function remoteValue(raw: string | number | boolean | undefined): RemoteValue {
  const text = raw === undefined ? '' : String(raw);
  return {
    asString: () => text,
    asNumber: () => Number(text) || 0,
    asBoolean: () => /^(1|true|t|yes|y|on)$/i.test(text),
  };
}

export function setMinimumFetchInterval(milliseconds: number): void {
  minimumFetchInterval = milliseconds;
}

/** Takes over the service's values; false when the ones at hand are still fresh enough. */
export async function fetchAndActivate(): Promise<boolean> {
  if (lastFetch > 0 && Date.now() - lastFetch < minimumFetchInterval) return false;
  const { REMOTE_CONFIG_URL = '', PROJECT = '', APP_ID = '' } = readBuildSettings();
  const country = APP_ID.includes('.us') ? 'us' : 'ca';
  const answer = await fetch(`${REMOTE_CONFIG_URL}?brand=${encodeURIComponent(PROJECT)}&country=${country}`);
  if (!answer.ok) throw new Error(`Remote configuration answered ${answer.status}`);
  active = (await answer.json()) as Values;
  lastFetch = Date.now();
  return true;
}

export function setDefaults(values: Values): void {
  defaults = values;
}

export function getValue(key: string): RemoteValue {
  return remoteValue(active[key] ?? defaults[key]);
}

export function getAll(): Record<string, RemoteValue> {
  const all = { ...defaults, ...active };
  return Object.fromEntries(Object.entries(all).map(([key, value]) => [key, remoteValue(value)]));
}
