import { remoteSettings } from '@/config/remoteConfig';
import { withTimeout } from '@/platform/fetchWithTimeout';

import { adminToken } from './loginSettings';

const SETTINGS_TIMEOUT_MS = 5000;

let shopperIsKnown: Promise<unknown> = Promise.resolve();

/**
 * Delays sign-ins until start-up has finished its work on the session. Otherwise start-up could end a session that a
 * sign-in has just opened.
 */
export function delaySignIns(until: Promise<unknown>): void {
  shopperIsKnown = until.catch(() => undefined);
}

/** Waits for the remote settings, unless the device still has those of an earlier launch. Never rejects. */
async function waitForSettings(): Promise<void> {
  // This token comes only from the remote settings. Browsers don't store it, and a phone lacks it on the first launch.
  if (!adminToken()) await withTimeout(remoteSettings(), SETTINGS_TIMEOUT_MS).catch(() => undefined);
}

/**
 * Call this before the first request of a sign-in or registration. Waits until start-up has finished its work on the
 * session, and for missing remote settings.
 */
export async function readyForSignIn(): Promise<void> {
  await Promise.all([shopperIsKnown, waitForSettings()]);
}
