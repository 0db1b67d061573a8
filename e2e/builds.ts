export const BUILDS = {
  kestrineCA: { brand: 'kestrine', country: 'ca' },
  kestrineUS: { brand: 'kestrine', country: 'us' },
  tovrinCA: { brand: 'tovrin', country: 'ca' },
  tovrinUS: { brand: 'tovrin', country: 'us' },
} as const;

/** The addresses of the four builds and of the sandbox that they share. They are set by `startShop`. */
const addresses: Record<string, string> = JSON.parse(process.env.JOURNEY_ADDRESSES ?? '{}');

export const address = (build: keyof typeof BUILDS, path = '/') => `${addresses[build]}${path}`;
export const sandboxAddress = `${addresses.sandbox}`;
