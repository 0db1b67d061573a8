type Props = Readonly<Record<string, unknown>>;

const pick = (props: Props, keys: readonly string[]) =>
  Object.fromEntries(keys.filter((key) => Object.hasOwn(props, key)).map((key) => [key, props[key]]));

function isDeepEqual(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (typeof one !== 'object' || typeof other !== 'object' || !one || !other) return false;
  if (Object.getPrototypeOf(one) !== Object.getPrototypeOf(other)) return false;
  if (one instanceof Date) return one.getTime() === (other as Date).getTime();
  const keys = Object.keys(one);
  return (
    keys.length === Object.keys(other).length &&
    keys.every((key) => Object.hasOwn(other, key) && isDeepEqual((one as Props)[key], (other as Props)[key]))
  );
}

/**
 * Comparison function for `memo`. Pass the names of object props in `jsonKeys` or `deepKeys`, and the names of
 * callbacks in `functionKeys`. Callbacks are compared by source text, which the phones' compiled bundles don't contain.
 * The component may therefore keep an old callback, even if the new one has other code. Callbacks must read current
 * values when they run: values from their closure may be stale.
 */
export function compareHelper(
  previous: Props,
  next: Props,
  deepKeys: readonly string[] = [],
  jsonKeys: readonly string[] = [],
  functionKeys: readonly string[] = [],
): boolean {
  const special = new Set([...deepKeys, ...jsonKeys, ...functionKeys]);
  const ordinaryKeys = Object.keys({ ...previous, ...next }).filter((key) => !special.has(key));
  return (
    ordinaryKeys.every((key) => previous[key] === next[key]) &&
    functionKeys.every((key) => String(previous[key]) === String(next[key])) &&
    JSON.stringify(pick(previous, jsonKeys)) === JSON.stringify(pick(next, jsonKeys)) &&
    isDeepEqual(pick(previous, deepKeys), pick(next, deepKeys))
  );
}
