// Runs the Android bundle in Node.js with simulated native modules and the local shop. Checks that the app starts and
// shows its first content, but not its native code or layout. Create the bundle first:
// npx expo export --platform android --no-bytecode --no-minify --output-dir dist/android
import { fork } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { getConfig } from 'expo/config';

import { startSandbox } from '../../sandbox/server';

export interface AppOnPhone {
  /** Path of the bundle. It must be plain JavaScript, since Node.js can't run Hermes bytecode. */
  bundle: string;
  /** Test id of a view that appears when the app has started. */
  content: string;
  appConfig: object;
}

export interface PhoneStart {
  /** Milliseconds until the first text was visible. */
  firstView: number;
  /** Milliseconds until the view that `AppOnPhone.content` names was visible. */
  content: number;
}

const TIME_LIMIT_MS = 60_000;
// Turn off Node's JIT compilers, because phones run the script without JIT compilation.
const INTERPRETED = ['--no-opt', '--no-maglev', '--no-sparkplug'];

/** Starts a newly installed app once, in a separate process. */
export function startOnPhone(app: AppOnPhone): Promise<PhoneStart> {
  return new Promise((done, fail) => {
    const execArgv = [...process.execArgv, ...INTERPRETED];
    const phone = fork(join(__dirname, 'main.ts'), { execArgv, timeout: TIME_LIMIT_MS, killSignal: 'SIGKILL' });
    phone.once('message', (result: PhoneStart | { failure: string }) =>
      'failure' in result ? fail(new Error(result.failure)) : done(result),
    );
    phone.once('exit', (code) =>
      fail(new Error(code === null ? 'It did not respond within the time limit.' : 'Its process ended.')),
    );
    phone.send(app);
  });
}

/** Returns the path of the bundle in the output of `expo export` for Android. */
export function bundleIn(dir: string): string {
  const folder = join(dir, '_expo/static/js/android');
  const name = readdirSync(folder).find((file) => file.endsWith('.js'));
  if (!name) throw new Error(`${folder} contains no plain script. Export it with --no-bytecode.`);
  return join(folder, name);
}

async function main(dir: string) {
  const sandbox = await startSandbox({ quiet: true });
  process.env.SANDBOX_PORT = String(sandbox.port);
  const { exp: appConfig } = getConfig(process.cwd(), { isPublicConfig: true });
  const { content } = await startOnPhone({ bundle: bundleIn(dir), content: 'home-carousel', appConfig });
  console.log(`The home screen's content appeared after ${Math.round(content)} ms.`);
}

if (require.main === module) {
  main(process.argv[2] ?? 'dist/android').then(
    () => process.exit(),
    (error: Error) => {
      console.error(`The phones' app doesn't start. ${error.message}`);
      process.exit(1);
    },
  );
}
