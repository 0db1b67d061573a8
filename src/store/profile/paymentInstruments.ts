import { createAsyncThunk } from '@reduxjs/toolkit';

import type { SavedPaymentInstrument } from '@/domain/customer';
import { LogService } from '@/runtime/LogService';
import { fetchUserPaymentInstruments } from '@/services/profile/paymentInstruments';

import type { RootState } from '..';

/** Reads the saved cards and the ways to pay; after each change they are read again. */
export const fetchPaymentInstruments = createAsyncThunk<SavedPaymentInstrument[], void, { state: RootState }>(
  'UserProfile/fetchPaymentInstruments',
  async (_, { getState }) => {
    const { customerID } = getState().userProfile;
    try {
      if (!customerID) throw new Error('Nobody is signed in.');
      return await fetchUserPaymentInstruments(customerID);
    } catch (error) {
      LogService.error('UserProfile.fetchPaymentInstruments', 'Error fetching credit cards', error);
      throw error;
    }
  },
);
