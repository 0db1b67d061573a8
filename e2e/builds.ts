/** The four builds, each served on a port of its own. The sandbox answers for all of them. */
export const SANDBOX_PORT = 8490;

export const BUILDS = {
  kestrineCA: { brand: 'kestrine', country: 'ca', port: 8491 },
  kestrineUS: { brand: 'kestrine', country: 'us', port: 8492 },
  tovrinCA: { brand: 'tovrin', country: 'ca', port: 8493 },
  tovrinUS: { brand: 'tovrin', country: 'us', port: 8494 },
} as const;

export const address = (build: keyof typeof BUILDS, path = '/') => `http://localhost:${BUILDS[build].port}${path}`;
export const sandboxAddress = `http://localhost:${SANDBOX_PORT}`;
