import type { FlagList } from '@/config/remoteConfig';

import { ApiGo } from './http/ApiGo';
import { logged } from './logged';

/** Loads the flag list from the gateway. One page is large enough for all flags. */
export function getAllFeatureFlags(
  count = 200,
  start = 0,
  path = '/gcf/salesforceDataFeatureFlags',
): Promise<FlagList> {
  return logged('Feature Flags Service', 'Error fetching feature flags', async () => {
    const { data } = await ApiGo.post<FlagList>(path, {
      count,
      query: { bool_query: { must: [] } },
      select: '(**)',
      start,
    });
    if (!Object.keys(data ?? {}).some((name) => name.startsWith('FF_'))) throw new Error('The response has no flags.');
    return data;
  });
}
