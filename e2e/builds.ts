export const BUILDS = {
  kestrineCA: { brand: 'kestrine', country: 'ca' },
  kestrineUS: { brand: 'kestrine', country: 'us' },
  tovrinCA: { brand: 'tovrin', country: 'ca' },
  tovrinUS: { brand: 'tovrin', country: 'us' },
} as const;

/** Where `startShop` serves the four builds and the sandbox that answers for all of them. */
const addresses: Record<string, string> = JSON.parse(process.env.JOURNEY_ADDRESSES ?? '{}');

export const address = (build: keyof typeof BUILDS, path = '/') => `${addresses[build]}${path}`;
export const sandboxAddress = `${addresses.sandbox}`;
