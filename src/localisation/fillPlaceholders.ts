export type TextValues = Record<string, string | number | boolean | null | undefined>;

/**
 * Fills `{{name}}`. One pass with a function, so that a typed text which itself holds "$&" or
 * "{{other}}" stays what the customer typed.
 */
export function fillPlaceholders(text: string, values: TextValues): string {
  return text.replace(/\{\{\s*([^{}]+?)\s*\}\}/g, (_marker, name: string) => {
    const value = Object.hasOwn(values, name) ? values[name] : undefined;
    return value === undefined || value === null ? '' : String(value);
  });
}
