import { sendRecord } from './records';

interface HttpMetric {
  finish(status?: number, responseType?: string, payloadSize?: number): void;
}

/** Measures one request. Its query stays out: it may hold a code or a name. */
export function startHttpMetric(url: string, method: string): HttpMetric {
  const started = Date.now();
  return {
    finish(status, responseType, payloadSize) {
      sendRecord('performance', {
        url: url.split('?')[0],
        method: method.toUpperCase(),
        duration: Date.now() - started,
        status,
        responseType,
        payloadSize,
      });
    },
  };
}
