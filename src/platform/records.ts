import { fetchInTime } from './fetchInTime';
import { readBuildSettings } from './settings';

// Where the vendors' SDKs would report to their own services, the app's events go to one address.
const WAIT_MS = 500;
const MOST_WAITING = 200;

let waiting: object[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

async function deliver(): Promise<void> {
  timer = undefined;
  const records = waiting;
  waiting = [];
  try {
    await fetchInTime(readBuildSettings().RECORDS_URL ?? '', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(records),
    });
  } catch {
    // No record server available: ignore.
  }
}

/** Fire and forget; never throws. */
export function sendRecord(kind: string, fields: Record<string, unknown>): void {
  if (!readBuildSettings().RECORDS_URL) return;
  waiting.push({ kind, time: Date.now(), ...fields });
  if (waiting.length > MOST_WAITING) waiting.shift();
  timer ??= setTimeout(deliver, WAIT_MS);
}
