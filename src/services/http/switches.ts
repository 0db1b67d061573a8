import type { AxiosRequestConfig, InternalAxiosRequestConfig } from 'axios';

/**
 * Pseudo headers with which callers set options of a request. They are removed before sending, since browsers block
 * requests with custom headers that the service doesn't allow (CORS).
 */
const SWITCHES = ['qav-show-network-spinner', '_doesNotRequireAuth', '_retry'] as const;
export type Switch = (typeof SWITCHES)[number];

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Values of the pseudo headers, stored here when they are removed from the real headers. */
    switches?: Partial<Record<Switch, boolean>>;
  }
}

const isOn = (value: unknown) => value === true || value === 'true';

export function isOptionOn(request: AxiosRequestConfig, name: Switch): boolean {
  const taken = request.switches?.[name];
  return taken ?? isOn((request as InternalAxiosRequestConfig).headers?.get?.(name));
}

export function extractOptions(request: InternalAxiosRequestConfig): InternalAxiosRequestConfig {
  for (const name of SWITCHES) {
    if (!request.headers.has(name)) continue;
    request.switches = { ...request.switches, [name]: isOn(request.headers.get(name)) };
    request.headers.delete(name);
  }
  return request;
}
