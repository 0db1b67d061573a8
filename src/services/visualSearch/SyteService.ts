import type { OfferedProduct } from '@/domain/visualSearch';
import { describeFailure } from '@/runtime/failures';

import { SyteAPI } from './SyteAPI';

/** The service wraps its lists in an object with a single member of any name. */
function listIn<Entry>(answer: unknown): Entry[] {
  const [list] = Object.values((answer ?? {}) as Record<string, unknown>);
  return Array.isArray(list) ? (list as Entry[]) : [];
}

/** Never rejects: a failed request yields an empty list. */
export const SyteService = {
  /** What the service recommends to a visitor who has opened these products. */
  async getSelectedForYou(openedSkus: readonly string[], visitorId: string): Promise<OfferedProduct[]> {
    try {
      const visitor = { session_skus: openedSkus, user_uuid: visitorId, model_version: 'A' };
      return listIn((await SyteAPI.post<unknown>('/personalization?fields=*', visitor)).data);
    } catch (error) {
      console.log('SyteService', describeFailure(error));
      return [];
    }
  },
};
