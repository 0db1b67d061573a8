import { createAsyncThunk } from '@reduxjs/toolkit';

import type { LoyaltyRecord, PointsEntry } from '@/domain/loyalty';
import { NavigationService } from '@/routing/NavigationService';
import { QAV } from '@/runtime/QAV';
import { logged, succeeds } from '@/services/logged';
import { getLoyaltyRecord, getPointsHistory, updateEmailPreferences } from '@/services/loyalty/loyalty';

import type { AppDispatch, AppThunk, RootState } from '..';
import { sameCustomer } from '../profile/customerOf';
import { orToast } from '../requests';

interface Thunk {
  state: RootState;
  dispatch: AppDispatch;
}

/** Tells of a failure, unless the customer whom it concerns has left. */
export function orMemberToast<Result>(
  { dispatch, getState }: { dispatch: AppDispatch; getState: () => RootState },
  key: string,
  work: () => Promise<Result>,
  isHere = () => true,
): Promise<Result> {
  const isWanted = sameCustomer(getState);
  return orToast(dispatch, 'LoyaltyActions', key, work, () => isWanted() && isHere());
}

// Guests have no record.
const isSignedIn = (_: unknown, { getState }: { getState: () => unknown }) =>
  !!(getState() as RootState).userProfile.customerID;

/** Reads the customer's points, tier and rewards; for guests nothing. "quietly": a failure is only logged. */
export const fetchLoyaltyData = createAsyncThunk<LoyaltyRecord | undefined, 'quietly' | void, Thunk>(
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
      : orMemberToast(store, 'updateLoyaltyDataError', read, NavigationService.sameScreen());
  },
  { condition: isSignedIn },
);

/** Reads what brought and took points. A failure leaves the history as it was. */
export const fetchLoyaltyHistory = createAsyncThunk<PointsEntry[], void, Thunk>(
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

/** For the screen that shows it: tells whether it could be read. */
export const readLoyaltyHistory = (): AppThunk<Promise<boolean>> => (dispatch) =>
  succeeds(dispatch(fetchLoyaltyHistory()).unwrap());

/** Subscribes the customer to the brand's e-mails. Rejects when that fails, after a toast. */
export const updateEventPreferences = createAsyncThunk<boolean, boolean, Thunk>(
  'Loyalty/updateEventPreferences',
  (optIn, store) =>
    orMemberToast(store, 'updateEventPreferencesError', () =>
      updateEmailPreferences(optIn, store.getState().userProfile.personalInfo?.email),
    ),
);
