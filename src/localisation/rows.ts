/** An option of a list in a form. */
export interface TextOption {
  label: string;
  value: string | number;
  alterLabel?: string;
}

type TextValue = string | readonly TextOption[];

/**
 * A text in all languages, countries and brands. Missing columns have defaults: United States English uses the Canadian
 * text, Tovrin uses Kestrine's. `null` means that the build doesn't have this text.
 */
export interface Row<Value extends TextValue = TextValue> {
  en: Value | null;
  enUS?: Value | null;
  fr: Value | null;
  enTovrin?: Value | null;
  enUSTovrin?: Value | null;
  frTovrin?: Value | null;
}

export interface RowTree {
  readonly [name: string]: Row | RowTree;
}

export type Column = 'en' | 'enUS' | 'fr';

/**
 * Returns the texts unchanged. The type of the result contains all keys, so that the compiler reports unknown keys.
 */
export function rows<const Tree extends RowTree>(tree: Tree): Tree {
  return tree;
}

/** Union of the dotted paths to all texts in a tree, or to all option lists. */
export type RowPath<Tree, Kind extends 'text' | 'list' = 'text'> = {
  [Name in keyof Tree & string]: Tree[Name] extends { en: infer English; fr: unknown }
    ? English extends readonly unknown[]
      ? Kind extends 'list'
        ? Name
        : never
      : Kind extends 'text'
        ? Name
        : never
    : `${Name}.${RowPath<Tree[Name], Kind>}`;
}[keyof Tree & string];

export function isRow(node: Row | RowTree): node is Row {
  return Object.hasOwn(node, 'en') && Object.hasOwn(node, 'fr');
}

/** Inserts the non-breaking spaces that French requires, for example before a colon. */
const withFrenchSpaces = (text: string): string =>
  text
    .replace(/(\S) ?:(?=\s|$)/g, '$1\u00a0:')
    .replace(/(\d) (?=[$%]|\d{3}\b)/g, '$1\u00a0')
    .replace(/« /g, '«\u00a0')
    .replace(/ »/g, '\u00a0»');

export function wording(row: Row, column: Column, isTovrin: boolean): TextValue | undefined {
  const value = wordingAsWritten(row, column, isTovrin);
  return column === 'fr' && typeof value === 'string' ? withFrenchSpaces(value) : value;
}

function wordingAsWritten(row: Row, column: Column, isTovrin: boolean): TextValue | undefined {
  const kestrine = { en: row.en, enUS: row.enUS === undefined ? row.en : row.enUS, fr: row.fr };
  if (!isTovrin) return kestrine[column] ?? undefined;
  const tovrin = {
    en: row.enTovrin === undefined ? kestrine.en : row.enTovrin,
    enUS: row.enUSTovrin !== undefined ? row.enUSTovrin : row.enTovrin !== undefined ? row.enTovrin : kestrine.enUS,
    fr: row.frTovrin === undefined ? kestrine.fr : row.frTovrin,
  };
  return tovrin[column] ?? undefined;
}

/**
 * The row or group at a dotted path. Ignores inherited properties such as "constructor", since a path can contain any
 * error code from a server.
 */
export function findNode(tree: RowTree, path: string): Row | RowTree | undefined {
  let node: Row | RowTree | undefined = tree;
  for (const name of path.split('.')) {
    if (!node || isRow(node) || !Object.hasOwn(node, name)) return undefined;
    node = node[name];
  }
  return node;
}

/** Converts a group of rows to nested texts. Omits texts that this build doesn't have. */
export function groupTexts(tree: RowTree, column: Column, isTovrin: boolean): Record<string, unknown> {
  const group: Record<string, unknown> = {};
  for (const [name, node] of Object.entries(tree)) {
    const value = isRow(node) ? wording(node, column, isTovrin) : groupTexts(node, column, isTovrin);
    if (value !== undefined) group[name] = value;
  }
  return group;
}
