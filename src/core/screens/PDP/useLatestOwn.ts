import { useState } from 'react';

/** Returns the latest value that belonged to this page. Keeps it while the store holds the value of another page. */
export function useLatestOwn<Value>(value: Value, isOwn: boolean): Value | undefined {
  const [latest, setLatest] = useState<Value>();
  if (isOwn && value !== latest) setLatest(value);
  return isOwn ? value : latest;
}
