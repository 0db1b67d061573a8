/**
 * What the services need from the layers above them. Start-up hands it in before the first request.
 */
interface SessionHooks {
  /** Opens a missing session. Resolves with nothing on failure. */
  openSession(): Promise<{ OCAPIAuthorization: string } | undefined>;
  /** Starts a sign-out. Fire and forget. */
  signOut(): void;
  /** A registered session has opened: the shop's id of the customer. */
  customerSignedIn(customerId: string): void;
  /** What content and experiments may know of the shopper, as key and value pairs. */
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
