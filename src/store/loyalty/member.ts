import { createAsyncThunk } from '@reduxjs/toolkit';

import type { LoyaltyRecord, PointsEntry } from '@/domain/loyalty';
import { NavigationService } from '@/routing/NavigationService';
import { QAV } from '@/runtime/QAV';
import { logged, succeeds } from '@/services/logged';
import { getLoyaltyRecord, getPointsHistory, updateEmailPreferences } from '@/services/loyalty/loyalty';

import type { AppDispatch, AppThunk, RootState, ThunkTypes } from '..';
import { sameCustomer } from '../profile/currentCustomer';
import { withErrorToast } from '../requests';
import { ToastRemoveScopes } from '../toasts';

/** Runs a request. Shows a toast if it fails, unless the customer has signed out or `isHere` returns false by then. */
export function withMemberErrorToast<Result>(
  { dispatch, getState }: { dispatch: AppDispatch; getState: () => RootState },
  key: string,
  work: () => Promise<Result>,
  isHere = () => true,
): Promise<Result> {
  const isWanted = sameCustomer(getState);
  return withErrorToast(dispatch, 'LoyaltyActions', key, work, () => isWanted() && isHere());
}

// Guests have no loyalty record.
const isSignedIn = (_: unknown, { getState }: { getState: () => unknown }) =>
  !!(getState() as RootState).userProfile.customerID;

/**
 * Loads the customer's points, tier and rewards. Does nothing for guests. Pass "quietly" to log a failure without
 * showing a toast.
 */
export const fetchLoyaltyData = createAsyncThunk<LoyaltyRecord | undefined, 'quietly' | void, ThunkTypes>(
  'Loyalty/updateLoyaltyData',
  (how, store) => {
    const read = () =>
      logged(
        'Loyalty',
        'Unable to get Loyalty data from OCAPI.',
        () => getLoyaltyRecord(store.getState().userProfile.customerID ?? ''),
        sameCustomer(store.getState),
      );
    return how === 'quietly'
      ? read()
      : withMemberErrorToast(store, 'updateLoyaltyDataError', read, NavigationService.sameScreen());
  },
  { condition: isSignedIn },
);

/** Removes the message that `fetchLoyaltyData` shows after a failure. */
export const removeLoyaltyMessage = () => ToastRemoveScopes(['LoyaltyActions.updateLoyaltyDataError']);

/** Loads the history of earned and spent points. A failure keeps the current history. */
export const fetchLoyaltyHistory = createAsyncThunk<PointsEntry[], void, ThunkTypes>(
  'Loyalty/getLoyaltyHistory',
  async (_, { requestId }) => {
    QAV.beginNetworkRequest(requestId, 'fetchLoyaltyHistory');
    try {
      return await getPointsHistory();
    } finally {
      QAV.endNetworkRequest(requestId);
    }
  },
  { condition: isSignedIn },
);

/** Loads the history and resolves with false if that fails. */
export const readLoyaltyHistory = (): AppThunk<Promise<boolean>> => (dispatch) =>
  succeeds(dispatch(fetchLoyaltyHistory()).unwrap());

/** Subscribes the customer to the brand's e-mails, or unsubscribes them. Shows a toast and rejects on failure. */
export const updateEventPreferences = createAsyncThunk<boolean, boolean, ThunkTypes>(
  'Loyalty/updateEventPreferences',
  (optIn, store) =>
    withMemberErrorToast(store, 'updateEventPreferencesError', () =>
      updateEmailPreferences(optIn, store.getState().userProfile.personalInfo?.email),
    ),
);
