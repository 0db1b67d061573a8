import { StorageKeys } from '@/config/storageKeys';
import { getItem } from '@/platform/keyValueStore';
import { inOneTab } from '@/platform/otherTabs';
import { finishBeforeRestart } from '@/platform/outsideFlow';
import { failureKindOf, isTemporary } from '@/services/http/client';
import { sessionHooks } from '@/services/sessionHooks';

/**
 * Makes simultaneous callers of a token renewal share one request, in all browser tabs. A refresh token can be used only
 * once, so no restart may interrupt a renewal before the new refresh token is stored.
 */
export function sharedRenewal<Result>(name: string, renew: (rejectedToken?: string) => Promise<Result>) {
  let running: Promise<Result> | undefined;
  return (rejectedToken?: string): Promise<Result> => {
    running ??= inOneTab(name, () => finishBeforeRestart(() => renew(rejectedToken))).finally(() => {
      running = undefined;
    });
    return running;
  };
}

/**
 * Signs the customer out if the failure of a renewal means that the session has ended. Does nothing if `isReplaced`
 * finds that a sign-in or sign-out has replaced the session meanwhile.
 */
export async function endSessionIfRefused(failure: unknown, isReplaced: () => Promise<boolean>): Promise<void> {
  // A firewall or gateway may have refused the renewal instead of the service. Guests have nothing to lose, so open a
  // new guest session in this case, too.
  const isGuest = !(await getItem(StorageKeys.ExchangeAccessToken));
  const isOver = isGuest ? !isTemporary(failure) : failureKindOf(failure) !== 'noResponse';
  if (isOver && !(await isReplaced())) sessionHooks().signOut();
}
