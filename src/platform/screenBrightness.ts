import * as Brightness from 'expo-brightness';

import { onAppStateChange } from './appState';
import { os } from './os';

/** The number of components that currently need a bright screen. */
let wishes = 0;
let isInFront = true;
let stopWatching: (() => void) | undefined;
/** The customer's own setting. Undefined while the app hasn't changed the brightness. */
let former: number | undefined;
let steps = Promise.resolve();

async function adjust(): Promise<void> {
  const isBright = former !== undefined;
  const shouldBeBright = wishes > 0 && isInFront;
  if (isBright === shouldBeBright) return;
  if (shouldBeBright) {
    // Android can restore its own setting, so the value isn't needed. Android may not even report a value while the
    // brightness is automatic.
    former = os === 'android' ? 1 : await Brightness.getBrightnessAsync();
    await Brightness.setBrightnessAsync(1);
    return;
  }
  const brightness = former ?? 1;
  former = undefined;
  // Android changes the brightness of the app's window only. This call applies the system's setting again, including
  // automatic brightness.
  if (os === 'android') await Brightness.restoreSystemBrightnessAsync();
  else await Brightness.setBrightnessAsync(brightness);
}

// Runs the steps one after the other. Otherwise a screen that closes immediately could read the app's full brightness
// as the customer's setting.
function adjustNext(): void {
  steps = steps.then(adjust).catch(() => undefined);
}

/** Sets full brightness, for scanners that read the screen, until the returned function is called. */
export function brightenScreen(): () => void {
  wishes += 1;
  // iOS keeps the app's brightness when the customer leaves the app, so restore the customer's setting then.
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
