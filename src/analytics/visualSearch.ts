import type { SyteEventInfo } from '@/domain/visualSearch';

// Events to the tracker of the visual search. They send nothing until that feature is built.
export const syteProductView = (_productId: string, _sessionId?: string, _userId?: string) => {};
export const syteResultClicked = (_click: {
  productId: string;
  sessionId?: string;
  userId?: string;
  info: SyteEventInfo;
}) => {};
export const syteCheckoutComplete = (_order: {
  orderId: string;
  value: number;
  currency: string;
  items: readonly { id: string; quantity: number; price: number }[];
  sessionId?: string;
  userId?: string;
}) => {};
