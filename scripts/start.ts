/*
 * Claims two different ports, runs the local shop inside this process and Expo's CLI as a child
 * process, and hands the shop's port to the child through its environment. A loop in the
 * background polls the app's address and prints where to open it once it answers. `isRunning`
 * links that loop with the shutdown: a signal clears it and asks the child to stop, and the
 * child's exit then closes the shop and ends this process.
 */
import './endWithParent';

import { spawn } from 'node:child_process';
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';

import { startSandbox } from '../sandbox/server';
import { claimPort, refuse } from './ports';

/**
 * `fetch` rejects while nothing listens on the port, so a rejection counts as "not ready yet",
 * just like an error status.
 */
const answers = (address: string) =>
  fetch(address).then(
    ({ ok }) => ok,
    () => false,
  );

/** Returns the machine's addresses in local networks. */
const hostsInNetworks = () =>
  Object.values(networkInterfaces())
    .flatMap((addresses = []) => addresses)
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address);

/** Starts the app's development server and the local shop. */
async function start() {
  const appPort = await claimPort('APP_PORT', process.env.APP_PORT, 'app', 8081);
  const sandboxPort = await claimPort('SANDBOX_PORT', process.env.SANDBOX_PORT, 'local shop', 8090);
  if (appPort === sandboxPort)
    refuse(`APP_PORT and SANDBOX_PORT are both ${appPort}. The app and the local shop need different ports.`);

  const sandbox = await startSandbox({ port: sandboxPort });
  // Start the CLI directly, since npx doesn't forward termination signals.
  const command = ['--require', join(__dirname, 'endWithParent.js'), 'node_modules/expo/bin/cli'];
  const expo = spawn(process.execPath, [...command, 'start', '--web', '--port', String(appPort)], {
    stdio: 'inherit',
    env: {
      ...process.env,
      SANDBOX_PORT: String(sandboxPort),
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
      // Prevents Expo from downloading a debugger in the background and logging an error if the download fails.
      EXPO_UNSTABLE_HEADLESS: '1',
      EXPO_NO_WEB_SETUP: '0',
      BROWSER: process.env.BROWSER ?? 'none',
    },
  });
  let isRunning = true;
  void (async () => {
    const address = `http://localhost:${appPort}`;
    while (isRunning && !(await answers(address))) await sleep(300);
    // The loop also ends when the app was stopped before it ever answered. In that case, there is
    // no address to print.
    if (!isRunning) return;
    console.log(`\nOpen ${address} (the local shop answers on ${sandbox.url})`);
    const others = hostsInNetworks().map((host) => `http://${host}:${appPort}`);
    if (others.length) console.log(`On a phone in the same network: ${others.join(' or ')}`);
    console.log();
  })();

  const stop = () => {
    isRunning = false;
    expo.kill('SIGINT');
  };
  process.once('SIGINT', stop).once('SIGTERM', stop).once('SIGHUP', stop);
  expo.once('exit', async (code, signal) => {
    if (isRunning && signal) console.error(`The app's server was stopped by ${signal}.`);
    // `code` is null if a signal ended the child. That gives 1 if it came unexpectedly, and 0
    // after `stop`. Read the flag before the next line clears it.
    const exitCode = code ?? (isRunning ? 1 : 0);
    isRunning = false;
    await sandbox.close();
    process.exit(exitCode);
  });
}

void start();
