import { completeSignInWindow } from './signInWindow';

/** Returns false in the sign-in popup, which only passes its result to the window that opened it. */
export function pageShowsApp(): boolean {
  return !completeSignInWindow();
}
