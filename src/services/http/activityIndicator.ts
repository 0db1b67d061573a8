import type { AxiosError, AxiosRequestConfig, AxiosResponse, InternalAxiosRequestConfig } from 'axios';

import { uuid } from '@/platform/uuid';
import { QAV } from '@/runtime/QAV';

import { isSwitchedOn } from './switches';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Names the request among those that keep the activity overlay up. */
    requestId?: string;
  }
}

/** Request options that show the activity overlay while the request runs, or keep it silent. */
export const withActivityIndicator = (isShown = true) => ({
  headers: { 'qav-show-network-spinner': isShown },
});

/** Keeps the activity overlay up for several requests, and for what lies between them. */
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
  if (isSwitchedOn(request, 'qav-show-network-spinner')) {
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
