import * as own from './ownServices/performance';
import { performanceLibrary, quietly } from './vendors';

/** Measures one request. Its query stays out: it may hold a code or a name. */
export function startHttpMetric(url: string, method: string): own.HttpMetric {
  const library = performanceLibrary();
  if (!library) return own.startHttpMetric(url, method);
  type Method = Parameters<typeof library.httpMetric>[2];
  let metric: ReturnType<typeof library.httpMetric> | undefined;
  quietly(() => {
    metric = library.httpMetric(library.getPerformance(), url.split('?')[0] ?? '', method.toUpperCase() as Method);
    metric.start();
  });
  return {
    finish: (status) =>
      quietly(() => {
        metric?.setHttpResponseCode(status ?? null);
        metric?.stop();
      }),
  };
}
