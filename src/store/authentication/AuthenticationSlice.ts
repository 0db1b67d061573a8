import { createSlice, type PayloadAction, type Reducer } from '@reduxjs/toolkit';

import { mergedTranslator } from '@/localisation';
import type { SocialProvider } from '@/services/authentication/socialSignIn';
import { customerLeft } from '@/store/customerLeft';
import { handleResponses, hasPendingRequest, type WithRequests } from '@/store/requests';
import { STATUS, type Status } from '@/store/status';

import { LoginStatus } from './loginStatus';
import {
  type AccountState,
  checkSession,
  customSignUp,
  emailSignIn,
  forgotPasswordInit,
  getUserRoles,
  openMissingSession,
  REFUSED_CREDENTIALS,
  signOut,
  socialSignIn,
  updateUserContactProfile,
  updateUserPhone,
} from './thunks';

export { LoginStatus, loggedIn } from './loginStatus';
export * from './thunks';

/** Sign-in methods. UNKNOWN: the session was restored from an earlier launch. */
export const LoginThroughout = {
  EMAIL: 'EMAIL',
  FACEBOOK: 'FACEBOOK',
  GOOGLE: 'GOOGLEPLUS',
  APPLE: 'APPLE',
  NONE: 'NONE',
  UNKNOWN: 'UNKNOWN',
} as const;
export type LoginThroughout = (typeof LoginThroughout)[keyof typeof LoginThroughout];

interface AuthenticationState extends WithRequests {
  loginStatus: LoginStatus;
  loginThroughout: LoginThroughout;
  /** Roles at the content backend. Editors may preview drafts. */
  roles: string[] | null;
  termsAccepted?: boolean;
  enrollmentChannel?: string;
  requestStatus: Status;
  /** Shows the activity overlay. */
  isLoading: boolean;
  /** Shown in the sign-in and registration forms. */
  error: string | null;
  /** The credentials were refused, so offer to reset the password. */
  showForgotPassword: boolean;
  /**
   * True when start-up has restored or opened a session, or has failed to do so. Screens load no data while this is
   * false.
   */
  appLaunchTokenLoaded: boolean;
  /** Number of sessions opened since launch. Screens reload their data when it changes. */
  sessionCount: number;
  /** On the first launch: whether the home screen still has to open the sign-in. */
  showLoginModal: boolean;
  /** The e-mail address of the account isn't confirmed yet. */
  emailFlow: boolean;
  /** The customer has just registered, so the app asks for personal details next. */
  registrationFlow: boolean;
  showConfirmEmailPopup: boolean;
  isEmailSent: boolean;
  signoutError: string | null;
  /** The e-mail address used to sign in. */
  email: string;
  loginProviders: string[];
  linkAccountError: string | null;
  isAccountDuplicated: boolean;
}

/** Initial values of the customer's data. Signing out resets the data to these values. */
const nobody = {
  roles: null,
  email: '',
  linkAccountError: null,
  isAccountDuplicated: false,
  showForgotPassword: false,
};

const initialState: AuthenticationState = {
  requests: {},
  loginStatus: LoginStatus.NONE,
  loginThroughout: LoginThroughout.NONE,
  termsAccepted: true,
  enrollmentChannel: '',
  requestStatus: STATUS.DEFAULT,
  isLoading: false,
  error: null,
  appLaunchTokenLoaded: false,
  sessionCount: 0,
  showLoginModal: true,
  emailFlow: false,
  registrationFlow: false,
  showConfirmEmailPopup: false,
  isEmailSent: false,
  signoutError: null,
  loginProviders: [],
  ...nobody,
};

function methodOf(provider: SocialProvider): LoginThroughout {
  if (provider.endsWith('_Facebook')) return LoginThroughout.FACEBOOK;
  return provider.endsWith('_Apple') ? LoginThroughout.APPLE : LoginThroughout.GOOGLE;
}

function begin(state: AuthenticationState): void {
  state.isLoading = true;
  state.error = null;
}

function end(state: AuthenticationState): void {
  state.isLoading = false;
}

/**
 * Whether a sign-in, registration or password reset is pending. If so, the end of a sign-out must not hide the activity
 * overlay.
 */
const isSigningIn = (state: AuthenticationState): boolean =>
  [emailSignIn, socialSignIn, customSignUp, forgotPasswordInit].some(({ typePrefix }) =>
    hasPendingRequest(state, typePrefix),
  );

/** Sets the state after a successful sign-in or registration. */
function finishSignIn(state: AuthenticationState, account?: AccountState): void {
  state.termsAccepted = account?.termsAccepted;
  state.enrollmentChannel = account?.enrollmentChannel;
  state.error = null;
  state.showForgotPassword = false;
  state.showLoginModal = false;
  state.isLoading = false;
  state.registrationFlow = false;
}

