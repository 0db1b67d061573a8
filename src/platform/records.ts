import { fetchWithTimeout } from './fetchWithTimeout';
import { readBuildSettings } from './settings';

// Sends events to our own server (`RECORDS_URL`). Used for vendors whose libraries aren't part of the build.
const WAIT_MS = 500;
const MOST_WAITING = 200;

let waiting: { record: object; onLost?: () => void }[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

async function deliver(): Promise<void> {
  timer = undefined;
  const sent = waiting;
  waiting = [];
  try {
    const { ok } = await fetchWithTimeout(readBuildSettings().RECORDS_URL ?? '', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(sent.map(({ record }) => record)),
    });
    if (ok) return;
  } catch {
    // There is no record server or no network.
  }
  sent.forEach(({ onLost }) => onLost?.());
}

/**
 * Queues a record for sending. Never throws. `onLost` is called if sending fails, for the few records that must arrive
 * eventually.
 */
export function sendRecord(kind: string, fields: Record<string, unknown>, onLost?: () => void): void {
  if (!readBuildSettings().RECORDS_URL) return;
  waiting.push({ record: { kind, time: Date.now(), ...fields }, onLost });
  if (waiting.length > MOST_WAITING) waiting.shift();
  timer ??= setTimeout(deliver, WAIT_MS);
}
