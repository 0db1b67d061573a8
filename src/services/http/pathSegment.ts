/**
 * Encodes an id or a text from outside as one segment of a URL path. Throws for "", "." and "..": they would change the
 * path, since clients resolve them even when they are encoded.
 */
export function pathSegment(text: string): string {
  if (text === '' || text === '.' || text === '..') {
    throw new Error(`"${text}" can't be used as a path segment.`);
  }
  return encodeURIComponent(text);
}
