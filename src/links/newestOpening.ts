let newest = 0;

/** For each link or message that is opened: tells later whether another one has been opened since. */
export function startOpening(): () => boolean {
  newest += 1;
  const own = newest;
  return () => own === newest;
}
