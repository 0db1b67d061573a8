import { useState } from 'react';

import { useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';

/**
 * Counts sign-ins and sign-outs, also while the screen is hidden. Screens compare the number when they return to the
 * front: another customer may have signed in meanwhile.
 */
export function useSignInChanges(): number {
  const isSignedIn = useAppSelector(loggedIn);
  const [seen, setSeen] = useState({ isSignedIn, changes: 0 });
  if (isSignedIn !== seen.isSignedIn) setSeen({ isSignedIn, changes: seen.changes + 1 });
  return seen.changes;
}
