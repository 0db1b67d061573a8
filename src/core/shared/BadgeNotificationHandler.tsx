import type { ReactNode } from 'react';

/** Will show the number of unread rewards on the app's icon; comes with the loyalty programme. */
export function BadgeNotificationHandler({ children }: { children: ReactNode }) {
  return <>{children}</>;
}
