import type { AxiosRequestConfig, InternalAxiosRequestConfig } from 'axios';

/**
 * Pseudo headers with which callers configure a client. They are removed before sending: in a browser
 * custom headers would trigger a CORS preflight.
 */
const SWITCHES = ['qav-show-network-spinner', '_doesNotRequireAuth', '_retry'] as const;
export type Switch = (typeof SWITCHES)[number];

declare module 'axios' {
  interface AxiosRequestConfig {
    /** The pseudo headers of a request, after their removal from the real ones. */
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
