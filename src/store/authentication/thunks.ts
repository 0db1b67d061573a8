import { createAsyncThunk } from '@reduxjs/toolkit';

import { setUserAnalytics } from '@/analytics/customEvents';
import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { USER_TYPES } from '@/constants/app';
import { KEYS, TABS } from '@/constants/navigation';
import { mergedTranslator } from '@/localisation';
import { clearCookies, clearWebPages } from '@/platform/cookies';
import { withTimeout } from '@/platform/fetchWithTimeout';
import { getItem, multiRemove, removeItem, setItem } from '@/platform/keyValueStore';
import { forgetContact } from '@/platform/marketingPush';
import { finishBeforeRestart } from '@/platform/outsideFlow';
import { describeFailure, type FailureDescription } from '@/runtime/failures';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import {
  AuthorizationService,
  deleteDeviceTokensFromStorage,
  type IdentityUserInfo,
  type RegistrationOutcome,
  StatusCode,
  UnfinishedDeletion,
} from '@/services/authentication/AuthorizationService';
import { hasCustomerSession } from '@/services/authentication/customerSession';
import type { Registration } from '@/services/authentication/identityRecords';
import { endFormerSession } from '@/services/authentication/identityTokens';
import { adminToken } from '@/services/authentication/loginSettings';
import { readyForSignIn } from '@/services/authentication/readyForSignIn';
import {
  ERROR_CODE_CANCELED,
  expireOpenSignIn,
  getAppInfo,
  SignInRefusal,
  SocialLoginService,
  type SocialProvider,
} from '@/services/authentication/socialSignIn';
import { useBFFContentCategory, useBFFContentHome } from '@/services/content/client';
import { fetchUserRoles } from '@/services/content/content';
import { readSubscriberKey } from '@/services/crmCustomerService';
import { ignoreRefusal, refusalField } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';
import { sessionHooks } from '@/services/sessionHooks';
import { giveUpOrder, settleOrdersAndReadBag } from '@/store/checkout/openOrder';
import { settleWithShop } from '@/store/checkout/orderOutcome';
import { customerLeft } from '@/store/customerLeft';
import { clearError } from '@/store/older/errors';
import { finishClearSession } from '@/store/older/session';
import { sameCustomer } from '@/store/profile/currentCustomer';
import { loginProfileSetup } from '@/store/profile/identity';
import { hasPendingRequest } from '@/store/requests';
import { wipeSession } from '@/store/session';
import { addToastI18n, ToastReset } from '@/store/toasts';
import { fetchWishlist } from '@/store/wishlist';

import type { AppDispatch, AppThunk, ThunkTypes } from '..';
import { getPushOptIn, serviceCloudCustomerUpdate } from './customerUpdate';

interface Credentials {
  email: string;
  password: string;
}

/** Registration status of the account: verified, terms accepted, channel of enrolment. */
export type AccountState = Pick<RegistrationOutcome, 'termsAccepted' | 'enrollmentChannel'> & { isVerified?: boolean };

const CATEGORY = 'Authentication';
export const REFUSED_CREDENTIALS = 'invalid_grant';

const getUserName = ({ email }: Pick<Credentials, 'email'>) => email + getSetting(RemoteConfigKeys.USERNAME_SUFFIX);

const getErrorTitle = (operation: string, text: string) => `${operation}: ${text}`;

function logFailure(operation: string, error: unknown): void {
  LogService.error(CATEGORY, getErrorTitle(operation, JSON.stringify(describeFailure(error))), error);
}

// Rejected actions carry only a description of the failure: the original error contains tokens and form data.
const described = { serializeError: describeFailure };
type Described = ThunkTypes & { serializedErrorType: FailureDescription };
/** Type argument for `createAsyncThunk` if the rejected action contains a value for the form or the store. */
type Rejecting<Value> = { dispatch: AppDispatch; rejectValue: Value };

/** How long a sign-in waits for the CRM and the content backend. */
const EXTRAS_TIMEOUT_MS = 5000;

const customerId = (): AppThunk<string> => (_dispatch, getState) => getState().userProfile.customerID ?? '';

