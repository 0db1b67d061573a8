import { createAsyncThunk } from '@reduxjs/toolkit';

import { setUserAnalytics } from '@/analytics/customEvents';
import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { USER_TYPES } from '@/constants/app';
import { KEYS, TABS } from '@/constants/navigation';
import { mergedTranslator } from '@/localisation';
import { clearCookies, clearWebPages } from '@/platform/cookies';
import { showAlert } from '@/platform/dialogs';
import { getItem, multiRemove, removeItem, setItem } from '@/platform/keyValueStore';
import { forgetContact } from '@/platform/marketingPush';
import { describeFailure, type FailureDescription } from '@/runtime/failures';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import {
  AuthorizationService,
  deleteDeviceTokensFromStorage,
  type IdentityUserInfo,
  type RegistrationOutcome,
  StatusCode,
} from '@/services/authentication/AuthorizationService';
import { hasCustomerSession } from '@/services/authentication/customerSession';
import type { Registration } from '@/services/authentication/identityRecords';
import { endFormerSession } from '@/services/authentication/identityTokens';
import { adminToken } from '@/services/authentication/loginSettings';
import { readyForSignIn } from '@/services/authentication/readyForSignIn';
import {
  ERROR_CODE_CANCELED,
  getAppInfo,
  SocialLoginService,
  type SocialProvider,
} from '@/services/authentication/socialSignIn';
import { useBFFContentCategory, useBFFContentHome } from '@/services/content/client';
import { fetchUserRoles } from '@/services/content/content';
import { readSubscriberKey } from '@/services/crmCustomerService';
import { meaningOf, refusalField } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';
import { findBagAgain, giveUpOrder, whatBecameOfOrder } from '@/store/checkout/openOrder';
import { customerLeft } from '@/store/customerLeft';
import { clearError } from '@/store/older/errors';
import { finishClearSession } from '@/store/older/session';
import { sameCustomer } from '@/store/profile/customerOf';
import { loginProfileSetup } from '@/store/profile/identity';
import { wipeSession } from '@/store/session';
import { addToastI18n, ToastReset } from '@/store/toasts';
import { fetchWishlist } from '@/store/wishlist';

import type { AppDispatch, AppThunk, RootState } from '..';
import { orToast } from '../requests';
import { getPushOptIn, serviceCloudCustomerUpdate } from './customerUpdate';

interface Credentials {
  email: string;
  password: string;
}

/** Onboarding state of the account: verified, terms accepted, enrolled. */
export type AccountState = Pick<RegistrationOutcome, 'termsAccepted' | 'enrollmentChannel'> & { isVerified?: boolean };

const CATEGORY = 'Authentication';
export const REFUSED_CREDENTIALS = 'invalid_grant';

const getUserName = ({ email }: Pick<Credentials, 'email'>) => email + getSetting(RemoteConfigKeys.USERNAME_SUFFIX);

const getErrorTitle = (operation: string, text: string) => `${operation}: ${text}`;

function logFailure(operation: string, error: unknown): void {
  LogService.error(CATEGORY, getErrorTitle(operation, JSON.stringify(describeFailure(error))), error);
}

// Rejected actions carry the failure's description only: the original error contains tokens and form data.
const described = { serializeError: describeFailure };
type Described = { state: RootState; dispatch: AppDispatch; serializedErrorType: FailureDescription };
/** For thunks whose failure brings a value for the form or the slot. */
type Rejecting<Value> = { dispatch: AppDispatch; rejectValue: Value };

const customerId = (): AppThunk<string> => (_dispatch, getState) => getState().userProfile.customerID ?? '';

/** The last steps of every sign-in, once both sessions are open. */
async function setUpCustomer(dispatch: AppDispatch, identity: IdentityUserInfo): Promise<AccountState> {
  await loginProfileSetup(dispatch, identity);
  // Older toasts tell of refused attempts, or that a former session has ended.
  dispatch(ToastReset());
  const findBag = async () => {
    await giveUpOrder(dispatch(customerId()));
    await dispatch(findBagAgain());
  };
  findBag().catch((error: unknown) => logFailure('The bag', error));
  void dispatch(fetchWishlist());
  await serviceCloudCustomerUpdate(identity);
  await dispatch(getUserRoles());
  // A service may have refused a session meanwhile, be it this one or that of the guest before: that ends both.
  // The identity provider may also want the customer to sign in anew.
  const isWhole = !identity.error?.logout_required && (await hasCustomerSession());
  if (!isWhole) await dispatch(signOut());
  if (!isWhole || !dispatch(customerId())) throw new Error('The session has ended during the sign-in.');
  return {
    termsAccepted: identity.loyalty?.TermsAndConditionsAccepted__c,
    enrollmentChannel: identity.loyalty?.EnrollmentChannel,
    isVerified: identity.IsVerified__c,
  };
}

