import { createContext } from 'react';

/** Unread coupons and new badges of a signed-in member, counted by the loyalty programme. */
export const NotificationCountContext = createContext<{
  amountOfNotifications: number;
  setAmountOfNotifications: (amount: number) => void;
}>({ amountOfNotifications: 0, setAmountOfNotifications: () => undefined });
