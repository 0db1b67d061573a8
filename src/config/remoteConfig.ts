import { timeSince } from '@/platform/clock';
import * as keyValueStore from '@/platform/keyValueStore';
import * as service from '@/platform/remoteConfigService';
import { describeFailure } from '@/runtime/failures';
import { LogService } from '@/runtime/LogService';

import { allBuildSettings, getBuildSetting } from './buildSettings';
import { StorageKeys } from './storageKeys';

/** Names of the settings in the remote configuration. */
export const RemoteConfigKeys = {
  OCAPI_BASE_URL: 'OCAPI_BASE_URL',
  OCAPI_CLIENT_ID: 'OCAPI_CLIENT_ID',
  BRAND_PUBLIC_API: 'BRAND_PUBLIC_API',
  LOGIN_CLIENT_ID: 'LOGIN_CLIENT_ID',
  LOGIN_BASE_URL: 'LOGIN_BASE_URL_CC',
  LOGIN_CC_REDIRECT_BASE_URL: 'LOGIN_CC_REDIRECT_BASE_URL',
  SFID_API_URL: 'SFID_API_URL',
  SFIDP_BASE_URL: 'SFID_BASE_URL',
  SFIDP_CLIENT_ID: 'SFIDP_CLIENT_ID',
  ORGANISATION_ID: 'ORGANISATION_ID_CC',
  ADMIN_TOKEN: 'ADMIN_TOKEN',
  USERNAME_SUFFIX: 'USERNAME_SUFFIX',
  BOPIS_APIGO_PATH: 'BOPIS_APIGO_PATH',
  BFF_GRAPH_URL: 'BFF_GRAPH_URL',
  USE_BFF: 'USE_BFF',
  USE_BFF_CONTENT_CATEGORY: 'USE_BFF_CONTENT_CATEGORY',
  USE_BFF_CONTENT_HOME: 'USE_BFF_CONTENT_HOME',
  OPTIMIZELY_SDK_KEY: 'OPTIMIZELY_SDK_KEY',
  TRACK_GUEST_USER_IN_OPTIMIZELY: 'TRACK_GUEST_USER_IN_OPTIMIZELY',
  SIGNIFYD_SERVER_ORGID: 'SIGNIFYD_SERVER_ORGID',
  ADYEN_CLIENT_KEY: 'ADYEN_CLIENT_KEY',
  ADYEN_ENVIRONMENT: 'ADYEN_ENVIRONMENT',
  APPLE_MERCHANT_ID: 'APPLE_MERCHANT_ID',
  APPLE_PAY_MERCHANT_NAME: 'APPLE_PAY_MERCHANT_NAME',

  // Unused. Leave these secrets empty in the remote configuration, because every device receives all values.
  SFID_CLIENT_KEY: 'SFID_CLIENT_KEY',
  SFID_CLIENT_SECRET: 'SFID_CLIENT_SECRET',
  SIGNIFYD_SERVER_NAME: 'SIGNIFYD_SERVER_NAME',
  SIGNIFYD_SERVER_API_KEY: 'SIGNIFYD_SERVER_API_KEY',
} as const;

/** Flag values by name, as the gateway returns them: strings such as "true". */
export type FlagList = Readonly<Record<string, unknown>>;

const FLAG_CACHE_LIFE = 4 * 60 * 60 * 1000;

interface Helpers {
  /** Requests the flag list from the gateway. */
  fetchFlagList: () => Promise<FlagList>;
  /** Shows the customer an error because a required setting is missing. */
  reportMissingValue: () => void;
}

let helpers: Helpers | undefined;

/** Sets the functions that this module needs from the services and the store. Called when the store is created. */
export function connectRemoteConfig(connected: Helpers): void {
  helpers = connected;
}

export const getStringValue = (key: string): string => service.getValue(key).asString();
export const getNumberValue = (key: string): number => service.getValue(key).asNumber();
export const getBooleanValue = (key: string): boolean => service.getValue(key).asBoolean();

/**
 * The remote value of a setting. Falls back to the build setting, which can have another name, and then to "".
 */
export function getSetting(remoteKey: string, buildName: string = remoteKey): string {
  return getStringValue(remoteKey) || (getBuildSetting(buildName) ?? '');
}

/** A required setting. Shows an error and throws when it is missing. */
export function getConfigValue(key: string): string {
  const value = getStringValue(key);
  if (value) return value;
  helpers?.reportMissingValue();
  throw new Error('Something Went Wrong');
}

/** How long fetched values stay fresh, in milliseconds. */
const fetchInterval = () => Number.parseInt(getBuildSetting('REMOTE_FETCH_CACHE') ?? '', 10) || 0;

