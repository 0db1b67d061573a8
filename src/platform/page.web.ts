import { handOverSignIn } from './signInWindow';

/** False in the popup that the sign-in redirects to: it only passes the result to its opener. */
export function pageShowsApp(): boolean {
  return !handOverSignIn();
}
