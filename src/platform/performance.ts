import * as own from './ownServices/performance';
import { performanceLibrary, quietly } from './vendors';

/** Phones accept an address only when all of its characters are allowed; what is encoded already stays so. */
const addressOf = (url: string) => encodeURI(url.split('?')[0] ?? '').replaceAll('%25', '%');

/** Measures one request. Its query stays out: it may hold a code or a name. */
export function startHttpMetric(url: string, method: string): own.HttpMetric {
  const library = performanceLibrary();
  if (!library) return own.startHttpMetric(url, method);
  type Method = Parameters<typeof library.httpMetric>[2];
  let metric: ReturnType<typeof library.httpMetric> | undefined;
  quietly(() => {
    metric = library.httpMetric(library.getPerformance(), addressOf(url), method.toUpperCase() as Method);
    metric.start();
  });
  return {
    finish: (status) =>
      quietly(() => {
        // Zero when none came: the library warns of a missing one.
        metric?.setHttpResponseCode(status ?? 0);
        metric?.stop();
      }),
  };
}
