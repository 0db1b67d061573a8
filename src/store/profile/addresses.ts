import { createAsyncThunk, createSelector } from '@reduxjs/toolkit';

import { getCountry } from '@/config/country';
import type { SavedAddress } from '@/domain/customer';
import { mergedTranslator } from '@/localisation';
import { uuid } from '@/platform/uuid';
import { isRefusal } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';
import {
  deleteAddress,
  fetchUserAddresses,
  type NewAddress,
  setNewUserAddress,
  syncServiceCloudAddress,
  updateUserAddress,
} from '@/services/profile/addresses';

import type { AppThunk, RootState } from '..';
import { orToast } from '../requests';
import { addToastI18n, ToastReset } from '../toasts';
import { customerOf, sameCustomer } from './customerOf';

const isOfBuild = ({ country }: SavedAddress) => country === getCountry();

/** Reads the address book; after each change it is read again. */
export const fetchUserAddress = createAsyncThunk<SavedAddress[], void, { state: RootState }>(
  'UserProfile/fetchUserAddress',
  (_, { getState }) =>
    logged('UserProfile.fetchUserAddress', 'Error fetching user address on the server', async () => {
      const addresses = await fetchUserAddresses(customerOf(getState()));
      return [...addresses.filter(isOfBuild), ...addresses.filter((address) => !isOfBuild(address))];
    }),
);

/** For screens that show it: tells whether it could be read. */
export const readAddressBook = (): AppThunk<Promise<boolean>> => (dispatch) =>
  succeeds(dispatch(fetchUserAddress()).unwrap());

/** Those to which the shop of this build delivers. */
export const selectDeliverableAddresses = createSelector(
  ({ userProfile }: RootState) => userProfile.addresses,
  (addresses) => addresses.filter(isOfBuild),
);

/** The notification at the top of the screen. */
export interface Notification {
  setText: (text: string) => void;
  showNotification: () => void;
}

/** Adds to the address book. Never rejects; resolves with the new id, or nothing when the shop refuses. */
export const saveNewAddress =
  (address: NewAddress, notificationHandler?: Notification): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const id = uuid();
    const save = async () => {
      try {
        await setNewUserAddress(id, address, customerOf(getState()));
      } catch (error) {
        // Only the answer may have got lost: a second try would save the address twice.
        if (!isRefusal(error)) await dispatch(fetchUserAddress());
        if (!getState().userProfile.addresses.some(({ address_id }) => address_id === id)) throw error;
      }
    };
    const isSaved = await succeeds(
      orToast(
        dispatch,
        'UserProfileActions',
        'saveNewAddress',
        () => logged('UserProfileActions.saveNewAddress', 'Error adding new user address on the server', save),
        sameCustomer(getState),
      ),
    );
    if (!isSaved) return undefined;
    void syncServiceCloudAddress(getState().userProfile.personalInfo?.email);
    notificationHandler?.setText(mergedTranslator.t('topNotificationMessage.addressAdded').toUpperCase());
    notificationHandler?.showNotification();
    await dispatch(fetchUserAddress());
    return id;
  };

/** Never rejects; false when the shop hasn't taken the change. */
const changeAddress =
  (addressId: string, address: NewAddress): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const isSaved = await succeeds(
      logged('Profile Service', 'Error related to update user address', () =>
        updateUserAddress(addressId, address, customerOf(getState())),
      ),
    );
    await dispatch(fetchUserAddress());
    return isSaved;
  };

/**
 * Changes a saved address. Never rejects; false when the shop hasn't taken the change. Which address is preferred stays
 * as it is: that may have changed since the app has read this one.
 */
export const updateAddress = (addressId: string, address: NewAddress) =>
  changeAddress(addressId, { ...address, preferred: undefined });

/** From now on orders go to this address first. Never rejects; false when they don't. */
export const updatePreferredAddress =
  (address: SavedAddress): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const isSaved = await dispatch(changeAddress(address.address_id, { ...address, preferred: true }));
    // Without an answer the address book tells.
    const isPreferred = ({ address_id, preferred }: SavedAddress) => preferred && address_id === address.address_id;
    return isSaved || getState().userProfile.addresses.some(isPreferred);
  };

/** Never rejects; false when the shop still has it. */
export const deleteUserAddress =
  (addressId: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const isDeleted = await succeeds(
      logged('UserProfileActions.deleteAddress', 'Error deleting user address on the server', () =>
        deleteAddress(addressId, customerOf(getState())),
      ),
    );
    const book = await dispatch(fetchUserAddress());
    // Another device may have deleted it, or an earlier press whose answer got lost.
    const isGone =
      fetchUserAddress.fulfilled.match(book) && !book.payload.some(({ address_id }) => address_id === addressId);
    return isDeleted || isGone;
  };

/** Saves what the account's form holds. Never rejects; false, and a toast, when the shop hasn't taken it. */
export const saveAddressForm =
  (address: NewAddress & { address_id?: string }, notification: Notification): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    // What went wrong before is tried again.
    dispatch(ToastReset());
    const isHere = sameCustomer(getState);
    if (!address.address_id) return Boolean(await dispatch(saveNewAddress(address, notification)));
    const isSaved = await dispatch(updateAddress(address.address_id, address));
    if (!isSaved && isHere()) dispatch(addToastI18n('UserProfileActions', 'updateAddress', { address: 'not saved' }));
    return isSaved;
  };
