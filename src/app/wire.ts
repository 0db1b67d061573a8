import { getAttributesForBFF } from '@/analytics/experiments';
import { KEYS } from '@/constants/navigation';
import { mergedTranslator } from '@/localisation';
import { timeSince } from '@/platform/clock';
import { NavigationService } from '@/routing/NavigationService';
import { growingPauses } from '@/runtime/growingPauses';
import { LogLevel } from '@/runtime/LogService';
import { connectSession } from '@/services/sessionHooks';
import { store } from '@/store';
import { loggedIn, signOut } from '@/store/authentication/AuthenticationSlice';
import { askToSignInAgain, selectIsOutcomeUnknown, selectIsPlacingOrder } from '@/store/checkout';
import { customerLeft } from '@/store/customerLeft';
import { setCustomerId } from '@/store/profile';
import { isUnderWay } from '@/store/requests';
import { addToast } from '@/store/toasts';

import { openSession } from './startUp';

// When the services refuse every new session, the pauses between them grow. Otherwise the app would open one after
// the other without end.
const nextPause = growingPauses(3);
let lastEnd = -Infinity;
let pause = 0;

const CHECKOUT_STEPS = [KEYS.CHECKOUT_ADDRESS, KEYS.CHECKOUT_SHIPPING, KEYS.CHECKOUT_PAYMENT];

function endRefusedSession(): void {
  if (timeSince(lastEnd) < pause) return;
  lastEnd = Date.now();
  pause = nextPause();
  const { auth } = store.getState();
  // No message for customers who are signing out anyway, nor for further refusals of the same session.
  const isUnasked = loggedIn({ auth }) && !isUnderWay(auth, signOut.typePrefix);
  const isOrdering = selectIsPlacingOrder(store.getState());
  const isOutcomeUnknown = selectIsOutcomeUnknown(store.getState());
  // Ends what is under way for this customer. An order that is being paid tells by itself how far it came.
  store.dispatch(customerLeft());
  void store.dispatch(signOut());
  if (isOrdering || !isUnasked) return;
  if (isOutcomeUnknown) {
    store.dispatch(askToSignInAgain(mergedTranslator.t('checkout.errors.signedOutWhilePaying')));
    return;
  }
  const text = mergedTranslator.t('global.toasts.messages.SESSION_ERROR');
  const route = NavigationService.getCurrentRoute()?.name;
  if (CHECKOUT_STEPS.some((step) => step === route)) store.dispatch(askToSignInAgain(text));
  else store.dispatch(addToast('Session', text, undefined, LogLevel.Info));
}

// Injects what the services need from upper layers. Must run before the first request.
connectSession({
  signOut: endRefusedSession,
  openSession,
  customerSignedIn: (customerId) => void store.dispatch(setCustomerId(customerId)),
  getUserAttributes: getAttributesForBFF,
});
