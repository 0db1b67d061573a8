import { StorageKeys } from '@/config/storageKeys';
import { onStoredElsewhere, restartTab } from '@/platform/otherTabs';
import { isInOutsideFlow } from '@/platform/outsideFlow';
import { storedCustomerId } from '@/services/authentication/customerSession';
import { store } from '@/store';
import { isOrderOpen } from '@/store/checkout';
import { STATUS } from '@/store/status';

/**
 * Delay before this tab restarts. Restarting at once could disturb a sign-in or sign-out that is still running in the
 * other tab.
 */
const PAUSE_MS = 2000;

/** These keys change when a customer signs in or out, but not when tokens are renewed. */
const SESSION_KEYS: (string | null)[] = [StorageKeys.AuthTokenType, StorageKeys.SessionOwner];

function isBusy(): boolean {
  const state = store.getState();
  return isInOutsideFlow() || isOrderOpen(state) || state.auth.requestStatus === STATUS.FETCHING;
}

/**
 * Browser tabs share one session. When another tab signs in or out, this tab restarts to load the new session. If a
 * payment or sign-in is running in this tab, the restart waits until it has finished.
 */
export function followOtherTabs(): () => void {
  let next: ReturnType<typeof setTimeout> | undefined;
  const compareLater = () => {
    clearTimeout(next);
    next = setTimeout(() => void compare(), PAUSE_MS);
  };
  const compare = async () => {
    const customerId = await storedCustomerId();
    if (customerId === undefined || customerId === (store.getState().userProfile.customerID ?? '')) return;
    if (isBusy()) compareLater();
    else restartTab();
  };
  const stop = onStoredElsewhere((key) => {
    if (SESSION_KEYS.includes(key)) compareLater();
  });
  return () => {
    stop();
    clearTimeout(next);
  };
}
