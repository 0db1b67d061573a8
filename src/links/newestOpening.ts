let newest = 0;

/**
 * Call this when a link or push message is opened. The returned function returns false as soon as a newer link or
 * message has been opened, so that a slow response can't replace the newer screen.
 */
export function startOpening(): () => boolean {
  newest += 1;
  const own = newest;
  return () => own === newest;
}
