import type { RootState } from '..';

/** Who the shopper is, and how the last sign-out ended. */
export const LoginStatus = {
  NONE: 'NONE',
  FAILED: 'FAILED',
  LOGGED: 'LOGGED',
  LOGGED_OUT: 'LOGGED_OUT',
} as const;
export type LoginStatus = keyof typeof LoginStatus;

export const loggedIn = ({ auth }: { auth: { loginStatus: LoginStatus } }): boolean =>
  auth.loginStatus === LoginStatus.LOGGED;

/** The very first start of the app asks guests to sign in. */
export const selectIsSignInPromptDue = ({ auth, app }: RootState): boolean =>
  auth.showLoginModal && app.config.appStartCount === 1;
