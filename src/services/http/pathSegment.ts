/**
 * An id or a text from outside as one segment of a path. Throws on what would change the path
 * itself: nothing at all, "." and "..", which clients resolve away even when they are encoded.
 */
export function pathSegment(text: string): string {
  if (text === '' || text === '.' || text === '..') {
    throw new Error(`"${text}" can't stand in an address.`);
  }
  return encodeURIComponent(text);
}
