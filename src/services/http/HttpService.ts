import type { AxiosInstance } from 'axios';

import {
  rejectedInterceptorWithActivityIndicator,
  requestInterceptorWithActivityIndicator,
  responseInterceptorWithActivityIndicator,
} from './activityIndicator';
import { createClient, type RequestOptions } from './client';
import {
  rejectedInterceptorWithFirebasePerf,
  requestInterceptorWithFirebasePerf,
  responseInterceptorWithFirebasePerf,
} from './performance';

/** Creates a client that measures its requests and can show the activity overlay. */
export function createMeasuredClient(options?: RequestOptions): AxiosInstance {
  const client = createClient(options);
  client.interceptors.request.use(requestInterceptorWithFirebasePerf);
  client.interceptors.request.use(requestInterceptorWithActivityIndicator);
  client.interceptors.response.use(responseInterceptorWithFirebasePerf, rejectedInterceptorWithFirebasePerf);
  client.interceptors.response.use(responseInterceptorWithActivityIndicator, rejectedInterceptorWithActivityIndicator);
  return client;
}

/** HTTP client for absolute URLs of external services. */
export const HttpService = createMeasuredClient();
