import { handOverSignIn } from './signInWindow';

/** False on the page that a sign-in window comes back to: it only hands its answer over. */
export function pageShowsApp(): boolean {
  return !handOverSignIn();
}
