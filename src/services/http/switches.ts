import type { AxiosRequestConfig, InternalAxiosRequestConfig } from 'axios';

/**
 * Switches of a request. Callers set them as headers. They are removed before sending, since browsers block requests
 * with custom headers that the service doesn't allow (CORS).
 */
const SWITCHES = ['qav-show-network-spinner', '_doesNotRequireAuth', '_retry'] as const;
type Switch = (typeof SWITCHES)[number];

declare module 'axios' {
  interface AxiosRequestConfig {
    /** The request's switches, stored here when they are removed from the headers. */
    switches?: Partial<Record<Switch, boolean>>;
  }
}

const isOn = (value: unknown) => value === true || value === 'true';

export function isSwitchOn(request: AxiosRequestConfig, name: Switch): boolean {
  const taken = request.switches?.[name];
  return taken ?? isOn((request as InternalAxiosRequestConfig).headers?.get?.(name));
}

export function extractSwitches(request: InternalAxiosRequestConfig): InternalAxiosRequestConfig {
  for (const name of SWITCHES) {
    if (!request.headers.has(name)) continue;
    request.switches = { ...request.switches, [name]: isOn(request.headers.get(name)) };
    request.headers.delete(name);
  }
  return request;
}
