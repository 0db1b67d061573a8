// Functions that the phones' JavaScript engine has in addition to the language. React Native's types lack them (0.86).
declare function btoa(bytes: string): string;
declare function queueMicrotask(callback: () => void): void;
/** Missing in Hermes, but present in the engine of the unit tests. */
// eslint-disable-next-line no-var -- `let` and `const` don't add a property to `globalThis`
declare var crypto: { getRandomValues?: (bytes: Uint8Array) => Uint8Array } | undefined;

declare namespace NodeJS {
  /**
   * On phones, `process` has only the property `env`. Expo's types give all other properties the type `any`. With
   * `unknown`, calls such as `process.cwd()` don't compile.
   */
  interface Process {
    [name: string]: unknown;
  }
}

/** Expo adds this function. */
declare namespace AbortSignal {
  function timeout(milliseconds: number): AbortSignal;
}
