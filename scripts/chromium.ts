import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
// A Mac keeps its programs off the path.
const MAC_APPS = ['Google Chrome', 'Chromium', 'Google Chrome for Testing'];

function inMacApps(): string | undefined {
  if (process.platform !== 'darwin') return undefined;
  return MAC_APPS.flatMap((name) =>
    ['', homedir()].map((home) => `${home}/Applications/${name}.app/Contents/MacOS/${name}`),
  ).find(existsSync);
}

function onPath(): string | undefined {
  for (const name of NAMES) {
    const found = spawnSync('which', [name], { encoding: 'utf8' });
    if (found.status === 0) return found.stdout.trim();
  }
  return undefined;
}

/** The machine's own browser; on a bare Debian machine it is installed first. */
export function findChromium(): string {
  const given = process.env.CHROMIUM_PATH ?? onPath() ?? inMacApps();
  if (given) return given;
  if (process.getuid?.() === 0 && spawnSync('which', ['apt-get']).status === 0) {
    console.log('No browser found: installing chromium.');
    execFileSync('apt-get', ['update', '-qq'], { stdio: 'inherit' });
    execFileSync('apt-get', ['install', '-y', '-qq', 'chromium'], {
      stdio: 'inherit',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
    const installed = onPath();
    if (installed) return installed;
  }
  throw new Error('The journeys need Chromium. Install it, or name it: CHROMIUM_PATH=/path/to/chromium');
}
