import { useState } from 'react';

import { useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';

/**
 * Counts sign-ins and sign-outs, also while the screen is hidden. `signInChanges` shows a screen that another customer
 * may have signed in meanwhile. Use `signOuts` as the key of a `ScrollView` to scroll a page to the top after each
 * sign-out.
 */
export function useSignInChanges(): { signInChanges: number; signOuts: number } {
  const isSignedIn = useAppSelector(loggedIn);
  const [seen, setSeen] = useState({ isSignedIn, signInChanges: 0, signOuts: 0 });
  if (isSignedIn !== seen.isSignedIn) {
    const signOuts = isSignedIn ? seen.signOuts : seen.signOuts + 1;
    setSeen({ isSignedIn, signInChanges: seen.signInChanges + 1, signOuts });
  }
  return seen;
}
