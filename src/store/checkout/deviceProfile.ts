import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** The device is profiled once per start. Every order carries the profile's id to the fraud check. */
const tmxSessionSlice = createSlice({
  name: 'tmxSession',
  initialState: { tmxSessionId: '' },
  reducers: {
    setTmxSessionId(state, { payload }: PayloadAction<string>) {
      state.tmxSessionId = payload;
    },
  },
});

export const { setTmxSessionId } = tmxSessionSlice.actions;
export const tmxSessionReducer = tmxSessionSlice.reducer;
