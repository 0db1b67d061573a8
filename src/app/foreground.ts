import { localStorage } from '@/config/localStorage';
import { USER_TYPES } from '@/constants/app';
import { timeSince } from '@/platform/clock';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { store } from '@/store';
import { resetOpenedSku } from '@/store/recommendations';
import { refreshSessionId } from '@/store/session';
import { STATUS } from '@/store/status';
import { validateLocationAccess, validateStoreFinderLocation } from '@/store/stores/storeLocator';

import { checkForMaintenanceOrUpdate } from './startUp';

const PUSH_RECORD = 'pushNotification';
const PUSH_LIFE_SECONDS = 1800;

interface PushRecord {
  /** Unix time in seconds. */
  timestamp: number | null;
  notificationId?: unknown;
  validity: boolean;
}

/** Marks the record of the last push message as invalid after 30 minutes. At present, only tests create this record. */
async function expirePushRecord(): Promise<void> {
  try {
    const record = await localStorage.getItem<PushRecord>(PUSH_RECORD);
    if (!record?.validity) return;
    const age = Math.floor(timeSince((record.timestamp ?? 0) * 1000) / 1000);
    if (age <= PUSH_LIFE_SECONDS) return;
    await localStorage.setItem(PUSH_RECORD, {
      timestamp: null,
      notificationId: record.notificationId,
      validity: false,
    });
  } catch (error) {
    LogService.info('Push', 'The stored push record could not be read', error);
  }
}

export function _handleAppStateChange(state: string): void {
  if (state !== 'active') return;

  // Returning from the system browser during a social sign-in doesn't count as a new visit.
  if (store.getState().auth.requestStatus !== STATUS.FETCHING) {
    void checkForMaintenanceOrUpdate();
    store.dispatch(refreshSessionId());
    store.dispatch(resetOpenedSku());
    void expirePushRecord();
  }
  if (QAV.USER_TYPE === USER_TYPES.REGISTERED || QAV.USER_TYPE === USER_TYPES.GUEST) {
    void store.dispatch(validateStoreFinderLocation());
    void store.dispatch(validateLocationAccess());
  }
}
