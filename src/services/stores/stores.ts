import { BRAND } from '@/constants/app';
import type { StoreCountry } from '@/domain/stores';
import { withActivityIndicator } from '@/services/http/activityIndicator';
import { ApiGo } from '@/services/http/ApiGo';

/** Every store of the brand, in both countries. */
export async function getStores(): Promise<StoreCountry[]> {
  const { data } = await ApiGo.get<{ status?: string; countries?: StoreCountry[] }>('gcf/findStores/', {
    ...withActivityIndicator(false),
    params: { brand: BRAND },
  });
  // The gateway reports its own failures in a good answer.
  if (data.status === 'ERROR') throw new Error('The gateway could not list the stores');
  return data.countries ?? [];
}
