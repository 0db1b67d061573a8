import type { AxiosError, AxiosResponse, InternalAxiosRequestConfig } from 'axios';

import { startHttpMetric } from '@/platform/performance';
import { describeFailure } from '@/runtime/failures';

declare module 'axios' {
  interface AxiosRequestConfig {
    endMetric?: (status?: number) => void;
  }
}

export function requestInterceptorWithFirebasePerf(request: InternalAxiosRequestConfig) {
  // Leave out the query, which can contain codes and e-mail addresses.
  const { path = '', method = 'GET' } = describeFailure({ config: request });
  const metric = startHttpMetric(path, method);
  request.endMetric = (status) => metric.finish(status);
  return request;
}

export function responseInterceptorWithFirebasePerf<Answer extends AxiosResponse>(answer: Answer): Answer {
  answer.config.endMetric?.(answer.status);
  return answer;
}

export function rejectedInterceptorWithFirebasePerf(failure: AxiosError): Promise<never> {
  failure.config?.endMetric?.(failure.response?.status);
  return Promise.reject(failure);
}
