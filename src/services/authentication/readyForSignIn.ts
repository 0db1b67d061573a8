import { remoteSettings } from '@/config/remoteConfig';

let shopperIsKnown: Promise<unknown> = Promise.resolve();

/**
 * Delays sign-ins until start-up has finished its work on the session. Otherwise start-up could end a session that a
 * sign-in has just opened.
 */
export function delaySignIns(until: Promise<unknown>): void {
  shopperIsKnown = until.catch(() => undefined);
}

/**
 * Call this before the first request of a sign-in or registration. Waits until the remote settings are loaded and
 * start-up has finished its work on the session. Rejects if the remote settings can't be loaded.
 */
export async function readyForSignIn(): Promise<void> {
  await Promise.all([shopperIsKnown, remoteSettings()]);
}
