import { getAttributesForBFF } from '@/analytics/experiments';
import { growingPauses } from '@/runtime/growingPauses';
import { connectSession } from '@/services/sessionHooks';
import { store } from '@/store';
import { signOut } from '@/store/authentication/AuthenticationSlice';
import { setCustomerId } from '@/store/profile';

import { openSession } from './startUp';

// Sessions that are refused one after the other must not make the app sign in without end.
const nextPause = growingPauses(3);
let notBefore = 0;

function endRefusedSession(): void {
  if (Date.now() < notBefore) return;
  notBefore = Date.now() + nextPause();
  void store.dispatch(signOut());
}

// Injects what the services need from upper layers. Must run before the first request.
connectSession({
  signOut: endRefusedSession,
  openSession,
  customerSignedIn: (customerId) => void store.dispatch(setCustomerId(customerId)),
  getUserAttributes: getAttributesForBFF,
});
