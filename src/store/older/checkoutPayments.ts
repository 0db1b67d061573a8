// Re-exports everything about payments: action creators, wallet sessions and purchases. None of these files could
// re-export the others without circular imports.
export * from './checkoutPaymentActions';
export * from './orderPlacement';
export * from './walletSessions';
