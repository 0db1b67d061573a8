import * as own from './ownServices/performance';
import { ignoringErrors, performanceLibrary } from './vendors';

/**
 * Encodes characters that aren't allowed in addresses, because phones reject such addresses. Doesn't encode existing
 * escape sequences, such as "%20", a second time.
 */
const addressOf = (url: string) => encodeURI(url.split('?')[0] ?? '').replaceAll('%25', '%');

/** Measures a request. Leaves out the query, which may contain personal data. */
export function startHttpMetric(url: string, method: string): own.HttpMetric {
  const library = performanceLibrary();
  if (!library) return own.startHttpMetric(url, method);
  type Method = Parameters<typeof library.httpMetric>[2];
  let metric: ReturnType<typeof library.httpMetric> | undefined;
  ignoringErrors(() => {
    metric = library.httpMetric(library.getPerformance(), addressOf(url), method.toUpperCase() as Method);
    metric.start();
  });
  return {
    finish: (status) =>
      ignoringErrors(() => {
        // Use 0 if there was no response: the library warns if the status is missing.
        metric?.setHttpResponseCode(status ?? 0);
        metric?.stop();
      }),
  };
}