/** The identity provider has opened a session, but the shop hasn't: nobody would notice it, or end it. */
async function dropHalfSignIn(): Promise<void> {
  const token = await getItem(StorageKeys.ExchangeRefreshToken);
  if (!token || (await hasCustomerSession())) return;
  await setItem(StorageKeys.IdentitySessionToEnd, token);
  await multiRemove([StorageKeys.ExchangeAccessToken, StorageKeys.ExchangeRefreshToken]);
  // The next attempt doesn't wait for it.
  void succeeds(endFormerSession());
}

export const emailSignIn = createAsyncThunk<AccountState, Credentials, Rejecting<{ error?: string }>>(
  'Authentication/emailSignIn',
  async (credentials, { dispatch, rejectWithValue }) => {
    // What was said of the previous attempt must not stand above the outcome of this one.
    dispatch(ToastReset());
    try {
      await readyForSignIn();
      const user = await AuthorizationService.checkUserRecord(credentials.email);
      const isKnown = Number(user?.response_code) === StatusCode.STATUS_CODE_USER_EXIST;
      if (isKnown && user.isVerified === false) {
        return {
          termsAccepted: user.termsAndConditionAccepted,
          enrollmentChannel: user.enrollmentChannel,
          isVerified: false,
        };
      }
      const tokens = await AuthorizationService.sfLogin(getUserName(credentials), credentials.password);
      // Otherwise the next steps would read the stored tokens of an earlier sign-in.
      if (!tokens?.access_token || !tokens.id) throw new Error('The identity provider gave no token.');

      const identity = await AuthorizationService.getUserInfo();
      await AuthorizationService.signIn(credentials.email, getAppInfo().EMAIL, identity.UID);
      return await setUpCustomer(dispatch, identity);
    } catch (error) {
      const code = refusalField(error, 'error');
      logFailure('emailSignIn', error);
      await dropHalfSignIn();
      if (!code?.includes(REFUSED_CREDENTIALS)) {
        dispatch(addToastI18n('AuthenticationSlice', 'emailSignIn', code ?? error));
      }
      return rejectWithValue({ error: code });
    }
  },
);

interface SocialSignIn {
  provider: SocialProvider;
  appInfo: string;
}

export const socialSignIn = createAsyncThunk<AccountState, SocialSignIn, Rejecting<{ message?: string }>>(
  'Authentication/socialSignIn',
  async ({ provider, appInfo }, { dispatch, rejectWithValue }) => {
    try {
      await readyForSignIn();
      await SocialLoginService.ssoLogin(provider);
      const identity = await AuthorizationService.getUserInfo();
      await AuthorizationService.signIn(identity.profile.email, appInfo, identity.UID);
      return await setUpCustomer(dispatch, identity);
    } catch (error) {
      LogService.error(CATEGORY, 'Error occured at social sign in', error);
      await dropHalfSignIn();
      // No error message when the customer cancelled the sign-in themselves.
      const isCancelled = describeFailure(error).message === ERROR_CODE_CANCELED;
      const text = isCancelled ? undefined : mergedTranslator.t('global.error.errorMessage');
      return rejectWithValue({ message: refusalField(error, 'error_description') ?? text });
    }
  },
);

export const customSignUp = createAsyncThunk<RegistrationOutcome, Registration, Described>(
  'Authentication/customRegister',
  async (registration) => {
    try {
      await readyForSignIn();
      return await AuthorizationService.customRegister(registration);
    } catch (error) {
      logFailure('emailSignUp', error);
      throw error;
    }
  },
  described,
);

const NO_SUCH_USER = '203';

export const forgotPasswordInit = createAsyncThunk<
  { status: number; data: { responseCode?: string; responseMessage?: string } },
  Pick<Credentials, 'email'>,
  Rejecting<FailureDescription | string | undefined>
