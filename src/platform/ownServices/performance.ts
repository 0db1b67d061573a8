import { sendRecord } from '../records';

export interface HttpMetric {
  finish(status?: number): void;
}

/** Measures one request. Its query stays out: it may hold a code or a name. */
export function startHttpMetric(url: string, method: string): HttpMetric {
  const started = Date.now();
  return {
    finish(status) {
      sendRecord('performance', {
        url: url.split('?')[0],
        method: method.toUpperCase(),
        duration: Date.now() - started,
        status,
      });
    },
  };
}
