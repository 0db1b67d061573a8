import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
// On a Mac, browsers aren't on the PATH.
const MAC_APPS = ['Google Chrome', 'Chromium', 'Google Chrome for Testing'];

function inMacApps(): string | undefined {
  if (process.platform !== 'darwin') return undefined;
  return MAC_APPS.flatMap((name) =>
    ['', homedir()].map((home) => `${home}/Applications/${name}.app/Contents/MacOS/${name}`),
  ).find(existsSync);
}

/** Returns the full path of a program, or undefined if it doesn't exist. `program` is a name or path. */
const find = (program: string) =>
  spawnSync('sh', ['-c', 'command -v "$1"', 'sh', program], { encoding: 'utf8' }).stdout.trim() || undefined;

const onPath = () => NAMES.map(find).find(Boolean);

/** Installs Chromium on Debian if the script runs as root. */
function install() {
  if (process.getuid?.() !== 0 || !find('apt-get')) return;
  console.log('No browser found: installing chromium.');
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  spawnSync('apt-get', ['update', '-qq'], { stdio: 'inherit' });
  spawnSync('apt-get', ['install', '-y', '-qq', 'chromium'], { stdio: 'inherit', env });
}

/** Returns the path of the machine's Chromium or Chrome. Tries to install Chromium if there is none. */
export function findChromium(): string {
  const given = process.env.CHROMIUM_PATH;
  if (given) {
    const program = find(given);
    if (!program) throw new Error(`CHROMIUM_PATH is not a program: ${given}`);
    return program;
  }
  const found = onPath() ?? inMacApps();
  if (found) return found;
  install();
  const installed = onPath();
  if (installed) return installed;
  const command = find('apt-get') ? ' (sudo apt-get install chromium)' : '';
  throw new Error(
    `The browser tests need Chromium or Google Chrome. Install one${command}, or set its path: CHROMIUM_PATH=/path/to/chromium npm test`,
  );
}
