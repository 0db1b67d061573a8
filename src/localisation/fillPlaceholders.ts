export type TextValues = Record<string, string | number | boolean | null | undefined>;

/**
 * Replaces placeholders such as `{{name}}` by their values. Uses one pass and a replacer function, so that "$&" or
 * "{{other}}" inside a value (customer input, for example) stays unchanged.
 */
export function fillPlaceholders(text: string, values: TextValues): string {
  return text.replace(/\{\{\s*([^{}]+?)\s*\}\}/g, (_marker, name: string) => {
    const value = Object.hasOwn(values, name) ? values[name] : undefined;
    return value === undefined || value === null ? '' : String(value);
  });
}
