import type { BadgeDefinition } from '@/domain/product';
import { getLocaleForSalesforce } from '@/localisation/locale';

import { ApiGo } from '../http/ApiGo';
import { asNumber, asText, listOf } from '../http/responseFields';

interface ShopBadge {
  key_value_string: string;
  c_rank: number;
  c_mobileAppText: string;
}

const readBadges = listOf<ShopBadge>('badge', { key_value_string: asText, c_rank: asNumber, c_mobileAppText: asText });

export const ProductBadgesService = {
  /** Loads all badges that products can have, sorted by rank. */
  async getAll(): Promise<BadgeDefinition[]> {
    const { data } = await ApiGo.post<{ hits?: unknown } | undefined>(
      '/gcf/salesforceDataBadgesRanking',
      { count: 200, query: { bool_query: { must: [] } }, select: '(**)', start: 0 },
      { params: { locale: getLocaleForSalesforce() } },
    );
    return readBadges(data?.hits)
      .map(({ key_value_string, c_rank, c_mobileAppText }) => ({
        name: key_value_string,
        rank: c_rank,
        badgeText: c_mobileAppText,
      }))
      .sort((a, b) => a.rank - b.rank);
  },
};
