import { createContext, type ReactNode, useEffect, useEffectEvent, useMemo, useState } from 'react';

import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { onAppStateChange } from '@/platform/appState';
import { setBadgeCount } from '@/platform/push';
import { useAppDispatch, useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { fetchLoyaltyData } from '@/store/loyalty';
import { selectReloadKey } from '@/store/network';
// eslint-disable-next-line @typescript-eslint/no-restricted-imports -- only the older slices count unseen rewards
import { selectUnseenRewards } from '@/store/older/unseenRewards';

/** Number of rewards that a member hasn't seen yet. */
export const NotificationCountContext = createContext({
  amountOfNotifications: 0,
  setAmountOfNotifications: (_amount: number): void => undefined,
});

/** Shows the number of unseen rewards on the app icon, and provides the number to the profile tab. */
export function BadgeNotificationHandler({ children }: { children: ReactNode }) {
  useLoyalty();
  const count = useAppSelector(selectUnseenRewards);
  const [amountOfNotifications, setAmountOfNotifications] = useState(0);
  // Always show the number of unseen rewards, even if another component has set a different number.
  if (amountOfNotifications !== count) setAmountOfNotifications(count);
  useEffect(() => setBadgeCount(amountOfNotifications), [amountOfNotifications]);

  // Set the number again when the customer leaves the app, because push messages may have changed it.
  const onLeave = useEffectEvent(() => setBadgeCount(count));
  useEffect(() => onAppStateChange((state) => state !== 'active' && onLeave()), []);

  const notifications = useMemo(() => ({ amountOfNotifications, setAmountOfNotifications }), [amountOfNotifications]);
  return <NotificationCountContext value={notifications}>{children}</NotificationCountContext>;
}

/** Loads the loyalty status for each new session or connection. Shows no errors: pages that need the status do that. */
function useLoyalty(): void {
  const dispatch = useAppDispatch();
  const isMember = useAppSelector(
    (state) => loggedIn(state) && isFeatureActive(state.featureFlags, FeatureFlags.LoyaltyVersion2),
  );
  const reloadKey = useAppSelector(selectReloadKey);
  useEffect(() => {
    if (isMember && reloadKey) void dispatch(fetchLoyaltyData('quietly'));
  }, [reloadKey, dispatch, isMember]);
}
