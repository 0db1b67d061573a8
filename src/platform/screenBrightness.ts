import * as Brightness from 'expo-brightness';

import { onAppStateChange } from './appState';
import { os } from './os';

/** How many parts of the screen want it bright. */
let wishes = 0;
let isInFront = true;
let stopWatching: (() => void) | undefined;
/** What the customer had set; undefined while the app has changed nothing. */
let former: number | undefined;
let steps = Promise.resolve();

async function adjust(): Promise<void> {
  const isBright = former !== undefined;
  const shouldBeBright = wishes > 0 && isInFront;
  if (isBright === shouldBeBright) return;
  if (shouldBeBright) {
    // Android needs no value to go back to, and may have none to tell while the phone adjusts its brightness by itself.
    former = os === 'android' ? 1 : await Brightness.getBrightnessAsync();
    await Brightness.setBrightnessAsync(1);
    return;
  }
  const brightness = former ?? 1;
  former = undefined;
  // Android changes only the app's window and goes back to the system's own, automatic setting.
  if (os === 'android') await Brightness.restoreSystemBrightnessAsync();
  else await Brightness.setBrightnessAsync(brightness);
}

// One after the other: a screen that closes at once must not read its own brightness as the customer's.
function adjustNext(): void {
  steps = steps.then(adjust).catch(() => undefined);
}

/** Full brightness, for scanners that read the screen, until the returned function is called. */
export function brightenScreen(): () => void {
  wishes += 1;
  // iOS keeps the brightness that an app has set when the customer leaves the app.
  stopWatching ??= onAppStateChange((state) => {
    isInFront = state === 'active';
    adjustNext();
  });
  adjustNext();
  return () => {
    wishes -= 1;
    if (!wishes) {
      stopWatching?.();
      stopWatching = undefined;
      isInFront = true;
    }
    adjustNext();
  };
}
