// The little that the browser's own files take from it.
declare module 'react-dom' {
  export function flushSync<Result>(change: () => Result): Result;
}
