import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { getBuildSetting } from '@/config/buildSettings';
import { getStringValue, RemoteConfigKeys } from '@/config/remoteConfig';
import { deviceProfiler } from '@/platform/deviceProfiling';
import { LogService } from '@/runtime/LogService';
import { logged, succeeds } from '@/services/logged';

import type { AppThunk } from '..';

/** Id of the device profile for the fraud check. Created once per launch and sent with every order. */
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

/** Creates the device profile in the background. An order placed before the profile exists has no profile id. */
export const ConfigureSignifydSDK = (): AppThunk<Promise<void>> => async (dispatch) => {
  const profiler = deviceProfiler(getStringValue(RemoteConfigKeys.SIGNIFYD_SERVER_ORGID));
  if (!profiler) return;
  const configure = () => profiler.configure(getBuildSetting('SIGNIFYD_SERVER_FP_URL') ?? '');
  if (!(await succeeds(logged('Signifyd configuration', 'Error found!', configure)))) return;
  LogService.info('Signifyd configuration', 'successful');
  LogService.info('ThreatMetrixModule Profile', 'calling profiling now');
  const profile = async () => dispatch(setTmxSessionId(await profiler.profile()));
  const isProfiled = await succeeds(logged('ThreatMetrixModule Session id', 'Session id is not found!', profile));
  // Don't log the profile id.
  if (isProfiled) LogService.info('Signify Profile', 'called profiling and finished');
};
