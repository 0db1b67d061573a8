import { useState } from 'react';

/** The latest value that belonged to this page. It is kept while the store holds that of another page. */
export function useLatestOwn<Value>(value: Value, isOwn: boolean): Value | undefined {
  const [latest, setLatest] = useState<Value>();
  if (isOwn && value !== latest) setLatest(value);
  return isOwn ? value : latest;
}
