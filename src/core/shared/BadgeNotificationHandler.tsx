import { createContext, type ReactNode, useEffect, useEffectEvent } from 'react';

import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { onAppStateChange } from '@/platform/appState';
import { setBadgeCount } from '@/platform/push';
import { useAppDispatch, useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { fetchLoyaltyData } from '@/store/loyalty';
import { selectUnseenRewards } from '@/store/loyalty/unseenRewards';
import { selectContentRound } from '@/store/network';

/** Rewards that a member hasn't seen yet. */
export const NotificationCountContext = createContext(0);

/** Shows the number of unseen rewards on the app's icon and tells it to the tabs. */
export function BadgeNotificationHandler({ children }: { children: ReactNode }) {
  useLoyalty();
  const count = useAppSelector(selectUnseenRewards);
  useEffect(() => setBadgeCount(count), [count]);

  // Push messages may have changed it meanwhile.
  const onLeave = useEffectEvent(() => setBadgeCount(count));
  useEffect(() => onAppStateChange((state) => state !== 'active' && onLeave()), []);

  return <NotificationCountContext value={count}>{children}</NotificationCountContext>;
}

/** Reads the standing of whoever signs in, and again with a new connection. */
function useLoyalty(): void {
  const dispatch = useAppDispatch();
  const isMember = useAppSelector(
    (state) => loggedIn(state) && isFeatureActive(state.featureFlags, FeatureFlags.LoyaltyVersion2),
  );
  const contentRound = useAppSelector(selectContentRound);
  useEffect(() => {
    if (isMember && contentRound) void dispatch(fetchLoyaltyData());
  }, [contentRound, dispatch, isMember]);
}
