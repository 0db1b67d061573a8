/**
 * Returns the milliseconds since a time from `Date.now()`. Returns Infinity if that time is in the future, because the
 * device's clock was set back. Otherwise a timeout could last for days.
 */
export function timeSince(moment: number): number {
  const time = Date.now() - moment;
  return time < 0 ? Infinity : time;
}
