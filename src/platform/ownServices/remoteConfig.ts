import { timeSince } from '../clock';
import { fetchWithTimeout } from '../fetchWithTimeout';
import { getItem, setItem } from '../keyValueStore';
import { readBuildSettings } from '../settings';

export interface RemoteValue {
  asString(): string;
  asNumber(): number;
  asBoolean(): boolean;
}

type Values = Record<string, string | number | boolean>;

const KEPT = 'NODELETE_remoteSettings';
// Values with these names aren't stored on the device, so each launch fetches them again.
const SECRET = /TOKEN|SECRET|PASSWORD|API_KEY/;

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

async function keep(): Promise<void> {
  const values = Object.fromEntries(Object.entries(active).filter(([name]) => !SECRET.test(name)));
  await setItem(KEPT, JSON.stringify({ values, time: lastFetch }));
}

/**
 * Activates the values that an earlier launch stored, unless this launch has already fetched newer ones. Returns false
 * if there are no stored values or they are too old.
 */
export async function activateStored(): Promise<boolean> {
  if (lastFetch > 0) return true;
  try {
    const { values, time } = JSON.parse((await getItem(KEPT)) ?? '{}') as { values?: Values; time?: number };
    if (values && lastFetch === 0) active = values;
    return !!values && timeSince(time ?? 0) < minimumFetchInterval;
  } catch {
    return false;
  }
}

/**
 * Fetches and activates the service's values. Returns false without a request if this launch has fetched them recently.
 */
export async function fetchAndActivate(): Promise<boolean> {
  if (timeSince(lastFetch) < minimumFetchInterval) return false;
  const { REMOTE_CONFIG_URL = '', PROJECT = '', APP_ID = '' } = readBuildSettings();
  const country = APP_ID.includes('.us') ? 'us' : 'ca';
  const answer = await fetchWithTimeout(`${REMOTE_CONFIG_URL}?brand=${encodeURIComponent(PROJECT)}&country=${country}`);
  if (!answer.ok) throw new Error(`Remote configuration answered ${answer.status}`);
  active = (await answer.json()) as Values;
  lastFetch = Date.now();
  // If storing fails, the next launch fetches the values again.
  await keep().catch(() => undefined);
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
