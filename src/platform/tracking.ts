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

/** iOS shows the question only while the app is in front and no other dialog covers it; else it stays open. */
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
 * Whether advertising services may learn what this customer does. iOS asks the first time; on Android it is a
 * setting of the phone that the services' libraries heed.
 */
export function mayTrack(): Promise<boolean> {
  answer ??= ask();
  return answer;
}
