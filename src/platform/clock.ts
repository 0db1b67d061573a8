/**
 * Milliseconds since a moment that was noted with `Date.now()`. Of one that lies ahead nobody knows: the device's clock
 * has been put back since, and waiting until it has caught up could take days. It counts as long past.
 */
export function timeSince(moment: number): number {
  const time = Date.now() - moment;
  return time < 0 ? Infinity : time;
}
