import { onAppStateChange } from '@/platform/appState';
import { restartTab } from '@/platform/otherTabs';
import { storedCustomerId } from '@/services/authentication/customerSession';
import { store } from '@/store';
import { isOrderOpen, selectPlacedOrder } from '@/store/checkout';
import { STATUS } from '@/store/status';

/** False while a payment or sign-in is running in this tab: a restart would interrupt it. */
function canRestart(): boolean {
  const state = store.getState();
  const isPaying = isOrderOpen(state) && !selectPlacedOrder(state);
  return !isPaying && state.auth.requestStatus !== STATUS.FETCHING;
}

async function restartForNewCustomer(): Promise<void> {
  const customerId = await storedCustomerId();
  const isSame = customerId === undefined || customerId === (store.getState().userProfile.customerID ?? '');
  if (!isSame && canRestart()) restartTab(canRestart);
}

/**
 * Browser tabs share one session. If another tab has signed in or out, this tab restarts with the new session when the
 * customer returns to it. Returns a function that stops this.
 */
export const followOtherTabs = (): (() => void) =>
  onAppStateChange((state) => {
    if (state === 'active') void restartForNewCustomer();
  });
