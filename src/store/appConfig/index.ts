import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { format } from 'date-fns/format';

import { analyticsSetCustomDimensions } from '@/analytics/dimensions';
import { StorageKeys } from '@/config/storageKeys';
import { DEVICE_UNIQUE_ID } from '@/constants/device';
import { getItem, setItem } from '@/platform/keyValueStore';
import { ErrorCategory } from '@/runtime/errorCodes';
import { LogService } from '@/runtime/LogService';

import type { AppThunk } from '..';

const DATE_FORMAT = 'MM/dd/yyyy';
const DAY = 24 * 60 * 60 * 1000;

/** By hand: every start needs it, and a parser for all forms of dates is large. */
function startOfDay(date: string): number {
  const [month = NaN, day = NaN, year = NaN] = date.split('/').map(Number);
  return new Date(year, month - 1, day).getTime();
}

const initialState = {
  /** Filled only on the start that records it. */
  firstAccessDate: '',
  appStartCount: 0,
  appStartTime: 0,
};

const appConfigSlice = createSlice({
  name: 'Bootstrap',
  initialState,
  reducers: {
    SetFirstAccessDate(config, { payload }: PayloadAction<string>) {
      config.firstAccessDate = payload;
    },
    SetAppStartCount(config, { payload }: PayloadAction<number>) {
      config.appStartCount = payload;
    },
    SetAppStartTime(config, { payload }: PayloadAction<number>) {
      config.appStartTime = payload;
    },
  },
});

export const {
  SetFirstAccessDate: setFirstAccessDate,
  SetAppStartCount: setAppStartCount,
  SetAppStartTime: setAppStartTime,
} = appConfigSlice.actions;
export const configReducer = appConfigSlice.reducer;

/** Runs one piece of work on a stored value; a failure is logged and changes nothing else. */
async function withStorage(key: string, work: 'read' | 'written', run: () => Promise<void>): Promise<void> {
  try {
    await run();
  } catch (error) {
    LogService.error(ErrorCategory.StorageError, `"${key}" could not be ${work}`, error);
  }
}

const countStart = (): AppThunk<Promise<void>> => async (dispatch) => {
  const key = StorageKeys.AppStartCount;
  await withStorage(key, 'read', async () => {
    const earlier = Number.parseInt((await getItem(key)) ?? '', 10) || 0;
    dispatch(setAppStartCount(earlier));
    await withStorage(key, 'written', async () => {
      await setItem(key, String(earlier + 1));
      dispatch(setAppStartCount(earlier + 1));
    });
  });
};

const fetchDateFirstAccess = (): AppThunk<Promise<void>> => async (dispatch) => {
  const key = StorageKeys.FirstAccessDate;
  await withStorage(key, 'read', async () => {
    const stored = await getItem(key);
    const date = stored ?? format(new Date(), DATE_FORMAT);
    const days = stored ? (Date.now() - startOfDay(stored)) / DAY : 0;
    analyticsSetCustomDimensions({
      dateFirstAccess: date,
      daysSinceFirstAccess: String(days),
      deviceId: DEVICE_UNIQUE_ID,
    });
    if (stored) return;
    dispatch(setFirstAccessDate(date));
    await withStorage(key, 'written', () => setItem(key, date));
  });
};

/** Counts this start of the app and notes when it was. Nobody waits for the storage. */
export const appStarted = (): AppThunk => (dispatch) => {
  void dispatch(countStart());
  void dispatch(fetchDateFirstAccess());
  dispatch(setAppStartTime(Date.now()));
};
