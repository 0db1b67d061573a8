// What the phones' script engine has besides the language, and React Native's types leave out (0.86).
declare function btoa(bytes: string): string;
declare function queueMicrotask(callback: () => void): void;
/** Hermes has none, the engine of unit tests does. */
// eslint-disable-next-line no-var -- nothing else stands on `globalThis`
declare var crypto: { getRandomValues?: (bytes: Uint8Array) => Uint8Array } | undefined;

declare namespace NodeJS {
  /** Expo declares anything here: only `env` is there. */
  interface Process {
    [name: string]: unknown;
  }
}
