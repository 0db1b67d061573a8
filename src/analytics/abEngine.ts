import { getBuildSetting } from '@/config/buildSettings';
import type { ShopProduct } from '@/domain/product';
import { withActivityIndicator } from '@/services/http/activityIndicator';
import { HttpService } from '@/services/http/HttpService';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

interface Hit {
  Hits: 1;
  ValueCapture?: number;
}

/** Send an empty object to start a visit. */
export interface VisitBody {
  visits?: { AsmtCounted: (string | number)[]; Data?: Record<string, Hit> }[];
}

export interface Metric {
  ID: number;
  Name: string;
}

export interface Campaign {
  Name?: string;
  Metrics?: Metric[];
  /** The values are product ids. */
  VariationGroup_LiveVariables?: Record<string, string>;
}

export function fetchSiteSpect<Answer>(body: VisitBody) {
  // When a visit starts, the keys of the response are variation groups, and the values can be null. By default, the
  // HTTP client would remove null values together with their keys.
  const options = body.visits ? undefined : { parseReviver: (_name: string, value: unknown) => value };
  return HttpService.post<Answer>(getBuildSetting('SITE_SPECT_ENGINE_API') ?? '', body, options);
}

/** Loads products in the order of `productIds`. Leaves out products that can't be loaded. Never rejects. */
export async function fetchItemsForHomeCarousel(productIds: readonly string[]): Promise<{ data: ShopProduct[] }> {
  const answers = await Promise.allSettled(
    productIds.map(async (id) => {
      const { data } = await OCAPI.get<{ data?: ShopProduct[] }>(`/products/(${pathSegment(id)})`, {
        ...withActivityIndicator(false),
        params: { expand: 'variations,images,prices,availability,promotions', all_images: true },
      });
      return data.data ?? [];
    }),
  );
  return { data: answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : [])) };
}
