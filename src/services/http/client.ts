import axios, {
  AxiosHeaders,
  type AxiosInstance,
  type AxiosRequestConfig,
  type AxiosRequestTransformer,
  type AxiosResponse,
  create,
  type InternalAxiosRequestConfig,
  isAxiosError,
} from 'axios';

import { ANSWER_LIMIT_MS } from '@/platform/fetchInTime';
import { describeFailure } from '@/runtime/failures';

import { withoutEmpty } from './answers';
import { FaultType, HttpStatusCode } from './faults';
import { keepSwitchesBack } from './switches';

export type RequestOptions = AxiosRequestConfig;
export type Answer<Body = unknown> = AxiosResponse<Body>;

// axios drops the Content-Type when the body is undefined, but the shop API requires it on every request.
const keepContentType: AxiosRequestTransformer = (body: unknown, headers) =>
  body === undefined && headers.getContentType() ? null : body;

/**
 * Makes `config`, `request` and `response` of an axios error non-enumerable: callers can still read
 * them, but loggers and developer tools don't serialise them. They contain tokens and form data.
 */
function concealRequest(failure: unknown): never {
  if (isAxiosError(failure)) {
    for (const part of ['config', 'request', 'response'] as const) {
      Object.defineProperty(failure, part, {
        value: failure[part],
        enumerable: false,
        writable: true,
        configurable: true,
      });
    }
    Object.defineProperty(failure, 'toJSON', { value: () => describeFailure(failure), enumerable: false });
  }
  throw failure;
}

/** An axios instance without auth interceptors. Normalises the slash between base URL and path. */
export function createClient(options: RequestOptions = {}): AxiosInstance {
  const client = create({
    // Requests that may take longer, such as uploads, bring a `timeout` of their own.
    timeout: ANSWER_LIMIT_MS,
    parseReviver: withoutEmpty,
    ...options,
    transformRequest: [...[axios.defaults.transformRequest ?? []].flat(), keepContentType],
  });
  // Request interceptors run in reverse order, so this one, added first, runs last.
  client.interceptors.request.use(keepSwitchesBack);
  client.interceptors.response.use(undefined, concealRequest);
  return client;
}

/** For requests that must bypass the interceptors: sign-in, token refresh, the retry after a refresh. */
export const plainClient = createClient();

/** The token that a request carried, "" when none. */
export const bearerOf = (request: InternalAxiosRequestConfig): string =>
  String(request.headers.get('Authorization') ?? '').replace(/^Bearer /, '');

/** Retries a request with another token. The result is final: there is no further retry. */
export function sendAgain(request: InternalAxiosRequestConfig, token: string): Promise<Answer> {
  const headers = AxiosHeaders.from(request.headers).set('Authorization', `Bearer ${token}`);
  // axios has turned a missing body into null, which would be sent as the text "null".
  return plainClient.request({ ...request, headers, data: request.data ?? undefined });
}

/** A body of type application/x-www-form-urlencoded, fields in the order given. */
export const formBody = (fields: Record<string, string>): string => new URLSearchParams(fields).toString();

export const FORM = 'application/x-www-form-urlencoded';

/** HTTP status of a failure; undefined when there was no response. */
export const statusOf = (failure: unknown): number | undefined =>
  isAxiosError(failure) ? failure.response?.status : undefined;

/**
 * What a failed request says of what was asked for:
 * - `no`: the service has understood, and refuses.
 * - `nothingYet`: it is down or too busy, or its answer got lost. What was asked for may have been done all the same.
 * - `sessionOver`: the token isn't taken any more, which says nothing of the rest.
 */
export type Meaning = 'no' | 'nothingYet' | 'sessionOver';

export function meaningOf(failure: unknown): Meaning {
  const status = statusOf(failure) ?? 0;
  if (status === HttpStatusCode.Unauthorized) return 'sessionOver';
  const isReading = isAxiosError(failure) && failure.config?.method === 'get';
  // A firewall, a limit on requests or a gateway refuses readings in this way too: what was to be read is still there.
  const isKeptAway = isReading && (status === HttpStatusCode.Forbidden || isUnfound(failure));
  const isBusy = status === HttpStatusCode.RequestTimeout || status === HttpStatusCode.TooManyRequests;
  return status < 400 || status >= 500 || isBusy || isKeptAway ? 'nothingYet' : 'no';
}

/** A field of the body with which a service refused a request. */
export function refusalField(failure: unknown, name: string): string | undefined {
  const body: unknown = isAxiosError(failure) ? failure.response?.data : undefined;
  const value = typeof body === 'object' && body !== null ? (body as Record<string, unknown>)[name] : undefined;
  return typeof value === 'string' && value ? value : undefined;
}

/** The name that the shop gives to the fault for which it refused a request. */
export function faultOf(failure: unknown): string | undefined {
  const body: unknown = isAxiosError(failure) ? failure.response?.data : undefined;
  return (body as { fault?: { type?: string } } | undefined)?.fault?.type;
}

/** Whether the shop has no such basket any more. Another device may have ordered it. */
export const isBasketGone = (failure: unknown): boolean => faultOf(failure) === FaultType.BasketNotFoundException;

/**
 * Whether the shop itself has refused what was asked for. A gateway or a firewall that answers in its place sends no
 * fault: that says nothing about a product, a code or a card, and the shop may have done what was asked for. A basket that
 * is gone says nothing about them either.
 */
export const isRefusal = (failure: unknown): boolean =>
  meaningOf(failure) === 'no' && !!faultOf(failure) && !isBasketGone(failure);

/** Whether the shop itself says that there is no such thing. */
export const isGone = (failure: unknown): boolean =>
  statusOf(failure) === HttpStatusCode.NotFound && !!faultOf(failure);

/** While something is deployed, a gateway answers 404 in the shop's place. */
const isUnfound = (failure: unknown): boolean => statusOf(failure) === HttpStatusCode.NotFound && !faultOf(failure);
