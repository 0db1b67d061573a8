import {
  ApolloClient,
  ApolloLink,
  CombinedGraphQLErrors,
  HttpLink,
  InMemoryCache,
  ServerError,
} from '@apollo/client/core';
import { SetContextLink } from '@apollo/client/link/context';
import { ErrorLink } from '@apollo/client/link/error';
import { from, switchMap } from 'rxjs';

import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { getItem } from '@/platform/keyValueStore';

import { commerceCloudRefresh } from '../commerceTokens';
import type {
  CategoryListBlock,
  Changeset,
  ContentFlag,
  ContentScreen,
  HomeBlock,
  Storefront,
} from './blocks';
import { CATEGORIES_SCREEN, CHANGESETS, CURRENT_USER, DRAFT_SCREEN, FLAGS, HOME_SCREEN } from './documents';

/** The one client of the content backend. */
export let client: ApolloClient | null = null;

const EXPIRED = 'Unauthorized';

/** GraphQL errors come with any status: a refusal may stand in the body of a failed answer. */
function isExpired(error: unknown): boolean {
  if (CombinedGraphQLErrors.is(error)) return error.errors.some(({ message }) => message === EXPIRED);
  if (!ServerError.is(error)) return false;
  try {
    const { errors } = JSON.parse(error.bodyText) as { errors?: { message?: string }[] };
    return errors?.some(({ message }) => message === EXPIRED) ?? false;
  } catch {
    return false;
  }
}

// Whatever the second try answers is the caller's answer, so nobody refreshes twice.
const renewToken = new ErrorLink(({ error, operation, forward }) => {
  if (!isExpired(error)) return undefined;
  const { sentToken } = operation.getContext() as { sentToken?: string };
  return from(commerceCloudRefresh(sentToken)).pipe(switchMap(() => forward(operation)));
});

const sendToken = new SetContextLink(async ({ headers }) => {
  const sentToken = (await getItem(StorageKeys.OCAPIAuthorizationToken)) ?? '';
  return { sentToken, headers: { ...headers, authorization: sentToken && `Bearer ${sentToken}` } };
});

/** Call it once the remote configuration is there: the address is read here and stays. */
export async function createBFFClient(): Promise<void> {
  client = new ApolloClient({
    link: ApolloLink.from([
      renewToken,
      sendToken,
      new HttpLink({
        uri: getSetting(RemoteConfigKeys.BFF_GRAPH_URL),
        // The body holds query, variables and name, and doesn't tell which library wrote it.
        enhancedClientAwareness: { transport: false },
      }),
    ]),
    cache: new InMemoryCache(),
    defaultOptions: { query: { fetchPolicy: 'no-cache' } },
    devtools: { enabled: true },
  });
}

export const hasBFFClient = () => client !== null;

function connected(): ApolloClient {
  if (!client) throw new Error('The GraphQL client is not initialised.');
  return client;
}

export type UserAttributes = { key: string; value: string }[];

export const queryHomeScreen = async (storefront: Storefront, locale: string, userAttributes: UserAttributes) =>
  connected().query<{ screen: ContentScreen<HomeBlock> }>({
    query: HOME_SCREEN,
    variables: { storefront, path: '/home', locale, userAttributes },
  });

export const queryDraftScreen = async (
  storefront: Storefront,
  locale: string,
  userAttributes: UserAttributes,
  changeset: string,
) =>
  connected().query<{ screen: ContentScreen<HomeBlock> }>({
    query: DRAFT_SCREEN,
    variables: { storefront, path: '/home', locale, userAttributes, changeset },
  });

export const queryCategoriesScreen = async (
  storefront: Storefront,
  locale: string,
  userAttributes: UserAttributes,
  changeset?: string,
) =>
  connected().query<{ screen: ContentScreen<CategoryListBlock> }>({
    query: CATEGORIES_SCREEN,
    variables: { storefront, path: '/categories', locale, userAttributes, ...(changeset && { changeset }) },
  });

export const queryChangesets = async () =>
  connected().query<{ changesets: Changeset[] }>({ query: CHANGESETS });

export const queryFeatureFlags = async (flagKeys: string[], userAttributes: UserAttributes) =>
  connected().query<{ flags: ContentFlag[] }>({ query: FLAGS, variables: { flagKeys, userAttributes } });

export const queryUserRoles = async () =>
  connected().query<{ currentUser?: { roles?: string[] } }>({ query: CURRENT_USER });

const isOn = (key: string) => getSetting(key) === 'true';

export const useBFFGraph = () => isOn(RemoteConfigKeys.USE_BFF);
export const useBFFContentHome = () =>
  isOn(RemoteConfigKeys.USE_BFF) && isOn(RemoteConfigKeys.USE_BFF_CONTENT_HOME);
export const useBFFContentCategory = () =>
  isOn(RemoteConfigKeys.USE_BFF) && isOn(RemoteConfigKeys.USE_BFF_CONTENT_CATEGORY);
