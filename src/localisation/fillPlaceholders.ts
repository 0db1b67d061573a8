export type TextValues = Record<string, string | number | boolean | null | undefined>;

/**
 * Replaces placeholders such as `{{name}}` by their values. Inserts the values unchanged, even if customers have typed
 * "$&" or "{{other}}".
 */
export function fillPlaceholders(text: string, values: TextValues): string {
  return text.replace(/\{\{\s*([^{}]+?)\s*\}\}/g, (_marker, name: string) => {
    const value = Object.hasOwn(values, name) ? values[name] : undefined;
    return value === undefined || value === null ? '' : String(value);
  });
}
