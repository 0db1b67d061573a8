/** Returns a pseudorandom number from 0 to 1 that depends only on `words`. */
export function dice(words: string): number {
  let hash = 2166136261;
  for (const character of words) hash = Math.imul(hash ^ character.charCodeAt(0), 16777619);
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507);
  hash = Math.imul(hash ^ (hash >>> 13), 3266489909);
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32;
}

export const pick = <One>(words: string, choice: readonly One[]): One =>
  choice[Math.floor(dice(words) * choice.length)]!;

export const FAILURES = ['not answered', 'never sent', '403', '404', '408', '429', '503'] as const;
export type Failure = (typeof FAILURES)[number];

/** Whether the shop carries out a request that fails for the app. `chance` is a random number from 0 to 1. */
export const isCarriedOut = (failure: Failure, chance: number): boolean =>
  // After 404 and 429 the shop has never processed the request. After the other statuses it may have.
  failure === 'not answered' || (['403', '408', '503'].includes(failure) && chance < 0.5);

/** What the app gets instead of the shop's response. */
export function failedAnswer(failure: Failure): Response {
  if (failure === 'not answered' || failure === 'never sent') throw new TypeError('fetch failed');
  return new Response('{}', { status: Number(failure) });
}
