/*
 * Loads screens, drafts, feature flags and user roles from the content backend and returns them in
 * the form that the app uses. The screen and flag requests first await the user attributes of the
 * session, then send the query and pass one part of `data` to a translator. All requests run
 * inside `request`, so an error in the attributes, the query or the translation reaches `logged`
 * under the name of that request.
 */
import { isTovrin } from '@/config/brand';
import { getLocaleForSalesforce } from '@/localisation/locale';

import { logged } from '../logged';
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

const request = <Result>(name: string, work: () => Promise<Result>) => logged('BFFClient', `${name} failed`, work);

const userAttributes = () => sessionHooks().getUserAttributes();

export const fetchHomeScreen = (): Promise<CmsPanel[]> =>
  request('fetchHomeScreen', async () => {
    const attributes = await userAttributes();
    const { data } = await queryHomeScreen(getStoreFront(), getLocaleForSalesforce(), attributes);
    // A response without a screen gives an empty list here, not an error.
    return translateHomeScreen(data?.screen);
  });

/**
 * The caller chooses the locale, so a draft can be previewed in another language than the app's
 * own.
 */
export const fetchDraftScreen = (changeset: string, locale: string): Promise<CmsPanel[]> =>
  request('fetchDraftScreen', async () => {
    const { data } = await queryDraftScreen(getStoreFront(), locale, await userAttributes(), changeset);
    return translateHomeScreen(data?.screen);
  });

/**
 * An empty `locale` also falls back to the app's locale, because `||` treats it like a missing
 * one.
 */
export const fetchCategoriesScreen = (changeset?: string, locale?: string): Promise<CmsCategoryPage> =>
  request('fetchCategoryScreen', async () => {
    const { data } = await queryCategoriesScreen(
      getStoreFront(),
      locale || getLocaleForSalesforce(),
      await userAttributes(),
      changeset,
    );
    return translateTopCategories(data?.screen);
  });

export const fetchChangesets = (): Promise<ChangesetOption[]> =>
  request('fetchChangesets', async () => {
    const { data } = await queryChangesets();
    // An empty list passes this check and gives no options. Only a missing or null list throws.
    if (!data?.changesets) throw new Error('The response contains no changesets.');
    return translateChangesets(data.changesets);
  });

export const fetchFeatureFlags = (flagKeys: string[]): Promise<Record<string, string | boolean>> =>
  request('fetchFeatureFlags', async () => {
    const { data } = await queryFeatureFlags(flagKeys, await userAttributes());
    if (!data?.flags) throw new Error('The response contains no flags.');
    return translateFeatureFlags(data.flags);
  });

/**
 * Resolves with undefined if the response has no current user; it doesn't throw as the flag and
 * changeset requests do.
 */
export const fetchUserRoles = (): Promise<string[] | undefined> =>
  request('fetchUserRoles', async () => (await queryUserRoles()).data?.currentUser?.roles);
