// All about payments: creators, wallet sessions, purchases. The files need each other, so none can offer the rest.
export * from './checkoutPaymentActions';
export * from './orderPlacement';
export * from './walletSessions';
