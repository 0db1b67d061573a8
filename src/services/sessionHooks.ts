/** Functions of upper layers that services and store call. Start-up connects them before the first request. */
interface SessionHooks {
  /** Opens a guest session if there is none. Resolves with undefined on failure. */
  openSession(): Promise<{ OCAPIAuthorization: string } | undefined>;
  /** Starts a sign-out without waiting for it. */
  signOut(): void;
  /** Called after a customer's session has opened, with the customer's id at the shop. */
  customerSignedIn(customerId: string): void;
  /** Loads the bag again if it couldn't be loaded after a sign-in. Retries failures. */
  retryBag(): void;
  /** Data by which the content backend chooses the shopper's variants in A/B tests. */
  getUserAttributes(): Promise<{ key: string; value: string }[]>;
}

let hooks: SessionHooks | undefined;

export function connectSession(connected: SessionHooks): void {
  hooks = connected;
}

export function sessionHooks(): SessionHooks {
  if (!hooks) throw new Error('Call connectSession() before the first request.');
  return hooks;
}
