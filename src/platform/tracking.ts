import { onAppStateChange } from './appState';
import { askToTrack } from './vendors';

const whenAppBecomesActive = () =>
  new Promise<void>((resolve) => {
    const stop = onAppStateChange((state) => {
      if (state !== 'active') return;
      stop();
      resolve();
    });
  });

/**
 * Asks for permission to track, and repeats the request until the customer has answered. The first request may fail:
 * iOS shows no prompt while the app is in the background or another dialog is open.
 */
async function ask(): Promise<boolean> {
  for (;;) {
    const nextActivation = whenAppBecomesActive();
    const { status } = await askToTrack();
    if (status !== 'undetermined') return status === 'granted';
    await nextActivation;
  }
}

let answer: Promise<boolean> | undefined;

/**
 * Returns whether advertising services may track this customer. On iOS, the first call shows a prompt. On Android, the
 * result is always true, because the services' libraries check the system's setting themselves.
 */
export function mayTrack(): Promise<boolean> {
  answer ??= ask();
  return answer;
}
