import type { RootState } from '..';

/** Whether the shopper is signed in, and whether the last sign-out succeeded. */
export const LoginStatus = {
  NONE: 'NONE',
  FAILED: 'FAILED',
  LOGGED: 'LOGGED',
  LOGGED_OUT: 'LOGGED_OUT',
} as const;
export type LoginStatus = keyof typeof LoginStatus;

export const loggedIn = ({ auth }: { auth: { loginStatus: LoginStatus } }): boolean =>
  auth.loginStatus === LoginStatus.LOGGED;

/** The first launch prompts guests to sign in. */
export const selectIsSignInPromptDue = ({ auth, app }: RootState): boolean =>
  auth.showLoginModal && app.config.appStartCount === 1;
