/** A random key for a row of a list. It doesn't identify anything that is kept. */
export const keyGenerator = (): string => `_${Math.random().toString(36).slice(2, 11)}`;

/** A list as a record: prefix "line" gives `line0`, `line1` and so on. */
export const mapArrayToObject = <Item>(list: readonly Item[], prefix: string): Record<string, Item> =>
  Object.fromEntries(list.map((item, index) => [`${prefix}${index}`, item]));

/** A copy of the list with one more item. */
export const push = <Item>(list: readonly Item[], item: Item): Item[] => [...list, item];
