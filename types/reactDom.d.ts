// Declares only the function of `react-dom` that the app uses.
declare module 'react-dom' {
  export function flushSync<Result>(change: () => Result): Result;
}
