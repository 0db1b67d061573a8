import { startSandbox } from '../sandbox/server';
import { buildWeb } from '../scripts/buildWeb';
import { serveApp } from '../scripts/serveApp';
import { BUILDS, SANDBOX_PORT } from './builds';

/** Bundles the app and starts it, in its four builds, beside the sandbox. */
export default async function startShop() {
  const dir = buildWeb('dist/web', { reuse: Boolean(process.env.REUSE_BUILD) });
  const sandbox = await startSandbox({ port: SANDBOX_PORT, quiet: true });
  const apps = await Promise.all(
    Object.values(BUILDS).map(({ brand, country, port }) =>
      serveApp({ dir, brand, country, port, settings: { SANDBOX_PORT: String(SANDBOX_PORT) } }),
    ),
  );
  return async () => {
    await Promise.all(apps.map((app) => app.close()));
    await sandbox.close();
  };
}
