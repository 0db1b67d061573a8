import { createSlice, type PayloadAction, type Reducer } from '@reduxjs/toolkit';

import { mergedTranslator } from '@/localisation';
import type { SocialProvider } from '@/services/authentication/socialSignIn';
import { STATUS, type Status } from '@/store/status';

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

export * from './thunks';

export const LoginStatus = {
  NONE: 'NONE',
  FAILED: 'FAILED',
  LOGGED: 'LOGGED',
  LOGGED_OUT: 'LOGGED_OUT',
} as const;
export type LoginStatus = keyof typeof LoginStatus;

/** Ways of signing in. UNKNOWN: signed in from an earlier run. */
export const LoginThroughout = {
  EMAIL: 'EMAIL',
  FACEBOOK: 'FACEBOOK',
  GOOGLE: 'GOOGLEPLUS',
  APPLE: 'APPLE',
  NONE: 'NONE',
  UNKNOWN: 'UNKNOWN',
} as const;
export type LoginThroughout = (typeof LoginThroughout)[keyof typeof LoginThroughout];

interface AuthenticationState {
  /** Set when start-up has finished its token handling; content requests wait for it. */
  appLaunchTokenLoaded: boolean;
  /** Sessions that were opened since the start: what was refused to one may be loaded with the next. */
  sessionCount: number;
  loggedIn: boolean;
  requestStatus: Status;
  loginStatus: LoginStatus;
  loginThroughout: LoginThroughout;
  /** Shown below the sign-in form. */
  error: string | null;
  linkAccountError: string | null;
  showForgotPassword: boolean;
  showLoginModal: boolean;
  isAccountDuplicated: boolean;
  email: string;
  loginProviders: string[];
  isLoading: boolean;
  showConfirmEmailPopup: boolean;
  /** The account still has to confirm its e-mail address. */
  emailFlow: boolean;
  termsAccepted?: boolean;
  enrollmentChannel?: string;
  signoutError: string | null;
  /** A new account goes on with its personal details. */
  registrationFlow: boolean;
  isEmailSent: boolean;
  roles: string[] | null;
}

const initialState: AuthenticationState = {
  appLaunchTokenLoaded: false,
  sessionCount: 0,
  loggedIn: false,
  requestStatus: STATUS.DEFAULT,
  loginStatus: LoginStatus.NONE,
  loginThroughout: LoginThroughout.NONE,
  error: null,
  linkAccountError: null,
  showForgotPassword: false,
  showLoginModal: true,
  isAccountDuplicated: false,
  email: '',
  loginProviders: [],
  isLoading: false,
  showConfirmEmailPopup: false,
  emailFlow: false,
  termsAccepted: true,
  enrollmentChannel: '',
  signoutError: null,
  registrationFlow: false,
  isEmailSent: false,
  roles: null,
};

function methodOf(provider: SocialProvider): LoginThroughout {
  if (provider.endsWith('_Facebook')) return LoginThroughout.FACEBOOK;
  return provider.endsWith('_Apple') ? LoginThroughout.APPLE : LoginThroughout.GOOGLE;
}

function begin(state: AuthenticationState): void {
  state.requestStatus = STATUS.FETCHING;
  state.isLoading = true;
  state.error = null;
}

function fail(state: AuthenticationState): void {
  state.requestStatus = STATUS.ERROR;
  state.isLoading = false;
}

/** Common state after a successful sign-in or registration. */
function finishSignIn(state: AuthenticationState, account?: AccountState): void {
  state.requestStatus = STATUS.SUCCESS;
  state.termsAccepted = account?.termsAccepted;
  state.enrollmentChannel = account?.enrollmentChannel;
  state.error = null;
  state.showForgotPassword = false;
  state.showLoginModal = false;
  state.isLoading = false;
  state.registrationFlow = false;
}

