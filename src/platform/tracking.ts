import { onAppStateChange } from './appState';
import { askToTrack } from './vendors';

const nextTimeInFront = () =>
  new Promise<void>((resolve) => {
    const stop = onAppStateChange((state) => {
      if (state !== 'active') return;
      stop();
      resolve();
    });
  });

/**
 * Repeats the tracking prompt until the customer has answered it. iOS shows the prompt only while the app is in front
 * and no other dialog covers it.
 */
async function ask(): Promise<boolean> {
  for (;;) {
    const inFront = nextTimeInFront();
    const { status } = await askToTrack();
    if (status !== 'undetermined') return status === 'granted';
    await inFront;
  }
}

let answer: Promise<boolean> | undefined;

/**
 * Returns whether advertising services may track this customer. iOS shows a prompt the first time. Android has a system
 * setting instead, which the services' libraries respect.
 */
export function mayTrack(): Promise<boolean> {
  answer ??= ask();
  return answer;
}