/** Last steps of every sign-in, after the sessions at the identity provider and at the shop are open. */
async function setUpCustomer(dispatch: AppDispatch, identity: IdentityUserInfo): Promise<AccountState> {
  await loginProfileSetup(dispatch, identity);
  // Remove toasts about failed attempts or about an expired session.
  dispatch(ToastReset());
  const findBag = async () => {
    await giveUpOrder(dispatch(customerId()));
    await dispatch(settleOrdersAndReadBag());
  };
  const isBagRead = succeeds(logged(CATEGORY, 'The bag could not be read', findBag));
  void dispatch(fetchWishlist());
  // Both continue in the background after the timeout: the sign-in doesn't depend on their results.
  const extras = Promise.all([serviceCloudCustomerUpdate(identity), dispatch(getUserRoles())]);
  await succeeds(withTimeout(extras, EXTRAS_TIMEOUT_MS));
  // Sign out if a service has refused a session during these steps, or if the identity provider requires a new sign-in.
  const isWhole = !identity.error?.logout_required && (await hasCustomerSession());
  if (!isWhole) await dispatch(signOut());
  if (!isWhole || !dispatch(customerId())) throw new Error('The session has ended during the sign-in.');
  // Don't retry earlier: until the sign-in has ended, start-up treats the customer as a guest.
  void isBagRead.then((isRead) => {
    if (!isRead) sessionHooks().retryBag();
  });
  return {
    termsAccepted: identity.loyalty?.TermsAndConditionsAccepted__c,
    enrollmentChannel: identity.loyalty?.EnrollmentChannel,
    isVerified: identity.IsVerified__c,
  };
}

/** Ends the session at the identity provider if the sign-in at the shop has failed. */
async function dropHalfSignIn(): Promise<void> {
  const token = await getItem(StorageKeys.ExchangeRefreshToken);
  if (!token || (await hasCustomerSession())) return;
  await setItem(StorageKeys.IdentitySessionToEnd, token);
  await multiRemove([StorageKeys.ExchangeAccessToken, StorageKeys.ExchangeRefreshToken]);
  // Don't await this: the next sign-in attempt needn't wait for it.
  void succeeds(endFormerSession());
}

