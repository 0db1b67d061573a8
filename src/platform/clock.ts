/**
 * Returns the milliseconds since `moment`, a value of `Date.now()`. If the device's clock was set back, `moment` can be
 * in the future. The result is then Infinity, so that a timeout ends at once instead of lasting for days.
 */
export function timeSince(moment: number): number {
  const time = Date.now() - moment;
  return time < 0 ? Infinity : time;
}