const authenticationSlice = createSlice({
  name: 'Authentication',
  initialState,
  reducers: {
    setAppLaunchTokenLoaded(state, { payload }: PayloadAction<boolean>) {
      state.appLaunchTokenLoaded = payload;
    },
    clearAuthState(state) {
      state.loginStatus = LoginStatus.NONE;
      state.error = null;
      state.loginThroughout = LoginThroughout.NONE;
      state.requestStatus = STATUS.DEFAULT;
      state.loggedIn = false;
      state.showForgotPassword = false;
    },
    clearAuthError(state) {
      state.error = null;
      state.requestStatus = STATUS.DEFAULT;
    },
    verifiedUserFromStorage(state) {
      state.loggedIn = true;
      state.loginStatus = LoginStatus.LOGGED;
      state.error = null;
      state.loginThroughout = LoginThroughout.UNKNOWN;
      state.requestStatus = STATUS.DEFAULT;
    },
    changeLoggedStatusToDefault(state) {
      state.loginStatus = LoginStatus.NONE;
      state.loggedIn = false;
      state.loginThroughout = LoginThroughout.NONE;
      state.requestStatus = STATUS.DEFAULT;
    },
    updateShowLoginModal(state, { payload }: PayloadAction<boolean>) {
      state.showLoginModal = payload;
    },
    updateEmailUsedToLogin(state, { payload }: PayloadAction<string>) {
      state.email = payload;
    },
    clearSocialLoginError(state) {
      state.isAccountDuplicated = false;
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
    overrideIsLoggedIn(state, { payload }: PayloadAction<boolean>) {
      state.loggedIn = payload;
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(emailSignIn.pending, begin)
      .addCase(emailSignIn.fulfilled, (state, { payload }) => {
        finishSignIn(state, payload);
        if (payload?.isVerified) {
          state.sessionCount += 1;
          state.loggedIn = true;
          state.loginStatus = LoginStatus.LOGGED;
          state.loginThroughout = LoginThroughout.EMAIL;
        } else {
          state.emailFlow = true;
        }
      })
      .addCase(emailSignIn.rejected, (state, { payload }) => {
        fail(state);
        if (payload?.error === REFUSED_CREDENTIALS) {
          state.showForgotPassword = true;
          state.error = mergedTranslator.t('global.error.login');
        }
      })

      .addCase(socialSignIn.pending, begin)
      .addCase(socialSignIn.fulfilled, (state, { payload, meta }) => {
        finishSignIn(state, payload);
        state.sessionCount += 1;
        if (!payload.isVerified) state.emailFlow = true;
        state.loggedIn = true;
        state.loginStatus = LoginStatus.LOGGED;
        state.loginThroughout = methodOf(meta.arg.provider);
      })
      .addCase(socialSignIn.rejected, (state, { payload }) => {
        fail(state);
        state.error = payload?.message ?? null;
      })

      .addCase(customSignUp.pending, (state) => {
        begin(state);
        // May still be set from an earlier registration that was abandoned half-way.
        state.registrationFlow = false;
      })
      .addCase(customSignUp.fulfilled, (state, { payload }) => {
        finishSignIn(state, payload);
        if (payload.newRegistration) state.registrationFlow = true;
        else state.emailFlow = true;
      })
      .addCase(customSignUp.rejected, (state, { payload }) => {
        fail(state);
        // Messages of failed HTTP requests are technical; customers get the general text.
        state.error = payload?.path ? mergedTranslator.t('global.error.errorMessage') : (payload?.message ?? null);
      })

      .addCase(forgotPasswordInit.pending, (state) => {
        state.isLoading = true;
      })
      .addCase(forgotPasswordInit.fulfilled, (state) => {
        state.isLoading = false;
        state.isEmailSent = true;
      })
      .addCase(forgotPasswordInit.rejected, (state) => {
        state.isLoading = false;
        state.isEmailSent = false;
      })

      .addCase(signOut.pending, (state) => {
        state.requestStatus = STATUS.FETCHING;
        state.signoutError = null;
        state.isLoading = true;
      })
      .addCase(signOut.fulfilled, (state) => {
        // Start-up dispatches a sign-out for guests too: keep the flag, so that the home screen opens the sign-in.
        if (state.loggedIn) state.showLoginModal = false;
        state.loggedIn = false;
        state.sessionCount += 1;
        state.loginStatus = LoginStatus.LOGGED_OUT;
        state.signoutError = null;
        state.requestStatus = STATUS.SUCCESS;
        state.showForgotPassword = false;
        state.linkAccountError = null;
        state.email = '';
        state.isAccountDuplicated = false;
        state.isLoading = false;
        state.roles = null;
      })
      .addCase(signOut.rejected, (state, { payload }) => {
        fail(state);
        state.signoutError = payload?.message ?? null;
        state.loggedIn = false;
        state.loginStatus = LoginStatus.FAILED;
      })

      .addCase(checkSession.pending, (state) => {
        state.requestStatus = STATUS.FETCHING;
      })
      .addCase(checkSession.fulfilled, (state) => {
        state.requestStatus = STATUS.SUCCESS;
      })
      .addCase(checkSession.rejected, (state, { payload }) => {
        state.requestStatus = STATUS.ERROR;
        state.error = payload?.message ?? null;
      })

      .addCase(openMissingSession.fulfilled, (state, { payload: hasOpened }) => {
        if (hasOpened) state.sessionCount += 1;
      })

      .addCase(getUserRoles.fulfilled, (state, { payload }) => {
        state.roles = payload.roles;
      });

    for (const update of [updateUserPhone, updateUserContactProfile]) {
      builder
        .addCase(update.pending, begin)
        .addCase(update.fulfilled, (state) => {
          state.requestStatus = STATUS.SUCCESS;
          state.error = null;
          state.isLoading = false;
        })
        .addCase(update.rejected, fail);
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
  updateEmailUsedToLogin,
  clearSocialLoginError,
  loadingState,
  showCheckEmailPopup,
  overrideIsLoggedIn,
} = authenticationSlice.actions;

// The explicit type keeps the store's type from depending on itself.
export const authenticationReducer: Reducer<AuthenticationState> = authenticationSlice.reducer;
