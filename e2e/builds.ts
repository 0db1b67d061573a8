/** The four builds, each served on a port of its own after the sandbox's. It answers for all of them. */
export const SANDBOX_PORT = Number(process.env.JOURNEY_PORT ?? 8490);

export const BUILDS = {
  kestrineCA: { brand: 'kestrine', country: 'ca', port: SANDBOX_PORT + 1 },
  kestrineUS: { brand: 'kestrine', country: 'us', port: SANDBOX_PORT + 2 },
  tovrinCA: { brand: 'tovrin', country: 'ca', port: SANDBOX_PORT + 3 },
  tovrinUS: { brand: 'tovrin', country: 'us', port: SANDBOX_PORT + 4 },
} as const;

export const address = (build: keyof typeof BUILDS, path = '/') => `http://localhost:${BUILDS[build].port}${path}`;
export const sandboxAddress = `http://localhost:${SANDBOX_PORT}`;
