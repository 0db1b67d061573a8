import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { getLocales } from '@/localisation/locale';
import { useBFFContentCategory, useBFFContentHome } from '@/services/content/client';
import { fetchChangesets } from '@/services/content/content';
import type { ChangesetOption } from '@/services/content/translators';
import { loggedIn } from '@/store/authentication/loginStatus';
import { handleResponses, type WithRequests } from '@/store/requests';
import { STATUS, type Status } from '@/store/status';

import type { RootState } from '..';
import { customerLeft } from '../customerLeft';

/** The draft that an editor previews. Signing out switches the preview off but keeps the selected draft. */
interface DraftModeState extends WithRequests {
  isToggleActive: boolean;
  selectedChangesetId: string | null;
  selectedLanguage: string | null;
  /** Null before the first response, and while the content backend is switched off. */
  changesetList: ChangesetOption[] | null;
  status: Status;
}

const initialState: DraftModeState = {
  requests: {},
  isToggleActive: false,
  selectedChangesetId: null,
  selectedLanguage: null,
  changesetList: null,
  status: STATUS.DEFAULT,
};

export const getChangesets = createAsyncThunk('DraftMode/getChangesets', async () =>
  useBFFContentCategory() || useBFFContentHome() ? fetchChangesets() : null,
);

const draftModeSlice = createSlice({
  name: 'draftMode',
  initialState,
  reducers: {
    setToggle(state, { payload }: PayloadAction<boolean>) {
      state.isToggleActive = payload;
    },
    setChangesetId(state, { payload }: PayloadAction<string>) {
      state.selectedChangesetId = payload;
    },
    setLanguage(state, { payload }: PayloadAction<string>) {
      state.selectedLanguage = payload;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, (state) => {
      state.isToggleActive = false;
    });
    handleResponses(builder, getChangesets, {
      status: 'status',
      answered: (state, { payload }) => {
        state.changesetList = payload;
      },
    });
  },
});

export const { setToggle, setChangesetId, setLanguage } = draftModeSlice.actions;
export const draftModeReducer = draftModeSlice.reducer;

/** Languages available for the preview. */
export const draftLanguages = () => getLocales().map((locale) => ({ label: locale, value: locale }));

/** The draft to show instead of the published content, if any. */
export function selectDraft(state: RootState): { changeset: string; locale: string } | undefined {
  const { isToggleActive, selectedChangesetId, selectedLanguage } = state.draftMode;
  if (!loggedIn(state) || !isToggleActive || !selectedChangesetId || !selectedLanguage) return undefined;
  return { changeset: selectedChangesetId, locale: selectedLanguage };
}
