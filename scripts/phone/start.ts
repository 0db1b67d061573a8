// Starts the phones' bundle in Node.js against the local shop, with stand-ins for what is native. It shows that the
// script starts at all and comes to its first content; native code and the layout stay untried. It takes what this makes:
// npx expo export --platform android --no-bytecode --no-minify --output-dir dist/android
import { fork } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { getConfig } from 'expo/config';

import { startSandbox } from '../../sandbox/server';

export interface AppOnPhone {
  /** A plain script: Node.js can't run the phones' bytecode. */
  bundle: string;
  /** The test id of what is there once the app has started. */
  content: string;
  appConfig: object;
}

/** Milliseconds until something could be read, and until the content was there. */
export interface PhoneStart {
  firstView: number;
  content: number;
}

const TIME_LIMIT_MS = 60_000;
// Phones interpret their script, too, instead of making machine code of it.
const INTERPRETED = ['--no-opt', '--no-maglev', '--no-sparkplug'];

/** One start of a freshly installed app, in a process of its own. */
export function startOnPhone(app: AppOnPhone): Promise<PhoneStart> {
  return new Promise((done, fail) => {
    const execArgv = [...process.execArgv, ...INTERPRETED];
    const phone = fork(join(__dirname, 'main.ts'), { execArgv, timeout: TIME_LIMIT_MS, killSignal: 'SIGKILL' });
    phone.once('message', (result: PhoneStart | { failure: string }) =>
      'failure' in result ? fail(new Error(result.failure)) : done(result),
    );
    phone.once('exit', (code) => fail(new Error(code === null ? 'It hung.' : 'Its process ended.')));
    phone.send(app);
  });
}

/** The script in what `expo export` made for Android. */
export function bundleIn(dir: string): string {
  const folder = join(dir, '_expo/static/js/android');
  const name = readdirSync(folder).find((file) => file.endsWith('.js'));
  if (!name) throw new Error(`${folder} holds no plain script: export it with --no-bytecode.`);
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
