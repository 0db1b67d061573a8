import { NAV } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import { LogLevel } from '@/runtime/LogService';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { statusOf } from '@/services/http/client';
import { store } from '@/store';
import { clearPaymentErrorState, isOrderOpen, resumePayment } from '@/store/checkout';
import { addToast } from '@/store/toasts';

/** Leads to the confirmation, or back to the bag with the reason. Rejects while the shop can't be reached. */
export async function endPayment(redirectResult?: string): Promise<void> {
  await NavigationService.NavigationReady.current?.promise;
  const outcome = await underActivityIndicator(() => store.dispatch(resumePayment(redirectResult))).catch(
    (error: unknown) => {
      // An order that the shop doesn't know, or that is somebody else's, is none.
      if ((statusOf(error) ?? 500) >= 500) throw error;
      return undefined;
    },
  );
  const openBag = () => NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CART });
  // An order that was paid or given up before, say in another window: the bag tells which.
  if (!outcome && !isOrderOpen(store.getState())) openBag();
  if (outcome?.state !== 'refused') return;
  openBag();
  store.dispatch(addToast('CheckoutSlice', outcome.text, undefined, LogLevel.Info));
  store.dispatch(clearPaymentErrorState());
}
