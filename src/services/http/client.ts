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

import { keepSwitchesBack } from './switches';

export type RequestOptions = AxiosRequestConfig;
export type Answer<Body = unknown> = AxiosResponse<Body>;

// An undefined body would cost the request its content type, which the shop API wants on every one.
const keepContentType: AxiosRequestTransformer = (body: unknown, headers) =>
  body === undefined && headers.getContentType() ? null : body;

/**
 * Callers and rules read the request and the answer of a failure; whatever writes the failure down
 * (the log, developer tools, a warning of the store) sees neither, since both hold tokens and forms.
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

/** A client without rules. Slashes where base address and path meet make no difference. */
export function createClient(options: RequestOptions = {}): AxiosInstance {
  const client = create({
    // Requests that may take longer, such as uploads, bring a `timeout` of their own.
    timeout: ANSWER_LIMIT_MS,
    ...options,
    transformRequest: [...[axios.defaults.transformRequest ?? []].flat(), keepContentType],
  });
  // Request rules run from the last added to the first, so this one comes after all others.
  client.interceptors.request.use(keepSwitchesBack);
  client.interceptors.response.use(undefined, concealRequest);
  return client;
}

/** For requests that no rule may touch: sign-ins, token refreshes, the second try after a refresh. */
export const plainClient = createClient();

/** The token that a request carried, "" when none. */
export const bearerOf = (request: InternalAxiosRequestConfig): string =>
  String(request.headers.get('Authorization') ?? '').replace(/^Bearer /, '');

/** The same request once more, with another token. Whatever it answers is the caller's answer. */
export function sendAgain(request: InternalAxiosRequestConfig, token: string): Promise<Answer> {
  const headers = AxiosHeaders.from(request.headers).set('Authorization', `Bearer ${token}`);
  // A body that isn't there is null by now, which would go out as the text "null".
  return plainClient.request({ ...request, headers, data: request.data ?? undefined });
}

/** A body of type application/x-www-form-urlencoded, fields in the order given. */
export const formBody = (fields: Record<string, string>): string => new URLSearchParams(fields).toString();

export const FORM = 'application/x-www-form-urlencoded';

/** HTTP status of a failure; nothing when no answer came. */
export const statusOf = (failure: unknown): number | undefined =>
  isAxiosError(failure) ? failure.response?.status : undefined;

/** The service has looked at the request and says no, other than one that is down or too busy. */
export const isRefusal = (failure: unknown): boolean => [400, 401, 403].includes(statusOf(failure) ?? 0);

/** A field of the body with which a service refused a request. */
export function refusalField(failure: unknown, name: string): string | undefined {
  const body: unknown = isAxiosError(failure) ? failure.response?.data : undefined;
  const value = typeof body === 'object' && body !== null ? (body as Record<string, unknown>)[name] : undefined;
  return typeof value === 'string' && value ? value : undefined;
}
