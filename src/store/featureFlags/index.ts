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
    /** A flag that a later list no longer names keeps its value for the rest of the run. */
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

/** On in every build, whatever the services say. */
const ALWAYS_ON: FlagMap = {
  [FeatureFlags.LoyaltyVersion2]: true,
  [FeatureFlags.GoogleLoginAndroid]: true,
  [FeatureFlags.GoogleLogin]: true,
};

/** Loads the flags into the store. A failure leaves them as they are and goes no further. */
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
