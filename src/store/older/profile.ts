import { analyticsSetCustomDimensions } from '@/analytics/dimensions';
import { ACTIONS } from '@/constants/actions';
import { USER_TYPES } from '@/constants/app';
import { KEYS } from '@/constants/navigation';
import type { AddressFormRecord } from '@/domain/basket';
import { NavigationService } from '@/routing/NavigationService';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { AuthorizationService, type IdentityUserInfo } from '@/services/authentication/AuthorizationService';
import { UserProfileService } from '@/services/profile/addresses';
import { sessionHooks } from '@/services/sessionHooks';

import type { AppThunk } from '..';
import { sameCustomer } from '../profile/currentCustomer';
import { makeActionCreator } from './actionCreator';
import { createOlderReducer } from './cases';

interface ProfileState {
  UID?: string;
  /** The identity provider's `profile` object, nested in another object. */
  profile: { profile: Partial<IdentityUserInfo['profile']> };
  addresses: AddressFormRecord[];
  /** Index in the list of saved cards. */
  selectedCreditCard?: number;
  /** In degrees, like `longitude`. */
  latitude: string;
  longitude: string;
}

const nobody: ProfileState = {
  profile: { profile: { firstName: '', lastName: '' } },
  addresses: [],
  latitude: '',
  longitude: '',
};

export const profileReducer = createOlderReducer(nobody, {
  [ACTIONS.CLEAR_PROFILE_INFO]: () => nobody,
  [ACTIONS.RECEIVE_PROFILE]: (state, { profile: { UID, profile }, address }: ReceivedProfile) => ({
    ...state,
    UID,
    profile: { profile },
    addresses: address,
  }),
  [ACTIONS.CLEAR_TEMPORARY_CREDIT_CARD]: (state) => ({ ...state, selectedCreditCard: undefined }),
  [ACTIONS.UPDATE_CURRENT_LOCATION]: (state, { latitude, longitude }) => ({ ...state, latitude, longitude }),
});

interface ReceivedProfile {
  profile: IdentityUserInfo;
  address: AddressFormRecord[];
}

export const clearProfileInfo = makeActionCreator(ACTIONS.CLEAR_PROFILE_INFO);
export const receiveProfile = makeActionCreator<[profile: IdentityUserInfo, address: AddressFormRecord[]]>(
  ACTIONS.RECEIVE_PROFILE,
  'profile',
  'address',
);
export const clearTemporaryCreditCard = makeActionCreator(ACTIONS.CLEAR_TEMPORARY_CREDIT_CARD);
export const updateCurrentLocation = makeActionCreator<[latitude: string, longitude: string]>(
  ACTIONS.UPDATE_CURRENT_LOCATION,
  'latitude',
  'longitude',
);

/** Whether the customer is entering a billing address, which may be in any country. */
const isPaying = () => {
  const route: string | undefined = NavigationService.getCurrentRoute()?.name;
  return route === KEYS.NEW_CREDIT_CARD || route === KEYS.CHECKOUT_PAYMENT;
};

function rememberMember(programId: string): void {
  QAV.loyaltyId = programId;
  if (!programId) return;
  analyticsSetCustomDimensions({ userId: programId });
  if (QAV.loyaltyStatus === USER_TYPES.NON_LOYALTY) QAV.loyaltyStatus = USER_TYPES.REGISTERED;
}

/**
 * Fills the slice with the customer's profile and addresses. Requests the profile unless `given` contains it. Never
 * rejects.
 */
export const fetchProfile =
  (_options?: object, given?: IdentityUserInfo): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isWanted = sameCustomer(getState);
    let identity = given;
    try {
      identity ??= await AuthorizationService.getUserInfo();
      if (!isWanted()) return;
      if (identity.error?.logout_required) {
        // The identity provider requires a new sign-in. A caller that passes `given` has to sign the customer out
        // itself.
        if (!given) sessionHooks().signOut();
        return;
      }
      const customerId = getState().userProfile.customerID ?? identity.SFCC_Customer_Id__c ?? '';
      const addresses = await UserProfileService.getExistingAddresses(isPaying(), customerId);
      if (!isWanted()) return;
      dispatch(receiveProfile(identity, addresses));
      rememberMember(identity.loyalty?.ProgramId ?? '');
    } catch (error) {
      if (identity) LogService.error('ProfileActions.fetchProfile', 'Could not fetch profile', error);
      else LogService.error('ProfileActions.fetchProfile()', 'Could not get profile info', error);
    }
  };
