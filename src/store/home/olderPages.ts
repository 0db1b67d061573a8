import type { InspirationGallery } from '@/domain/visualSearch';
import type { CmsCategoryPage, CmsPanel } from '@/services/content/translators';
import { HttpService } from '@/services/http/HttpService';
import {
  getCategoryContentURL,
  getCategoryStoriesURL,
  getShopHomeContentURL,
  getSyteContentURL,
} from '@/utilities/webAddresses';

/** A category of stories on the brand's web site. */
export interface StoryCategory {
  categoryId: string;
  categoryName: string;
  storyIconUrl: string;
}

export const fetchHomeContent = () => HttpService.get<{ panels?: CmsPanel[] }>(getShopHomeContentURL());

export const fetchCategoryContent = () => HttpService.get<CmsCategoryPage>(getCategoryContentURL());

export const fetchInstragramStoriesContent = () =>
  HttpService.get<{ storyCategories?: StoryCategory[] }>(getCategoryStoriesURL());

/** Loads the content of the visual-search gallery. */
export const fetchSyteContent = async (): Promise<Partial<InspirationGallery> | undefined> =>
  (await HttpService.get<Partial<InspirationGallery> | undefined>(getSyteContentURL())).data;