>('Authentication/restPassword', async (account, { dispatch, rejectWithValue }) => {
  // Clears a "user not found" toast from the previous attempt.
  dispatch(ToastReset());
  try {
    await readyForSignIn();
    const { status, data } = await AuthorizationService.forgotPassword(getUserName(account));
    if (data?.responseCode === NO_SUCH_USER) {
      dispatch(addToastI18n('Authentication', 'userNotFound', data.responseMessage || data));
      return rejectWithValue(data.responseMessage);
    }
    return { status, data };
  } catch (error) {
    LogService.error(CATEGORY, 'Error occured at forgot password', error);
    return rejectWithValue(describeFailure(error));
  }
});

/**
 * Makes the pages that open inside the app forget who has signed out. A later start does it when the app was closed
 * meanwhile, or the phone's web view was missing; the starts of other guests have no time for it.
 */
async function clearWebPagesOfCustomer(): Promise<void> {
  if (!(await getItem(StorageKeys.WebPagesKnowCustomer))) return;
  const areCleared = await succeeds(logged(CATEGORY, 'Web pages still know the customer', clearWebPages));
  if (areCleared) await removeItem(StorageKeys.WebPagesKnowCustomer);
}

/** Clears the customer's data on this device: storage, store and what web pages have kept. */
async function forceClear(dispatch: AppDispatch): Promise<void> {
  dispatch(customerLeft());
  await Promise.all([clearCookies(), wipeSession(), deleteDeviceTokensFromStorage(), clearWebPagesOfCustomer()]);
}

/** Ignores refusals from a service whose session has already expired: there is nothing left to end. */
async function endUnlessOver(end: () => Promise<unknown>): Promise<void> {
  try {
    await end();
  } catch (error) {
    if (meaningOf(error) === 'nothingYet') throw error;
  }
}

async function endSession(dispatch: AppDispatch, customerId: string): Promise<void> {
  try {
    if (await getItem(StorageKeys.ExchangeAccessToken)) {
      await setItem(StorageKeys.WebPagesKnowCustomer, 'true');
      // An unpaid order holds the lines of the bag, and only its customer can cancel it. What can't be settled
      // now waits for their next sign-in.
      const endOrder = () => giveUpOrder(customerId).then(() => whatBecameOfOrder(customerId, { isLeaving: true }));
      await succeeds(logged(CATEGORY, 'The open order could not be ended', endOrder));
      try {
        await AuthorizationService.signOutSf();
      } finally {
        // Without its token there is nothing to end at the shop, and the request would wait for a new session.
        if (await getItem(StorageKeys.OCAPIAuthorizationToken)) await endUnlessOver(AuthorizationService.signOut);
      }
    }
    await forceClear(dispatch);
    QAV.USER_TYPE = USER_TYPES.GUEST;
    await AuthorizationService.signInAsGuest();
  } catch (error) {
    logFailure('signOut', error);
    // Awaited, so that it can't delete the tokens of the next session.
    await forceClear(dispatch).catch((failure: unknown) => logFailure('signOut', failure));
    throw error;
  }
}

let runningSignOut: Promise<void> | undefined;

/**
 * Ends whatever session there is and opens one for a guest. Only one runs at a time: its own
 * requests can meet an expired session, and the refused refresh that follows asks for a sign-out.
 */
export const signOut = createAsyncThunk<void, void, Described>(
  'Authentication/signOut',
  (_nothing, { dispatch, getState }) =>
    (runningSignOut ??= endSession(dispatch, getState().userProfile.customerID ?? '').finally(() => {
      runningSignOut = undefined;
    })),
  described,
);

/** At start: opens a new guest session unless a customer is signed in. */
export const checkSession = createAsyncThunk<void, void, Described>(
  'Authentication/checkSession',
  async (_nothing, { dispatch }) => {
    try {
      if (!(await hasCustomerSession())) await dispatch(signOut());
    } catch (error) {
      logFailure('checkSession', error);
      throw error;
    }
  },
  described,
);

/**
 * Where there is no session, after a start offline or a sign-out without network, opens one for a guest.
 * Says whether it did.
 */
export const openMissingSession = createAsyncThunk(
  'Authentication/openMissingSession',
  async (_nothing, { dispatch }) => {
    if (await getItem(StorageKeys.OCAPIAuthorizationToken)) return false;
    if (runningSignOut) throw new Error('The sign-out that is running opens the next session.');
    if (await getItem(StorageKeys.ExchangeAccessToken)) {
      void (dispatch as AppDispatch)(signOut());
      throw new Error('Half of the session is missing, so the customer has to sign in again.');
    }
    QAV.USER_TYPE = USER_TYPES.GUEST;
    forgetContact();
    await AuthorizationService.signInAsGuest();
    return true;
  },
);

