import type { InspirationGallery } from '@/domain/visualSearch';
import type { CmsCategoryPage, CmsPanel } from '@/services/content/translators';
import { HttpService } from '@/services/http/HttpService';
import {
  getCategoryContentURL,
  getCategoryStoriesURL,
  getShopHomeContentURL,
  getSyteContentURL,
} from '@/utilities/webAddresses';

/** One story category of the brand's web site. */
export interface StoryCategory {
  categoryId: string;
  categoryName: string;
  storyIconUrl: string;
}

export const fetchHomeContent = () => HttpService.get<{ panels?: CmsPanel[] }>(getShopHomeContentURL());

export const fetchCategoryContent = () => HttpService.get<CmsCategoryPage>(getCategoryContentURL());

export const fetchInstragramStoriesContent = () =>
  HttpService.get<{ storyCategories?: StoryCategory[] }>(getCategoryStoriesURL());

/** What the visual-search gallery shows. */
export const fetchSyteContent = async (): Promise<Partial<InspirationGallery> | undefined> =>
  (await HttpService.get<Partial<InspirationGallery> | undefined>(getSyteContentURL())).data;
