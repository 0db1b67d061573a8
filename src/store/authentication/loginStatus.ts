/** Who the shopper is, and how the last sign-out ended. */
export const LoginStatus = {
  NONE: 'NONE',
  FAILED: 'FAILED',
  LOGGED: 'LOGGED',
  LOGGED_OUT: 'LOGGED_OUT',
} as const;
export type LoginStatus = keyof typeof LoginStatus;

export const selectIsSignedIn = ({ auth }: { auth: { loginStatus: LoginStatus } }): boolean =>
  auth.loginStatus === LoginStatus.LOGGED;
