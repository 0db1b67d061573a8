import './endWithParent';

import { spawn } from 'node:child_process';
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';

import { startSandbox } from '../sandbox/server';
import { claimPort, refuse } from './ports';

const answers = (address: string) =>
  fetch(address).then(
    ({ ok }) => ok,
    () => false,
  );

/** This machine as others on its networks see it. */
const hostsInNetworks = () =>
  Object.values(networkInterfaces())
    .flatMap((addresses = []) => addresses)
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address);

/** The app's development server beside the local shop that it talks to. */
async function start() {
  const appPort = await claimPort('APP_PORT', process.env.APP_PORT, 'app', 8081);
  const sandboxPort = await claimPort('SANDBOX_PORT', process.env.SANDBOX_PORT, 'local shop', 8090);
  if (appPort === sandboxPort)
    refuse(`APP_PORT and SANDBOX_PORT are both ${appPort}: app and local shop need one each.`);

  const sandbox = await startSandbox({ port: sandboxPort });
  // Started directly rather than by npx, which doesn't forward the termination signal.
  const command = ['--require', join(__dirname, 'endWithParent.js'), 'node_modules/expo/bin/cli'];
  const expo = spawn(process.execPath, [...command, 'start', '--web', '--port', String(appPort)], {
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
    if (isRunning && signal) console.error(`The app's server was ended by ${signal}.`);
    const exitCode = code ?? (isRunning ? 1 : 0);
    isRunning = false;
    await sandbox.close();
    process.exit(exitCode);
  });
}

void start();
