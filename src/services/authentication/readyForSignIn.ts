import { remoteSettings } from '@/config/remoteConfig';

let shopperIsKnown: Promise<unknown> = Promise.resolve();

/** Makes sign-ins wait until start-up has done its work on the session: it would end one that opens meanwhile. */
export function holdSignIns(until: Promise<unknown>): void {
  shopperIsKnown = until.catch(() => undefined);
}

/**
 * For every sign-in and registration, before its first request: waits until start-up has settled whose
 * session there is and the remote settings are there. Rejects when these can't be had.
 */
export async function readyForSignIn(): Promise<void> {
  await Promise.all([shopperIsKnown, remoteSettings()]);
}
