/** How long a service may take to answer before its request counts as failed. */
export const ANSWER_LIMIT_MS = 10_000;

/** `fetch` that gives up on a service which takes the connection and never answers. */
export async function fetchInTime(address: string, init?: RequestInit, limit = ANSWER_LIMIT_MS): Promise<Response> {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), limit);
  try {
    return await fetch(address, { ...init, signal: controller.signal });
  } finally {
    clearTimeout(timer);
  }
}

/** The answer of a service that is asked by other means than `fetch`, if it comes in time. */
export async function answerInTime<Answer>(answer: Promise<Answer>, limit = ANSWER_LIMIT_MS): Promise<Answer> {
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

/** The body of an answer. Fails with the status when the service has refused, unless any status is welcome. */
export async function handleErrors(response: Response, acceptsAnyStatus = false): Promise<unknown> {
  if (!response.ok && !acceptsAnyStatus) throw new Error(String(response.status));
  return response.json();
}
