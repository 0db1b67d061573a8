/**
 * Returns the milliseconds since a time from `Date.now()`. Returns Infinity for a time in the future: the device's
 * clock has been set back, and waiting for that time could take days.
 */
export function timeSince(moment: number): number {
  const time = Date.now() - moment;
  return time < 0 ? Infinity : time;
}
