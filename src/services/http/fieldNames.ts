type Json = string | number | boolean | null | undefined | object;

const toSnakeCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);

/**
 * Converts all field names to snake case, as the shop and the gateway expect. Names starting with "c_" stay unchanged.
 */
export function inSnakeCase(value: Json): Json {
  if (Array.isArray(value)) return value.map(inSnakeCase);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [
      name.startsWith('c_') ? name : toSnakeCase(name),
      inSnakeCase(field as Json),
    ]),
  );
}
