import { getAttributesForBFF } from '@/analytics/experiments';
import { KEYS, STACKS } from '@/constants/navigation';
import { mergedTranslator } from '@/localisation';
import { timeSince } from '@/platform/clock';
import { connectState } from '@/platform/testEvents';
import { NavigationService } from '@/routing/NavigationService';
import { createBackoff } from '@/runtime/createBackoff';
import { LogLevel } from '@/runtime/LogService';
import { connectSession } from '@/services/sessionHooks';
import { store } from '@/store';
import { loggedIn, signOut } from '@/store/authentication/AuthenticationSlice';
import { askToSignInAgain, selectIsOutcomeUnknown, selectIsPlacingOrder } from '@/store/checkout';
import { customerLeft } from '@/store/customerLeft';
import { setCustomerId } from '@/store/profile';
import { hasPendingRequest } from '@/store/requests';
import { addToast } from '@/store/toasts';

import { openSession, retryBag } from './startUp';

// If the services reject every new session, the app waits longer before it opens the next one. Without these delays,
// it would open sessions in an endless loop.
const nextPause = createBackoff(3);
let lastEnd = -Infinity;
let pause = 0;

function endRefusedSession(): void {
  if (timeSince(lastEnd) < pause) return;
  lastEnd = Date.now();
  pause = nextPause();
  const { auth } = store.getState();
  // Show no message if the customer is signing out, or if an earlier rejected request has already signed them out.
  const isUnasked = loggedIn({ auth }) && !hasPendingRequest(auth, signOut.typePrefix);
  const isOrdering = selectIsPlacingOrder(store.getState());
  const isOutcomeUnknown = selectIsOutcomeUnknown(store.getState());
  // Clear the customer's state, which also stops their running operations.
  store.dispatch(customerLeft());
  void store.dispatch(signOut());
  // An order that is being placed shows its own message.
  if (isOrdering || !isUnasked) return;
  if (isOutcomeUnknown) {
    store.dispatch(askToSignInAgain(mergedTranslator.t('checkout.errors.signedOutWhilePaying')));
    return;
  }
  const text = mergedTranslator.t('global.toasts.messages.SESSION_ERROR');
  // Without a session, the bag would look empty. The confirmation of an order stays open.
  const isConfirmation = NavigationService.getCurrentRoute()?.name === KEYS.CHECKOUT_SUCCESS;
  if (NavigationService.isOpen(STACKS.CART_STACK) && !isConfirmation) store.dispatch(askToSignInAgain(text));
  else store.dispatch(addToast('Session', text, undefined, LogLevel.Info));
}

// Injects what the services need from upper layers. Must run before the first request.
connectSession({
  signOut: endRefusedSession,
  openSession,
  customerSignedIn: (customerId) => void store.dispatch(setCustomerId(customerId)),
  retryBag,
  getUserAttributes: getAttributesForBFF,
});

connectState(store.getState);
