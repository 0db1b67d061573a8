import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { format } from 'date-fns/format';

import { analyticsSetCustomDimensions } from '@/analytics/dimensions';
import { StorageKeys } from '@/config/storageKeys';
import { DEVICE_UNIQUE_ID } from '@/constants/device';
import { getItem, setItem } from '@/platform/keyValueStore';
import { ErrorCategory } from '@/runtime/errorCodes';
import { logged, succeeds } from '@/services/logged';

import type { AppThunk } from '..';

const DATE_FORMAT = 'MM/dd/yyyy';
const DAY = 24 * 60 * 60 * 1000;

/** Parsed by hand to keep a date library out of the start-up bundle. */
function startOfDay(date: string): number {
  const [month = NaN, day = NaN, year = NaN] = date.split('/').map(Number);
  return new Date(year, month - 1, day).getTime();
}

const initialState = {
  /** Set only during the very first run, which records it. */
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

/** Actions that tell what was read from storage. They change no slot. */
export const getFirstAccessDate = createAction<string>('Bootstrap/GetFirstAccessDate');
export const getAppStartCount = createAction<number>('Bootstrap/GetAppStartCount');

/** Runs a storage operation and logs its failure instead of throwing. */
const withStorage = (key: string, work: 'read' | 'written', run: () => Promise<void>) =>
  succeeds(logged(ErrorCategory.StorageError, `"${key}" could not be ${work}`, run));

const countStart = (): AppThunk<Promise<void>> => async (dispatch) => {
  const key = StorageKeys.AppStartCount;
  await withStorage(key, 'read', async () => {
    const earlier = Number.parseInt((await getItem(key)) ?? '', 10) || 0;
    dispatch(getAppStartCount(earlier));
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
    const days = stored ? Math.max(0, (Date.now() - startOfDay(stored)) / DAY) : 0;
    analyticsSetCustomDimensions({
      dateFirstAccess: date,
      daysSinceFirstAccess: String(days),
      deviceId: DEVICE_UNIQUE_ID,
    });
    if (stored) {
      dispatch(getFirstAccessDate(stored));
      return;
    }
    dispatch(setFirstAccessDate(date));
    await withStorage(key, 'written', () => setItem(key, date));
  });
};

/** Records the app start (counter and date). Fire and forget: storage is not awaited. */
export const appStarted = (): AppThunk => (dispatch) => {
  void dispatch(countStart());
  void dispatch(fetchDateFirstAccess());
  dispatch(setAppStartTime(Date.now()));
};
