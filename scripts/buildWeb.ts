import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { resolve } from 'node:path';

function bundle(outputDir: string, projectDir: string, options: readonly string[]): string {
  const dir = resolve(outputDir);
  execFileSync(process.execPath, [resolve('node_modules/expo/bin/cli'), 'export', '--output-dir', dir, ...options], {
    cwd: projectDir,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  });
  return dir;
}

/** Bundles the app for browsers. All four builds share the bundle, since the server adds the settings to the page. */
export function buildWeb(outputDir = 'dist/web', { reuse = false, projectDir = '.' } = {}): string {
  if (reuse && existsSync(`${outputDir}/index.html`)) return resolve(outputDir);
  return bundle(outputDir, projectDir, ['--platform', 'web']);
}

/** Bundles the app for Android as plain JavaScript, which Node.js can run. See `phone/start.ts`. */
export const buildPlainAndroid = (outputDir: string, projectDir = '.'): string =>
  bundle(outputDir, projectDir, ['--platform', 'android', '--no-bytecode', '--no-minify']);
