import type { SyteEventInfo } from '@/domain/visualSearch';

// Events to the tracker of the visual search. They send nothing until that feature is built.
export const syteProductView = (_productId: string, _sessionId?: string, _userId?: string) => {};
export const syteResultClicked = (
  _productId: string,
  _sessionId: string | undefined,
  _userId: string | undefined,
  _info: SyteEventInfo,
) => {};
export const syteCheckoutComplete = (
  _orderId: string,
  _value: number,
  _currency: string,
  _items: readonly { id: string; quantity: number; price: number }[],
  _sessionId?: string,
  _userId?: string,
) => {};
