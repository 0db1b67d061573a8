import { getBrand } from '@/config/brand';
import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { USER_TYPES } from '@/constants/app';
import { getLocaleForSalesforce } from '@/localisation/locale';
import { createExperimentsInstance, type ExperimentsInstance } from '@/platform/experimentsSdk';
import { getItem, setItem } from '@/platform/keyValueStore';
import { uuid } from '@/platform/uuid';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';

export const ExperimentEventKeys = { purchase: 'purchase' } as const;

let instance: ExperimentsInstance | undefined;
let runId: string | undefined;
let installId: Promise<string> | undefined;

/** Creates the client. Call this function again when the remote settings have arrived: they contain the SDK key. */
export function createExperimentsClient(): void {
  instance = createExperimentsInstance({
    sdkKey: getSetting(RemoteConfigKeys.OPTIMIZELY_SDK_KEY),
    eventBatchSize: 1,
  });
}

async function readOrMakeInstallId(): Promise<string> {
  const forget = () => (installId = undefined);
  try {
    const stored = await getItem(StorageKeys.OPTI_INSTALL_ID);
    if (stored) {
      forget();
      return stored;
    }
  } catch (error) {
    forget();
    throw error;
  }
  const made = uuid();
  // Keep `installId` until the id is stored. Otherwise, another call could create a second id.
  setItem(StorageKeys.OPTI_INSTALL_ID, made).then(forget, forget);
  return made;
}

const getUserId = async () => (await getItem(StorageKeys.OCAPICustomerId)) || 'unknown';

async function getExperimentAttributes() {
  runId ??= uuid();
  installId ??= readOrMakeInstallId();
  return {
    brand: getBrand(),
    locale: getLocaleForSalesforce(),
    userType: QAV.USER_TYPE,
    sessionId: runId,
    installId: await installId,
  };
}

/** Returns the attributes by which the content backend selects a customer's variations in experiments. */
export async function getAttributesForBFF(): Promise<{ key: string; value: string }[]> {
  const [userId, attributes] = await Promise.all([getUserId(), getExperimentAttributes()]);
  return Object.entries({ ...attributes, userId }).map(([key, value]) => ({ key, value }));
}

/** Flattens nested fields: `{ items: [{ id: 1 }] }` becomes `{ "items.0.id": 1 }`. */
export function flatten(record: object): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(record).flatMap(([key, value]: [string, unknown]) =>
      typeof value === 'object' && value !== null
        ? Object.entries(flatten(value)).map(([inner, leaf]) => [`${key}.${inner}`, leaf])
        : [[key, value]],
    ),
  );
}

async function track(event: string, tags: object): Promise<void> {
  try {
    const isGuest = QAV.USER_TYPE === USER_TYPES.GUEST;
    if (isGuest && getSetting(RemoteConfigKeys.TRACK_GUEST_USER_IN_OPTIMIZELY) !== 'true') return;
    const [userId, attributes] = await Promise.all([getUserId(), getExperimentAttributes()]);
    await instance?.track(event, userId, attributes, tags);
  } catch (error) {
    LogService.info('Experiments', 'trackExperiment error', error);
  }
}

/** Sends an event without waiting for the result. Never throws. */
export function trackExperiment(event: string, tags: object): void {
  void track(event, tags);
}
