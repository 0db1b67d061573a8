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

/** Parses the date by hand, to keep the parser of `date-fns` out of the start-up bundle. */
function startOfDay(date: string): number {
  const [month = NaN, day = NaN, year = NaN] = date.split('/').map(Number);
  return new Date(year, month - 1, day).getTime();
}

const initialState = {
  /** Today's date on the very first launch. Empty on later launches. */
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

// No reducer handles these two actions.
export const getFirstAccessDate = createAction<string>('Bootstrap/GetFirstAccessDate');
export const getAppStartCount = createAction<number>('Bootstrap/GetAppStartCount');

/** Runs a storage operation and logs its failure instead of throwing. */
const withStorage = (key: string, work: 'read' | 'written', run: () => Promise<void>) =>
  succeeds(logged(ErrorCategory.StorageError, `"${key}" could not be ${work}`, run));

const readStartCount = async () => Number.parseInt((await getItem(StorageKeys.AppStartCount)) ?? '', 10) || 0;

/** Puts the number of earlier launches into the store. */
export const fetchAppStartCount = (): AppThunk<Promise<boolean>> => (dispatch) =>
  withStorage(StorageKeys.AppStartCount, 'read', async () => {
    const earlier = await readStartCount();
    dispatch(getAppStartCount(earlier));
    dispatch(setAppStartCount(earlier));
  });

export const incrementAppStartCount = (): AppThunk<Promise<boolean>> => (dispatch) =>
  withStorage(StorageKeys.AppStartCount, 'written', async () => {
    const count = (await readStartCount()) + 1;
    await setItem(StorageKeys.AppStartCount, String(count));
    dispatch(setAppStartCount(count));
  });

const reportFirstAccess = (dateFirstAccess: string, days: number) =>
  analyticsSetCustomDimensions({
    dateFirstAccess,
    daysSinceFirstAccess: String(days),
    deviceId: DEVICE_UNIQUE_ID,
  });

/** Reads the date of the first launch, or stores today's date if there is none. */
export const fetchDateFirstAccess = (): AppThunk<Promise<boolean>> => (dispatch) =>
  withStorage(StorageKeys.FirstAccessDate, 'read', async () => {
    const date = await getItem(StorageKeys.FirstAccessDate);
    if (!date) {
      await dispatch(setDateFirstAccess());
      return;
    }
    dispatch(getFirstAccessDate(date));
    reportFirstAccess(date, Math.max(0, (Date.now() - startOfDay(date)) / DAY));
  });

export const setDateFirstAccess = (): AppThunk<Promise<boolean>> => (dispatch) => {
  const today = format(new Date(), DATE_FORMAT);
  reportFirstAccess(today, 0);
  dispatch(setFirstAccessDate(today));
  return withStorage(StorageKeys.FirstAccessDate, 'written', () => setItem(StorageKeys.FirstAccessDate, today));
};

/** Records this launch. Doesn't wait for storage. */
export const appStarted = (): AppThunk => (dispatch) => {
  void dispatch(fetchAppStartCount());
  void dispatch(incrementAppStartCount());
  void dispatch(fetchDateFirstAccess());
  dispatch(setAppStartTime(Date.now()));
};
