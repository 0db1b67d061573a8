/** Default timeout for requests. */
export const REQUEST_TIMEOUT_MS = 10_000;

/**
 * `fetch` with a timeout, for services that accept the connection and never respond. The timeout includes the time until
 * the body has been read. On Android, `fetch` ends after 9 seconds without data even if `limit` is longer (see
 * `HttpClientPackage.kt`).
 */
export const fetchWithTimeout = (address: string, init?: RequestInit, limit = REQUEST_TIMEOUT_MS): Promise<Response> =>
  fetch(address, { ...init, signal: AbortSignal.timeout(limit) });

/** Adds a timeout to a promise. The work behind the promise continues after the timeout. */
export async function withTimeout<Answer>(answer: Promise<Answer>, limit = REQUEST_TIMEOUT_MS): Promise<Answer> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('No answer came in time.')), limit);
  });
  try {
    return await Promise.race([answer, tooLate]);
  } finally {
    clearTimeout(timer);
  }
}

/**
 * Returns the body of a response. Throws an error with the status if the request failed, unless `acceptsAnyStatus` is
 * set.
 */
export async function handleErrors(response: Response, acceptsAnyStatus = false): Promise<unknown> {
  if (!response.ok && !acceptsAnyStatus) throw new Error(String(response.status));
  return response.json();
}
