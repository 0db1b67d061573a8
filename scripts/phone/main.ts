/*
 * Runs in the child process: waits for one message that describes the app, runs its bundle in a
 * separate context with the simulated phone's globals, opens it and sends back one result. That is
 * either the two times or the reason for a failure.
 */
import { readFileSync } from 'node:fs';
import { inspect } from 'node:util';
import { createContext, Script } from 'node:vm';

import { createDevice } from './device';
import type { AppOnPhone, PhoneStart } from './start';

/**
 * Must stay below the parent's time limit, so that the log is sent before the process is killed.
 */
const START_TIMEOUT_MS = 30_000;

/** Starts an app as a phone would, and tells the parent process how long its content took to appear. */
function open({ bundle, content, appConfig }: AppOnPhone) {
  // Reading and parsing come before the clock starts, so they don't count.
  const script = new Script(readFileSync(bundle, 'utf8'), { filename: bundle });
  const log: string[] = [];
  const onLog = (...data: unknown[]) =>
    void log.push(data.map((part) => (typeof part === 'string' ? part : inspect(part))).join(' '));
  // Exits only once the message has been sent, since an earlier exit could lose it.
  const finish = (result: PhoneStart | { failure: string }) => process.send!(result, () => process.exit());

  const began = performance.now();
  let firstView: number | undefined;
  const device = createDevice(appConfig, {
    // With the first text at 900 ms and the content at 1400 ms, the result is 900 and 1400.
    // Content without any text counts for both.
    onView() {
      const now = performance.now() - began;
      if (device.screen.texts().length > 0) firstView ??= now;
      if (device.screen.hasView(content)) finish({ firstView: firstView ?? now, content: now });
    },
    onCrash: ({ message, extraData, componentStack }) =>
      finish({ failure: `It crashed: ${extraData?.rawStack ?? message}\n${componentStack ?? ''}` }),
    onLog,
  });
  // Release builds keep running after an unhandled rejection.
  process.on('unhandledRejection', (reason) => onLog('Unhandled rejection:', reason));
  process.on('uncaughtException', (error) => finish({ failure: `It crashed: ${error.stack}` }));
  setTimeout(() => {
    const texts = device.screen.texts().join(' | ');
    const failure = `"${content}" never appeared. Texts on the screen: ${texts || 'none'}. Log:`;
    finish({ failure: [failure, ...log.slice(-30)].join('\n') });
  }, START_TIMEOUT_MS);

  script.runInContext(createContext(device.globals));
  device.openApp();
}

process.once('message', open);
