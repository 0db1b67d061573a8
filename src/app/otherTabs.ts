import { StorageKeys } from '@/config/storageKeys';
import { onStoredElsewhere, restartTab } from '@/platform/otherTabs';
import { isInOutsideFlow } from '@/platform/outsideFlow';
import { storedCustomerId } from '@/services/authentication/customerSession';
import { store } from '@/store';
import { isOrderOpen } from '@/store/checkout';
import { STATUS } from '@/store/status';

/** Long enough for the other tab to finish its sign-in or sign-out, which a start in between would disturb. */
const PAUSE_MS = 2000;

/** Renewed tokens change neither. */
const SESSION_KEYS: (string | null)[] = [StorageKeys.AuthTokenType, StorageKeys.SessionOwner];

function isBusy(): boolean {
  const state = store.getState();
  return isInOutsideFlow() || isOrderOpen(state) || state.auth.requestStatus === STATUS.FETCHING;
}

/**
 * The tabs of a browser share one session. When another tab has signed in or out, this one restarts for the customer
 * who is signed in now. A payment is finished first.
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
