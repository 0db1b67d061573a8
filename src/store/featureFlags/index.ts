import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { FeatureFlags, type FlagMap } from '@/config/featureFlags';
import { getFeatureFlags } from '@/config/remoteConfig';
import { describeFailure, type FailureDescription } from '@/runtime/failures';

import type { AppThunk } from '..';

const featureFlagsSlice = createSlice({
  name: 'FeatureFlags',
  initialState: {} as FlagMap,
  reducers: {
    Request() {},
    /** Flags that are missing from a newer list keep their value until the app restarts. */
    Received: (flags, { payload }: PayloadAction<FlagMap>) => ({ ...flags, ...payload }),
    Error(_flags, _action: PayloadAction<FailureDescription>) {},
  },
});

export const {
  Request: featureFlagRequest,
  Received: featureFlagReceive,
  Error: featureFlagError,
} = featureFlagsSlice.actions;
export const featureFlagsReducer = featureFlagsSlice.reducer;

/** Flags that are on in every build, whatever the gateway and the remote settings say. */
const ALWAYS_ON: FlagMap = {
  [FeatureFlags.LoyaltyVersion2]: true,
  [FeatureFlags.GoogleLoginAndroid]: true,
  [FeatureFlags.GoogleLogin]: true,
};

/** Loads the flags into the store. Never rejects; a failure keeps the current flags. */
export function fetchFeatureFlags(): AppThunk<Promise<void>> {
  return async (dispatch) => {
    dispatch(featureFlagRequest());
    try {
      dispatch(featureFlagReceive({ ...(await getFeatureFlags()), ...ALWAYS_ON }));
    } catch (error) {
      dispatch(featureFlagError(describeFailure(error)));
    }
  };
}
