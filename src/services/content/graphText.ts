/** GraphQL text of a fragment, followed by the texts of all fragments that it uses. */
type Fragment = readonly string[];

// Adds `__typename` to every selection set. `translators.ts` reads the types of blocks and links from this field.
const withTypes = (text: string) => text.replaceAll('{', '{ __typename');

export const fragment = (text: string, ...uses: readonly Fragment[]): Fragment => [withTypes(text), ...uses.flat()];

/**
 * Creates the text of a query. Appends the fragments that the query uses, without duplicates. Adds no `__typename` to
 * the query's top level.
 */
export function operation(text: string, ...uses: readonly Fragment[]): string {
  const root = text.indexOf('{') + 1;
  return [text.slice(0, root) + withTypes(text.slice(root)), ...new Set(uses.flat())].join('\n');
}