export const emailSignIn = createAsyncThunk<AccountState, Credentials, Rejecting<{ error?: string }>>(
  'Authentication/emailSignIn',
  async (credentials, { dispatch, rejectWithValue }) => {
    // Remove messages about the previous attempt: they would hide the result of the new attempt.
    dispatch(ToastReset());
    try {
      await readyForSignIn();
      await succeeds(expireOpenSignIn());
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
      // Without this check, the next steps would use the stored tokens of an earlier sign-in.
      if (!tokens?.access_token || !tokens.id) throw new Error('The identity provider returned no token.');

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
  /** The redirect of the provider's page, if it has arrived as a link. Otherwise, the page opens. */
  redirect?: string;
}

export const socialSignIn = createAsyncThunk<AccountState, SocialSignIn, Rejecting<{ message?: string }>>(
  'Authentication/socialSignIn',
  async ({ provider, appInfo, redirect }, { dispatch, rejectWithValue }) => {
    try {
      await readyForSignIn();
      await SocialLoginService.ssoLogin(provider, redirect);
      const identity = await AuthorizationService.getUserInfo();
      await AuthorizationService.signIn(identity.profile.email, appInfo, identity.UID);
      return await setUpCustomer(dispatch, identity);
    } catch (error) {
      LogService.error(CATEGORY, 'Error occured at social sign in', error);
      await dropHalfSignIn();
      // Show no error when the customer cancelled the sign-in.
      const isCancelled = describeFailure(error).message === ERROR_CODE_CANCELED;
      const text = isCancelled ? undefined : mergedTranslator.t('global.error.errorMessage');
      const reason = error instanceof SignInRefusal ? error.reason : refusalField(error, 'error_description');
      return rejectWithValue({ message: reason ?? text });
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
 * Clears the cookies and data of web pages opened inside the app, so that they forget the customer who signed out. If
 * this fails, a later launch tries again.
 */
async function clearWebPagesOfCustomer(): Promise<void> {
  if (!(await getItem(StorageKeys.WebPagesKnowCustomer))) return;
  const areCleared = await succeeds(logged(CATEGORY, 'Clearing the web pages of the customer failed', clearWebPages));
  if (areCleared) await removeItem(StorageKeys.WebPagesKnowCustomer);
}

/** Clears the customer's data on this device: storage, store, cookies and data of web pages. */
async function forceClear(dispatch: AppDispatch): Promise<void> {
  dispatch(customerLeft());
  await Promise.all([clearCookies(), wipeSession(), deleteDeviceTokensFromStorage(), clearWebPagesOfCustomer()]);
}

async function endSession(dispatch: AppDispatch, customerId: string): Promise<void> {
  try {
    if (await getItem(StorageKeys.ExchangeAccessToken)) {
      await setItem(StorageKeys.WebPagesKnowCustomer, 'true');
      // Cancel an unpaid order now: it holds the bag's items, and only this customer can cancel it. If that fails, the
      // customer's next sign-in tries again.
      const endOrder = () => giveUpOrder(customerId).then(() => settleWithShop(customerId, { isLeaving: true }));
      await succeeds(logged(CATEGORY, 'The open order could not be cancelled', endOrder));
      try {
        await AuthorizationService.signOutSf();
      } finally {
        // Don't send this request without a shop token: it could wait forever for a new session, which opens only after
        // this sign-out. A refusal means that the session has already expired.
        if (await getItem(StorageKeys.OCAPIAuthorizationToken)) await ignoreRefusal(AuthorizationService.signOut());
      }
    }
    await forceClear(dispatch);
    QAV.USER_TYPE = USER_TYPES.GUEST;
    await AuthorizationService.signInAsGuest();
  } catch (error) {
    logFailure('signOut', error);
    // Await this, so that it can't delete the tokens of the next session.
    await forceClear(dispatch).catch((failure: unknown) => logFailure('signOut', failure));
    throw error;
  }
}

let runningSignOut: Promise<void> | undefined;

/**
 * Ends the current session and opens a guest session. Simultaneous calls share one sign-out: if the session has
 * expired, the requests of the sign-out fail and make the app request another sign-out.
 */
export const signOut = createAsyncThunk<void, void, Described>(
  'Authentication/signOut',
  (_nothing, { dispatch, getState }) =>
    (runningSignOut ??= endSession(dispatch, getState().userProfile.customerID ?? '').finally(() => {
      runningSignOut = undefined;
    })),
  described,
);

/** Runs at start-up: opens a new guest session unless a customer is signed in. */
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
 * Opens a guest session if there is no session, for example after a start or a sign-out without network. Resolves with
 * true if a session was opened.
 */
export const openMissingSession = createAsyncThunk<boolean, void, ThunkTypes>(
  'Authentication/openMissingSession',
  async (_nothing, { dispatch, getState }) => {
    if (await getItem(StorageKeys.OCAPIAuthorizationToken)) return false;
    if (runningSignOut) throw new Error('A sign-out is running and will open the next session.');
    if (await getItem(StorageKeys.ExchangeAccessToken)) {
      // A sign-in stores this token before it opens the shop session, so don't interrupt it.
      const { auth } = getState();
      const isSigningIn = [emailSignIn, socialSignIn].some(({ typePrefix }) => hasPendingRequest(auth, typePrefix));
      if (!isSigningIn) void dispatch(signOut());
      throw new Error('The customer has no shop session.');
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

/** Loads the customer's roles at the content backend. Editors may preview drafts. */
export const getUserRoles = createAsyncThunk<{ roles: string[] | null }, void, Described>(
  'Authentication/getUserRoles',
  async () => {
    if (!useBFFContentCategory() && !useBFFContentHome()) return { roles: null };
    return { roles: (await fetchUserRoles()) ?? null };
  },
  described,
);

export const updatePushPreference = createAsyncThunk<void, void, Described>(
  'Authentication/pushPreference',
  () =>
    logged(CATEGORY, 'UpdatePushPreference', async () =>
      serviceCloudCustomerUpdate(await AuthorizationService.getUserInfo()),
    ),
  described,
);

/** Updates the CRM if the customer has allowed or blocked push messages since the last update. */
export const checkPushPreference = (): AppThunk<Promise<void>> => async (dispatch) => {
  const check = async () => {
    const told = await readSubscriberKey();
    if (told && told.isPushEnabled !== (await getPushOptIn())) await dispatch(updatePushPreference());
  };
  await succeeds(logged(CATEGORY, 'The push preference could not be checked', check));
};

/**
 * Deletes the customer's account. Never rejects. If the account wasn't deleted, shows a message and resolves with
 * false.
 */
export const deleteAccount = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const { customerID = '', personalInfo } = getState().userProfile;
  dispatch(ToastReset());
  const isWanted = sameCustomer(getState);
  try {
    // The store may lack the membership number if the customer joined the loyalty programme after the profile was read.
    const known =
      personalInfo?.loyaltyMemberNumber || (await AuthorizationService.getUserInfo()).loyalty?.MembershipNumber;
    // A restart between the steps could leave an account that can't be used and isn't deleted.
    await finishBeforeRestart(() => AuthorizationService.deleteAccount(known ?? '', customerID));
    // Signing out takes a moment. Events sent in the meantime must not be linked to the deleted account.
    setUserAnalytics(null);
    return true;
  } catch (error) {
    const key = error instanceof UnfinishedDeletion ? 'unfinishedDeletion' : 'deleteAccount';
    if (isWanted()) dispatch(addToastI18n('Authentication', key, error));
    return false;
  }
};

interface LogoutFlowOptions {
  /** Pass this to open the home screen after the sign-out. Leave it out if the caller navigates itself. */
  navigation?: { navigate(tab: typeof TABS.HOME, params: { screen: typeof KEYS.HOME }): void };
}

/** Signs out a customer whose account was deleted. Opens a guest session even if the sign-out fails. */
export const initiateLogoutFlow =
  ({ navigation }: LogoutFlowOptions = {}): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (signOut.rejected.match(await dispatch(signOut()))) await dispatch(openMissingSession());
    // Don't call `clearSession` here: it would delete the new guest session. The customer's data is already cleared.
    dispatch(finishClearSession());
    dispatch(clearError());
    navigation?.navigate(TABS.HOME, { screen: KEYS.HOME });
  };