const AuthenticationSlice = createSlice({
  name: 'Authentication',
  initialState,
  reducers: {
    setAppLaunchTokenLoaded(state, { payload }: PayloadAction<boolean>) {
      state.appLaunchTokenLoaded = payload;
    },
    clearAuthState(state) {
      state.loginStatus = LoginStatus.NONE;
      state.error = null;
      state.showForgotPassword = false;
      state.loginThroughout = LoginThroughout.NONE;
      state.requestStatus = STATUS.DEFAULT;
    },
    clearAuthError(state) {
      state.error = null;
      state.requestStatus = STATUS.DEFAULT;
    },
    verifiedUserFromStorage(state) {
      state.loginStatus = LoginStatus.LOGGED;
      state.error = null;
      state.loginThroughout = LoginThroughout.UNKNOWN;
      state.requestStatus = STATUS.DEFAULT;
    },
    changeLoggedStatusToDefault(state) {
      state.loginStatus = LoginStatus.NONE;
      state.loginThroughout = LoginThroughout.NONE;
      state.requestStatus = STATUS.DEFAULT;
    },
    updateShowLoginModal(state, { payload }: PayloadAction<boolean>) {
      state.showLoginModal = payload;
    },
    loadingState(state, { payload }: PayloadAction<boolean>) {
      state.isLoading = payload;
    },
    showCheckEmailPopup(state, { payload }: PayloadAction<boolean>) {
      state.showConfirmEmailPopup = payload;
      if (!payload) {
        state.emailFlow = false;
        state.registrationFlow = false;
      }
    },
    updateEmailUsedToLogin(state, { payload }: PayloadAction<string>) {
      state.email = payload;
    },
    clearSocialLoginError(state) {
      state.isAccountDuplicated = false;
    },
    overrideIsLoggedIn(state, { payload }: PayloadAction<boolean>) {
      state.loginStatus = payload ? LoginStatus.LOGGED : LoginStatus.NONE;
    },
  },
  extraReducers: (builder) => {
    // Don't change `loginStatus` yet: screens reload when it changes, and the guest session isn't open yet.
    builder.addCase(customerLeft, (state) => {
      Object.assign(state, nobody);
      delete state.requests[getUserRoles.typePrefix];
    });

    builder.addCase(openMissingSession.fulfilled, (state, { payload: hasOpened }) => {
      if (hasOpened) state.sessionCount += 1;
    });
    handleResponses(builder, emailSignIn, {
      status: 'requestStatus',
      started: begin,
      answered: (state, { payload }) => {
        finishSignIn(state, payload);
        if (payload.isVerified) {
          state.sessionCount += 1;
          state.loginStatus = LoginStatus.LOGGED;
          state.loginThroughout = LoginThroughout.EMAIL;
        } else {
          state.emailFlow = true;
        }
      },
      failed: (state, { payload }) => {
        end(state);
        if (payload?.error !== REFUSED_CREDENTIALS) return;
        state.showForgotPassword = true;
        state.error = mergedTranslator.t('global.error.login');
      },
    });
    handleResponses(builder, socialSignIn, {
      status: 'requestStatus',
      started: begin,
      answered: (state, { payload, meta }) => {
        finishSignIn(state, payload);
        state.sessionCount += 1;
        if (!payload.isVerified) state.emailFlow = true;
        state.loginStatus = LoginStatus.LOGGED;
        state.loginThroughout = methodOf(meta.arg.provider);
      },
      failed: (state, { payload }) => {
        end(state);
        state.error = payload?.message ?? null;
      },
    });
    handleResponses(builder, customSignUp, {
      status: 'requestStatus',
      started: (state) => {
        begin(state);
        // This flag may still be set from an earlier registration that wasn't completed.
        state.registrationFlow = false;
      },
      answered: (state, { payload }) => {
        finishSignIn(state, payload);
        if (payload.newRegistration) state.registrationFlow = true;
        else state.emailFlow = true;
      },
      failed: (state, { error }) => {
        end(state);
        // Show the original message only if the account already exists. All other messages are technical.
        const isKnown = mergedTranslator.t('authentication.errors.accountAlreadyExist');
        state.error = error.message === isKnown ? isKnown : mergedTranslator.t('global.error.errorMessage');
      },
    });
    handleResponses(builder, forgotPasswordInit, {
      started: (state) => {
        state.isLoading = true;
      },
      answered: (state) => {
        state.isLoading = false;
        state.isEmailSent = true;
      },
      failed: (state) => {
        state.isLoading = false;
        state.isEmailSent = false;
      },
    });
    handleResponses(builder, signOut, {
      status: 'requestStatus',
      started: (state) => {
        // Start-up also calls `signOut`, to open a guest session. Guests can already use the app, so show no overlay.
        if (state.loginStatus === LoginStatus.LOGGED) state.isLoading = true;
        state.signoutError = null;
      },
      answered: (state) => {
        // Keep `showLoginModal` for guests: at the first launch, it makes the home screen open the sign-in.
        if (state.loginStatus === LoginStatus.LOGGED) state.showLoginModal = false;
        state.sessionCount += 1;
        state.loginStatus = LoginStatus.LOGGED_OUT;
        state.isLoading = isSigningIn(state);
      },
      failed: (state, { error }) => {
        state.loginStatus = LoginStatus.FAILED;
        state.signoutError = error.message;
        state.isLoading = isSigningIn(state);
      },
    });
    handleResponses(builder, checkSession, {
      status: 'requestStatus',
      failed: (state, { error }) => {
        state.error = error.message;
      },
    });
    handleResponses(builder, getUserRoles, {
      answered: (state, { payload }) => {
        state.roles = payload.roles;
      },
    });
    for (const update of [updateUserPhone, updateUserContactProfile]) {
      handleResponses(builder, update, { status: 'requestStatus', started: begin, answered: end, failed: end });
    }
  },
});

export const {
  setAppLaunchTokenLoaded,
  clearAuthState,
  clearAuthError,
  verifiedUserFromStorage,
  changeLoggedStatusToDefault,
  updateShowLoginModal,
  loadingState,
  showCheckEmailPopup,
  updateEmailUsedToLogin,
  clearSocialLoginError,
  overrideIsLoggedIn,
} = AuthenticationSlice.actions;

// The explicit type prevents a circular definition of the store's type.
export const authenticationReducer: Reducer<AuthenticationState> = AuthenticationSlice.reducer;