async function fetchSettings(freshFor = fetchInterval()): Promise<void> {
  service.setMinimumFetchInterval(freshFor);
  try {
    const isActivated = await service.fetchAndActivate();
    LogService.info(
      'RemoteConfig',
      isActivated
        ? 'Configs were retrieved from the backend and activated.'
        : 'No configs were fetched from the backend, and the local configs were already activated',
      null,
    );
  } catch (error) {
    const description = JSON.stringify(describeFailure(error));
    LogService.error('RemoteConfig', `Error fetching from Remote Config${description}`, error);
    throw error;
  }
}

let running: Promise<void> | undefined;
let hasArrived = false;

function fetchOnce(freshFor?: number): Promise<void> {
  running ??= fetchSettings(freshFor)
    .then(() => {
      hasArrived = true;
    })
    .finally(() => {
      running = undefined;
    });
  return running;
}

/**
 * Resolves when the remote values have been fetched since launch. Rejects if the request fails; the next call then
 * fetches again.
 */
export const remoteSettings = (): Promise<void> => (hasArrived ? Promise.resolve() : fetchOnce());

/** Fetches the remote values even if the stored ones are still fresh. Use this if a service has refused a value. */
export async function renewRemoteSettings(): Promise<void> {
  // A fetch that is already running may return the stored values.
  await running?.catch(() => undefined);
  await fetchOnce(0);
}

/** For start-up: doesn't wait for the network if the values cached by an earlier launch are still fresh. */
export async function settingsForStart(): Promise<void> {
  service.setMinimumFetchInterval(fetchInterval());
  const arriving = remoteSettings();
  if (!(await service.activateStored())) return arriving;
  // Ignore a failure here: the next call of `remoteSettings` fetches again.
  arriving.catch(() => undefined);
}

/** Fetches the remote values unless they are fresh. Never rejects: after a failure the current values stay. */
export const initializeAppConfig = (): Promise<void> => fetchSettings().catch(() => undefined);

let listed: FlagList | undefined;

function install(flags: FlagList): void {
  listed = flags;
  service.setDefaults(getDefaults(flags));
}

/**
 * Installs the cached flag list. Resolves to false if a new list is needed, because the cached one is missing, has
 * expired or reports maintenance.
 */
async function installCachedFlags(): Promise<boolean> {
  const { flags, isFresh = false } = await loadFlagsFromCache();
  const { FF_MAINTENANCE, ...others } = flags ?? {};
  // Ignore the maintenance flag of an expired list: the maintenance may be over.
  if (flags) install(isFresh ? flags : others);
  return !!flags && isFresh && String(FF_MAINTENANCE) !== 'true';
}

let cachedFlags: Promise<boolean> | undefined;

/**
 * Installs the feature flags and build settings as defaults of the remote configuration. Requests a new list if the
 * cached one has expired, and during maintenance. Rejects if that fails, but installs the cached list anyway: without
 * flags, features such as reviews and PayPal are missing.
 */
export async function initializeAppFeatureFlags(): Promise<void> {
  cachedFlags = installCachedFlags();
  if (await cachedFlags) return;
  if (!helpers) throw new Error('The remote configuration is not connected: load "@/store" first.');
  const flags = await helpers.fetchFlagList();
  install(flags);
  await saveFlagsToCache(flags);
}

/** The current values of all feature flags. The remote configuration overrides the gateway's list. */
export async function getFeatureFlags(): Promise<Record<string, boolean>> {
  await cachedFlags;
  const list = listed;
  if (!list) throw new Error('The feature flags have not been loaded yet.');
  const inForce = Object.entries(service.getAll()).filter(([name]) => Object.hasOwn(list, name));
  return Object.fromEntries(inForce.map(([name, value]) => [name, value.asBoolean()]));
}

function getDefaults(flags: FlagList): Record<string, string> {
  const texts = Object.entries({ ...flags, ...allBuildSettings() }).map(([name, value]) => [name, String(value)]);
  return Object.fromEntries(texts) as Record<string, string>;
}

function saveFlagsToCache(flags: FlagList): Promise<void> {
  return keyValueStore.setItem(
    StorageKeys.FeatureFlags,
    JSON.stringify({ flags, lastUpdated: new Date().toISOString() }),
  );
}

/** The cached flag list. `flags` is missing if there is none or if the list can't be parsed. */
async function loadFlagsFromCache(): Promise<{ flags?: FlagList; isFresh?: boolean }> {
  const stored = await keyValueStore.getItem(StorageKeys.FeatureFlags);
  try {
    const record = JSON.parse(stored ?? '{}') as { flags?: FlagList | null; lastUpdated?: string } | null;
    const isFresh = timeSince(Date.parse(record?.lastUpdated ?? '')) <= FLAG_CACHE_LIFE;
    return { flags: record?.flags ?? undefined, isFresh };
  } catch {
    return {};
  }
}
