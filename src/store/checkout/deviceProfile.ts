import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { getBuildSetting } from '@/config/buildSettings';
import { getStringValue, RemoteConfigKeys } from '@/config/remoteConfig';
import { profileDevice } from '@/platform/deviceProfiling';
import { LogService } from '@/runtime/LogService';
import { logged, succeeds } from '@/services/logged';

import type { AppThunk } from '..';

/** The device is profiled once per start. Every order carries the profile's id to the fraud check. */
const TmxSessionSlice = createSlice({
  name: 'tmxSession',
  initialState: { tmxSessionId: '' },
  reducers: {
    setTmxSessionId(state, { payload }: PayloadAction<string>) {
      state.tmxSessionId = payload;
    },
  },
});

export const { setTmxSessionId } = TmxSessionSlice.actions;
export const tmxSessionReducer = TmxSessionSlice.reducer;

/** Nobody waits for it: an order that comes before the profile goes without. */
export const ConfigureSignifydSDK = (): AppThunk<Promise<void>> => async (dispatch) => {
  const configure = async () => {
    const server = getBuildSetting('SIGNIFYD_SERVER_FP_URL') ?? '';
    const id = await profileDevice(getStringValue(RemoteConfigKeys.SIGNIFYD_SERVER_ORGID), server);
    dispatch(setTmxSessionId(id));
    LogService.info('Signifyd configuration', 'successful', id);
  };
  await succeeds(logged('Signifyd configuration', 'Error found!', configure));
};
