import { configureStore } from '@reduxjs/toolkit';

import { useBFFContentCategory, useBFFContentHome } from '@/services/content/client';
import { fetchCategoriesScreen, fetchDraftScreen, fetchHomeScreen } from '@/services/content/content';
import type { CmsPanel } from '@/services/content/translators';
import { HttpService } from '@/services/http/HttpService';
import { store } from '@/store';
import { overrideIsLoggedIn } from '@/store/authentication/AuthenticationSlice';
import { LoginStatus } from '@/store/authentication/loginStatus';
import { rootReducer } from '@/store/rootReducer';
import { fetchCategoriesFromCMS } from '@/store/shop/topCategories';

import { filterHomeCarouselPanel, getPanels } from '.';
import { getChangesets, setChangesetId, setLanguage, setToggle } from './draftMode';

jest.mock('@/services/content/client', () => ({
  ...jest.requireActual('@/services/content/client'),
  useBFFContentHome: jest.fn(),
  useBFFContentCategory: jest.fn(),
}));
jest.mock('@/services/content/content', () => ({
  fetchHomeScreen: jest.fn(async () => []),
  fetchDraftScreen: jest.fn(async () => []),
  fetchCategoriesScreen: jest.fn(async () => ({ panels: [] })),
  fetchChangesets: jest.fn(async () => [{ label: 'Spring', value: '7' }]),
}));

const switchBackend = (isOn: boolean) =>
  [useBFFContentHome, useBFFContentCategory].forEach((source) => jest.mocked(source).mockReturnValue(isOn));
const types = (panels: readonly CmsPanel[]) => panels.map(({ panel_type }) => panel_type);
const panels = (...kinds: string[]) => kinds.map((panel_type) => ({ panel_type })) as CmsPanel[];

/** Creates a separate store in which a draft is selected. */
function withDraft({ loggedIn = true, language = 'fr-CA' } = {}) {
  const auth = { ...store.getState().auth, loginStatus: loggedIn ? LoginStatus.LOGGED : LoginStatus.NONE };
  const own = configureStore({ reducer: rootReducer, preloadedState: { auth } });
  own.dispatch(setToggle(true));
  own.dispatch(setChangesetId('7'));
  own.dispatch(setLanguage(language));
  return own;
}

const answerOlderPage = (data: unknown) => jest.spyOn(HttpService, 'get').mockResolvedValue({ data });

beforeEach(() => {
  jest.clearAllMocks();
  switchBackend(true);
});

it.each([
  // content → result for members, result for guests
  [
    ['CAROUSEL', 'GUEST_CAROUSEL', 'FOOTER'],
    ['CAROUSEL', 'FOOTER'],
    ['GUEST_CAROUSEL', 'FOOTER'],
  ],
  [['GUEST_CAROUSEL'], ['GUEST_CAROUSEL'], ['GUEST_CAROUSEL']],
  [['CAROUSEL'], ['CAROUSEL'], ['CAROUSEL']],
])('picks the hero carousels for members and guests if the content contains %s', (content, members, guests) => {
  expect(types(filterHomeCarouselPanel(panels(...content), true))).toEqual(members);
  expect(types(filterHomeCarouselPanel(panels(...content), false))).toEqual(guests);
});

it("shows the members' carousel when the customer signs in while the panels are loading", async () => {
  const { dispatch, getState } = withDraft({ loggedIn: false });
  jest.mocked(fetchHomeScreen).mockResolvedValueOnce(panels('CAROUSEL', 'GUEST_CAROUSEL'));
  const loading = dispatch(getPanels());
  dispatch(overrideIsLoggedIn(true));
  await loading;
  expect(types(getState().homeCMS.panels)).toEqual(['CAROUSEL']);
});

it('shows a draft only to signed-in editors who have chosen both draft and language', async () => {
  for (const published of [withDraft({ loggedIn: false }), withDraft({ language: '' })]) {
    await published.dispatch(getPanels());
    await published.dispatch(fetchCategoriesFromCMS());
  }
  expect(fetchHomeScreen).toHaveBeenCalledTimes(2);
  expect(jest.mocked(fetchCategoriesScreen).mock.calls).toEqual([[], []]);

  const { dispatch } = withDraft();
  await dispatch(getPanels());
  await dispatch(fetchCategoriesFromCMS());
  expect(fetchDraftScreen).toHaveBeenCalledWith('7', 'fr-CA');
  expect(fetchCategoriesScreen).toHaveBeenLastCalledWith('7', 'fr-CA');
});

it('loads panels and categories from the older content pages while the content backend is off, even if a draft is selected', async () => {
  switchBackend(false);
  const { dispatch, getState } = withDraft();
  const ranks = (...list: number[]) => list.map((panel_rank) => ({ panel_rank, panel_type: 'FULL_PANEL' }));
  answerOlderPage({ panels: ranks(3, 1, 2) });
  await dispatch(getPanels());
  expect(getState().homeCMS).toMatchObject({ status: 'SUCCESS', panels: ranks(1, 2, 3) });

  answerOlderPage({
    panels: [
      { panel_rank: 2, category_id: 'tops', category_name: 'Tops', panel_key: 'b' },
      { panel_rank: 1, category_id: 'new', category_name: 'New', panel_key: 'a' },
    ],
  });
  await dispatch(fetchCategoriesFromCMS());
  expect(getState().topCategories.categories).toEqual([
    { categoryId: 'new', name: 'New', categoryKey: 'a' },
    { categoryId: 'tops', name: 'Tops', categoryKey: 'b' },
  ]);
  await dispatch(getChangesets());
  expect(getState().draftMode).toMatchObject({ status: 'SUCCESS', changesetList: null });
});

it('keeps panels without a rank in their place, and keeps all panels when a reload fails', async () => {
  const { dispatch, getState } = withDraft({ loggedIn: false });
  const content = [
    { panel_type: 'GUEST_CAROUSEL' },
    { panel_type: 'FULL_PANEL', panel_rank: 2 },
    { panel_type: 'BANNER' },
    { panel_type: 'FOOTER', panel_rank: 4 },
  ] as CmsPanel[];
  jest.mocked(fetchHomeScreen).mockResolvedValueOnce(content).mockRejectedValueOnce(new Error('offline'));
  await dispatch(getPanels());
  expect(getState().homeCMS.panels).toEqual(content);
  await dispatch(getPanels());
  expect(getState().homeCMS).toMatchObject({ panels: content, status: 'ERROR', error: 'offline' });
});
