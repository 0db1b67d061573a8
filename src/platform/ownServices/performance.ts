import { sendRecord } from '../records';

export interface HttpMetric {
  finish(status?: number): void;
}

/** Measures a request. Leaves out the query, which may contain personal data. */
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
