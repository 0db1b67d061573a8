/**
 * Encodes an id or a text from outside as one segment of a URL path. Throws for "", "." and "..", which would lead to
 * another path even if they were encoded.
 */
export function pathSegment(text: string): string {
  if (text === '' || text === '.' || text === '..') {
    throw new Error(`"${text}" can't be used as a path segment.`);
  }
  return encodeURIComponent(text);
}
