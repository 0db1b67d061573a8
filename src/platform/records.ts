import { fetchInTime } from './fetchInTime';
import { readBuildSettings } from './settings';

// Where the vendors' SDKs would report to their own services, the app's events go to one address.
const WAIT_MS = 500;
const MOST_WAITING = 200;

let waiting: { record: object; onLost?: () => void }[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

async function deliver(): Promise<void> {
  timer = undefined;
  const sent = waiting;
  waiting = [];
  try {
    const { ok } = await fetchInTime(readBuildSettings().RECORDS_URL ?? '', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(sent.map(({ record }) => record)),
    });
    if (ok) return;
  } catch {
    // No record server available, or no network.
  }
  sent.forEach(({ onLost }) => onLost?.());
}

/** Fire and forget; never throws. `onLost` is for the few records that have to arrive some time. */
export function sendRecord(kind: string, fields: Record<string, unknown>, onLost?: () => void): void {
  if (!readBuildSettings().RECORDS_URL) return;
  waiting.push({ record: { kind, time: Date.now(), ...fields }, onLost });
  if (waiting.length > MOST_WAITING) waiting.shift();
  timer ??= setTimeout(deliver, WAIT_MS);
}
