import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { resolve } from 'node:path';

/** Bundles the app for the browser, once for all four builds: the server hands it their settings. */
export function buildWeb(outputDir = 'dist/web', { reuse = false, projectDir = '.' } = {}): string {
  const dir = resolve(outputDir);
  if (reuse && existsSync(`${dir}/index.html`)) return dir;
  execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', dir], {
    cwd: projectDir,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  });
  return dir;
}
