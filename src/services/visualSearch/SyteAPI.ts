import { getBuildSetting } from '@/config/buildSettings';
import { isUSA } from '@/config/country';
import { getLanguage, getLocaleForSalesforce } from '@/localisation/locale';
import { createMeasuredClient } from '@/services/http/HttpService';

/** HTTP client of the visual search service. */
export const SyteAPI = createMeasuredClient({ baseURL: getBuildSetting('SYTE_BASE_URL') });

/** Name of the service's product catalogue for the build's country and the app's language. */
const getFeed = () => `${getBuildSetting('SYTE_FEED') ?? ''}${isUSA() ? '' : `_${getLanguage()}`}`;

SyteAPI.interceptors.request.use((request) => {
  // The service expects this content type even if the body is JSON.
  request.headers.set('Content-Type', 'text/plain');
  request.params = {
    ...request.params,
    locale: request.params?.locale || getLocaleForSalesforce(),
    account_id: getBuildSetting('SYTE_ACCOUNT_ID'),
    sig: getBuildSetting('SYTE_SIGNATURE'),
    feed: getFeed(),
  };
  return request;
});
