import { spawn } from 'node:child_process';
import { setTimeout as sleep } from 'node:timers/promises';

import { startSandbox } from '../sandbox/server';
import { claimPort } from './ports';

const answers = (address: string) =>
  fetch(address).then(
    ({ ok }) => ok,
    () => false,
  );

/** The app's development server beside the local shop that it talks to. */
async function start() {
  const appPort = Number(process.env.APP_PORT ?? 8081);
  const sandboxPort = Number(process.env.SANDBOX_PORT ?? 8090);
  await claimPort(appPort, 'app', 'APP_PORT');
  await claimPort(sandboxPort, 'sandbox', 'SANDBOX_PORT');

  const sandbox = await startSandbox({ port: sandboxPort });
  // Started directly rather than by npx, which doesn't forward the termination signal.
  const expo = spawn(process.execPath, ['node_modules/expo/bin/cli', 'start', '--web', '--port', String(appPort)], {
    stdio: 'inherit',
    env: {
      ...process.env,
      SANDBOX_PORT: String(sandboxPort),
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
      // Keeps Expo from downloading a debugger in the background, and complaining when it can't.
      EXPO_UNSTABLE_HEADLESS: '1',
      EXPO_NO_WEB_SETUP: '0',
      BROWSER: process.env.BROWSER ?? 'none',
    },
  });
  let isRunning = true;
  void (async () => {
    const address = `http://localhost:${appPort}`;
    while (isRunning && !(await answers(address))) await sleep(300);
    if (isRunning) console.log(`\nOpen ${address} (the local shop answers on ${sandbox.url})\n`);
  })();

  const stop = () => expo.kill('SIGINT');
  process.once('SIGINT', stop).once('SIGTERM', stop);
  expo.once('exit', async (code) => {
    isRunning = false;
    await sandbox.close();
    process.exit(code ?? 0);
  });
}

void start();
