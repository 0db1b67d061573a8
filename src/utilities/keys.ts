/** A random key for a list row. Don't use it as the id of stored data. */
export const keyGenerator = (): string => `_${Math.random().toString(36).slice(2, 11)}`;

/** Converts a list to an object. The prefix "line" results in the keys `line0`, `line1` and so on. */
export const mapArrayToObject = <Item>(list: readonly Item[], prefix: string): Record<string, Item> =>
  Object.fromEntries(list.map((item, index) => [`${prefix}${index}`, item]));

/** Returns a copy of the list with the item appended. */
export const push = <Item>(list: readonly Item[], item: Item): Item[] => [...list, item];
