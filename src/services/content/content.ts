import { isTovrin } from '@/config/brand';
import { getLocaleForSalesforce } from '@/localisation/locale';
import { LogService } from '@/runtime/LogService';

import { sessionHooks } from '../sessionHooks';
import { Storefront } from './blocks';
import {
  queryCategoriesScreen,
  queryChangesets,
  queryDraftScreen,
  queryFeatureFlags,
  queryHomeScreen,
  queryUserRoles,
} from './client';
import {
  type ChangesetOption,
  type CmsCategoryPage,
  type CmsPanel,
  translateChangesets,
  translateFeatureFlags,
  translateHomeScreen,
  translateTopCategories,
} from './translators';

export const getStoreFront = (): Storefront => (isTovrin() ? Storefront.Tovrin : Storefront.Kestrine);

async function logged<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    LogService.error('BFFClient', `${name} failed`, error);
    throw error;
  }
}

const userAttributes = () => sessionHooks().getUserAttributes();

export const fetchHomeScreen = (): Promise<CmsPanel[]> =>
  logged('fetchHomeScreen', async () => {
    const attributes = await userAttributes();
    const { data } = await queryHomeScreen(getStoreFront(), getLocaleForSalesforce(), attributes);
    return translateHomeScreen(data?.screen);
  });

export const fetchDraftScreen = (changeset: string, locale: string): Promise<CmsPanel[]> =>
  logged('fetchDraftScreen', async () => {
    const { data } = await queryDraftScreen(getStoreFront(), locale, await userAttributes(), changeset);
    return translateHomeScreen(data?.screen);
  });

export const fetchCategoriesScreen = (changeset?: string, locale?: string): Promise<CmsCategoryPage> =>
  logged('fetchCategoryScreen', async () => {
    const { data } = await queryCategoriesScreen(
      getStoreFront(),
      locale || getLocaleForSalesforce(),
      await userAttributes(),
      changeset,
    );
    return translateTopCategories(data?.screen);
  });

export const fetchChangesets = (): Promise<ChangesetOption[]> =>
  logged('fetchChangesets', async () => {
    const { data } = await queryChangesets();
    if (!data?.changesets) throw new Error('The answer has no changesets.');
    return translateChangesets(data.changesets);
  });

export const fetchFeatureFlags = (flagKeys: string[]): Promise<Record<string, string | boolean>> =>
  logged('fetchFeatureFlags', async () => {
    const { data } = await queryFeatureFlags(flagKeys, await userAttributes());
    if (!data?.flags) throw new Error('The answer has no flags.');
    return translateFeatureFlags(data.flags);
  });

export const fetchUserRoles = (): Promise<string[] | undefined> =>
  logged('fetchUserRoles', async () => (await queryUserRoles()).data?.currentUser?.roles);
