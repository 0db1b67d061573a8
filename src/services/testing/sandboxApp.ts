import { getAllKeys, multiRemove, setItem } from '@/platform/keyValueStore';

import { type Sandbox, startSandbox } from '../../../sandbox/server';

export { pressOnPaymentPage } from '../../../sandbox/testPaymentPage';

/** One request as it left the app. */
interface SentRequest {
  method: string;
  /** Path below the sandbox's address, with the query. */
  path: string;
  headers: Record<string, string>;
  body: string;
}

interface SandboxApp {
  sandbox: Sandbox;
  /** What the app has sent, events for analytics and the like left out. */
  requests: SentRequest[];
  /** Requests whose path contains the text. */
  sentTo(path: string): SentRequest[];
  /** Cuts the network after that many more requests; Infinity brings it back. */
  cutAfter(requests: number): void;
  /** Fresh world, empty storage, nothing sent yet. */
  reset(): Promise<void>;
  /** Gives the app the token of a guest, without a sign-in. */
  enterShop(): Promise<void>;
  close(): Promise<void>;
}

/** Starts the sandbox and points the app's settings at it. */
async function startSandboxApp(): Promise<SandboxApp> {
  const sandbox = await startSandbox({ quiet: true });
  const build = (globalThis as { __BUILD_SETTINGS__?: Record<string, string> }).__BUILD_SETTINGS__!;
  // Most modules have read their settings by now, and ask where a sandbox usually runs.
  const usual = `http://localhost:${build.SANDBOX_PORT}/`;
  Object.assign(build, { SANDBOX_PORT: String(sandbox.port), RECORDS_URL: '{sandbox}/records' });

  const requests: SentRequest[] = [];
  const open = new Set<Promise<unknown>>();
  let left = Infinity;
  const network = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const asked = new Request(input, init);
    const request = asked.url.startsWith(usual)
      ? new Request(asked.url.replace(usual, `${sandbox.url}/`), asked)
      : asked;
    if (request.url.includes('/records')) return network(request);
    if (left <= 0) throw new TypeError('fetch failed');
    left -= 1;
    const sent = {
      method: request.method,
      path: request.url.replace(sandbox.url, ''),
      headers: Object.fromEntries(request.headers.entries()),
      body: '',
    };
    requests.push(sent);
    sent.body = await request.clone().text();
    // The payment provider's key for cards: the sandbox has none.
    if (request.url.includes('/clientKeys/')) return Response.json({ publicKey: '10001|A1' });
    const answer = network(request);
    open.add(answer);
    return answer.finally(() => open.delete(answer));
  };
  return {
    sandbox,
    requests,
    sentTo: (path) => requests.filter((request) => request.path.includes(path)),
    cutAfter: (count) => {
      left = count;
    },
    reset: async () => {
      left = Infinity;
      await network(`${sandbox.url}/control/reset`, { method: 'POST' });
      await multiRemove(await getAllKeys());
      requests.length = 0;
    },
    enterShop: async () => {
      const session = { expiresAt: Date.now() + 3_600_000, customerId: 'guest', usid: 'guest', accessToken: 'guest' };
      sandbox.world.customers.shopperSessions.set('guest', session);
      await setItem('SF_Authorization', 'guest');
    },
    close: async () => {
      // Wait for pending fire-and-forget requests: they would otherwise fail and log after the last test.
      while (open.size) {
        await Promise.allSettled(open);
        await new Promise((resolve) => setTimeout(resolve, 50));
      }
      globalThis.fetch = network;
      await sandbox.close();
    },
  };
}

/** For a test file: a sandbox of its own, to which the app's requests go. It is there once the first test begins. */
export function setUpSandboxApp(): SandboxApp {
  const app = {} as SandboxApp;
  beforeAll(async () => {
    // No spy: Jest ends those after the last test, when the app may still log.
    Object.assign(console, { log: jest.fn() });
    Object.assign(app, await startSandboxApp());
  });
  afterAll(() => app.close());
  return app;
}

export async function waitUntil(isDone: () => boolean | Promise<boolean>): Promise<void> {
  const end = Date.now() + 15_000;
  while (!(await isDone())) {
    if (Date.now() > end) throw new Error('Waited in vain.');
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}
