import { isInBackground } from '@/platform/appState';
import { whenAppIsActive } from '@/platform/payment/whenAppIsActive';

/** Starts a toast's timer when the app is in front. Otherwise, the toast would expire before the customer returns. */
export function whenReadable(startTimer: () => void): void {
  if (isInBackground()) void whenAppIsActive().then(startTimer);
  else startTimer();
}
