// Re-exports everything about payments: action creators, wallet sessions and purchases.
export * from './checkoutPaymentActions';
export * from './orderPlacement';
export * from './walletSessions';
