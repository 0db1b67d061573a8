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

/** A client whose requests are measured and can show the activity overlay. */
export function createMeasuredClient(options?: RequestOptions): AxiosInstance {
  const client = createClient(options);
  client.interceptors.request.use(requestInterceptorWithFirebasePerf);
  client.interceptors.request.use(requestInterceptorWithActivityIndicator);
  client.interceptors.response.use(responseInterceptorWithFirebasePerf, rejectedInterceptorWithFirebasePerf);
  client.interceptors.response.use(responseInterceptorWithActivityIndicator, rejectedInterceptorWithActivityIndicator);
  return client;
}

/** For absolute addresses of outside services. */
export const HttpService = createMeasuredClient();
