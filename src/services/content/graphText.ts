/** Texts of a fragment and of all those that it uses. */
type Fragment = readonly string[];

// The translators switch on `__typename`, so every selection includes it.
const withTypes = (text: string) => text.replaceAll('{', '{ __typename');

export const fragment = (text: string, ...uses: readonly Fragment[]): Fragment => [withTypes(text), ...uses.flat()];

/** The text of a query with the fragments that it uses, each once. The query itself has no type to ask for. */
export function operation(text: string, ...uses: readonly Fragment[]): string {
  const root = text.indexOf('{') + 1;
  return [text.slice(0, root) + withTypes(text.slice(root)), ...new Set(uses.flat())].join('\n');
}
