import type { FlagList } from '@/config/remoteConfig';
import { LogService } from '@/runtime/LogService';

import { ApiGo } from './http/ApiGo';

/** The gateway's flag list. One page holds them all. */
export async function getAllFeatureFlags(
  count = 200,
  start = 0,
  path = '/gcf/salesforceDataFeatureFlags',
): Promise<FlagList> {
  try {
    const { data } = await ApiGo.post<FlagList>(path, {
      count,
      query: { bool_query: { must: [] } },
      select: '(**)',
      start,
    });
    return data;
  } catch (error) {
    LogService.error('Feature Flags Service', 'Error fetching feature flags', error);
    throw error;
  }
}
