import type { AxiosError, AxiosRequestConfig, AxiosResponse, InternalAxiosRequestConfig } from 'axios';

import { uuid } from '@/platform/uuid';
import { QAV } from '@/runtime/QAV';

import { isSwitchOn } from './switches';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Set if the request shows the activity overlay. */
    requestId?: string;
  }
}

/** Request options that determine whether the activity overlay is shown while the request runs. */
export const withActivityIndicator = (isShown = true) => ({
  headers: { 'qav-show-network-spinner': isShown },
});

/** Shows the activity overlay until the work is done. Use this for several requests in a row. */
export async function underActivityIndicator<Result>(work: () => Promise<Result>): Promise<Result> {
  const id = uuid();
  QAV.beginNetworkRequest(id);
  try {
    return await work();
  } finally {
    QAV.endNetworkRequest(id);
  }
}

const end = (request: AxiosRequestConfig | undefined) => {
  if (request?.requestId) QAV.endNetworkRequest(request.requestId);
};

export function requestInterceptorWithActivityIndicator(request: InternalAxiosRequestConfig) {
  if (isSwitchOn(request, 'qav-show-network-spinner')) {
    request.requestId = uuid();
    QAV.beginNetworkRequest(request.requestId);
  }
  return request;
}

export function responseInterceptorWithActivityIndicator<Answer extends AxiosResponse>(answer: Answer): Answer {
  end(answer.config);
  return answer;
}

export function rejectedInterceptorWithActivityIndicator(failure: AxiosError): Promise<never> {
  end(failure.config);
  return Promise.reject(failure);
}
