import type { AxiosRequestConfig, InternalAxiosRequestConfig } from 'axios';

/**
 * Headers with which callers steer a client. They never leave the app: a browser would ask the
 * server for leave before it sends a request with a header that it doesn't know.
 */
const SWITCHES = ['qav-show-network-spinner', '_doesNotRequireAuth', '_retry'] as const;
export type Switch = (typeof SWITCHES)[number];

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Switches of the request, once taken out of its headers. */
    switches?: Partial<Record<Switch, boolean>>;
  }
}

const isOn = (value: unknown) => value === true || value === 'true';

export function isSwitchedOn(request: AxiosRequestConfig, name: Switch): boolean {
  const taken = request.switches?.[name];
  return taken ?? isOn((request as InternalAxiosRequestConfig).headers?.get?.(name));
}

export function keepSwitchesBack(request: InternalAxiosRequestConfig): InternalAxiosRequestConfig {
  for (const name of SWITCHES) {
    if (!request.headers.has(name)) continue;
    request.switches = { ...request.switches, [name]: isOn(request.headers.get(name)) };
    request.headers.delete(name);
  }
  return request;
}