export const updateUserPhone = createAsyncThunk<
  true,
  { profilePayload: string; consentPayload: boolean },
  Rejecting<FailureDescription | string>
>('Authentication/updateUserPhone', async ({ profilePayload, consentPayload }, { rejectWithValue }) => {
  try {
    const token = adminToken();
    await Promise.all([
      AuthorizationService.updateProfileInfo({ MobilePhone: profilePayload }, token),
      AuthorizationService.updateSMSConsent(consentPayload, token),
    ]);
    return true;
  } catch (error) {
    const failure = describeFailure(error);
    const reason = failure.code ? failure : mergedTranslator.t('global.error.errorMessage');
    LogService.error(CATEGORY, 'Error occured at update user phone', reason);
    return rejectWithValue(reason);
  }
});

/** Fields of the identity provider's contact record, such as FirstName or Birthdate (YYYY-MM-DD). */
export type ContactFields = Partial<
  Record<'FirstName' | 'LastName' | 'Birthdate' | 'MailingPostalCode' | 'MobilePhone', string>
>;

export const updateUserContactProfile = createAsyncThunk<true, ContactFields, Described>(
  'Authentication/updateUserContactProfile',
  (fields) =>
    logged(CATEGORY, 'Error occured at update profile', async () => {
      await AuthorizationService.updateProfileInfo(fields, adminToken());
      return true as const;
    }),
  described,
);

/** Roles at the content backend: editors may look at drafts. */
export const getUserRoles = createAsyncThunk<{ roles: string[] | null }>('Authentication/getUserRoles', async () => {
  if (!useBFFContentCategory() && !useBFFContentHome()) return { roles: null };
  return { roles: (await fetchUserRoles()) ?? null };
});

export const updatePushPreference = createAsyncThunk<void, void, Described>(
  'Authentication/pushPreference',
  () =>
    logged(CATEGORY, 'UpdatePushPreference', async () =>
      serviceCloudCustomerUpdate(await AuthorizationService.getUserInfo()),
    ),
  described,
);

/** Tells the CRM when the customer has allowed or forbidden push messages since it was told last. */
export const checkPushPreference = (): AppThunk<Promise<void>> => async (dispatch) => {
  const check = async () => {
    const told = await readSubscriberKey();
    if (told && told.isPushEnabled !== (await getPushOptIn())) await dispatch(updatePushPreference());
  };
  await succeeds(logged(CATEGORY, 'The push preference could not be checked', check));
};

/** Never rejects; false, and a message, when the account is still there. */
export const deleteAccount = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const { customerID = '', personalInfo } = getState().userProfile;
  dispatch(ToastReset());
  const remove = async () => {
    // A new customer's membership may be younger than the profile.
    const known =
      personalInfo?.loyaltyMemberNumber || (await AuthorizationService.getUserInfo()).loyalty?.MembershipNumber;
    if (known) {
      await AuthorizationService.deleteAccount(known, customerID);
      // The sign-out takes its time, and what the home screen reports meanwhile is nobody's any more.
      setUserAnalytics(null);
      return true;
    }
    // The provider finds a person by this number only, and reports success without one, too.
    showAlert(
      mergedTranslator.t('profile.accountManagement.notDeleted'),
      mergedTranslator.t('profile.accountManagement.askCustomerService'),
    );
    return false;
  };
  return orToast(dispatch, 'Authentication', 'deleteAccount', remove, sameCustomer(getState)).catch(() => false);
};

interface LogoutFlowOptions {
  /** Of a screen that waits for the end, which is the home screen then. Others lead there themselves, and sooner. */
  navigation?: { navigate(tab: typeof TABS.HOME, params: { screen: typeof KEYS.HOME }): void };
}

/** Signs out a customer whose account is gone. Whatever comes of it, there is a session for a guest then. */
export const initiateLogoutFlow =
  ({ navigation }: LogoutFlowOptions = {}): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (signOut.rejected.match(await dispatch(signOut()))) await dispatch(openMissingSession());
    // The sign-out has wiped store and device. Doing so again would take the guest's session.
    dispatch(finishClearSession());
    dispatch(clearError());
    navigation?.navigate(TABS.HOME, { screen: KEYS.HOME });
  };
