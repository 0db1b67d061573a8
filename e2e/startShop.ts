import { startSandbox } from '../sandbox/server';
import { buildWeb } from '../scripts/buildWeb';
import { serveApp } from '../scripts/serveApp';
import { BUILDS } from './builds';

/** Bundles the app and starts it, in its four builds, beside the sandbox. */
export default async function startShop() {
  const dir = buildWeb('dist/web', { reuse: Boolean(process.env.REUSE_BUILD) });
  const sandbox = await startSandbox({ quiet: true, gaps: Number(process.env.GAPS ?? 0) });
  const settings = { SANDBOX_PORT: String(sandbox.port) };
  const apps = await Promise.all(
    Object.entries(BUILDS).map(async ([name, { brand, country }]) => ({
      name,
      ...(await serveApp({ dir, brand, country, port: 0, settings })),
    })),
  );
  // Any free ports, so that other journeys may run on the machine. Playwright hands the variable to its workers.
  process.env.JOURNEY_ADDRESSES = JSON.stringify({
    sandbox: sandbox.url,
    ...Object.fromEntries(apps.map(({ name, url }) => [name, url])),
  });
  return async () => {
    await Promise.all(apps.map((app) => app.close()));
    await sandbox.close();
  };
}
