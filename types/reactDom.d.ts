// Types for the only function that the browser's files use.
declare module 'react-dom' {
  export function flushSync<Result>(change: () => Result): Result;
}
