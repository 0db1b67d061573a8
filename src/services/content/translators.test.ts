/*
 * Checks how the translators turn responses of the content backend into panels, categories, draft
 * options and flag values. The tests pass small hand-made blocks and compare the fields that
 * matter. `LogService.error` is replaced by a mock that all tests share, so a test can also check
 * which problems were reported.
 */
import { LogService } from '@/runtime/LogService';

import type { CategoryListBlock, ContentScreen, HomeBlock } from './blocks';
import { translateChangesets, translateFeatureFlags, translateHomeScreen, translateTopCategories } from './translators';

const logged = jest.spyOn(LogService, 'error').mockImplementation(() => undefined);
// Forgets the recorded calls but keeps the empty implementation. Otherwise the exact list of
// messages expected below could contain calls from earlier tests.
beforeEach(() => logged.mockClear());

/**
 * The casts let a test pass incomplete blocks and types that `HomeBlock` doesn't know.
 */
const home = (...blocks: object[]): ContentScreen<HomeBlock> => ({ blocks: blocks as HomeBlock[] });
const categories = (...blocks: object[]): ContentScreen<CategoryListBlock> => ({
  blocks: blocks as CategoryListBlock[],
});
const category = { __typename: 'CategoryLinkModel', categoryId: 'new', categoryName: 'New' };

// The second call to action, "Later", must leave no trace in the panel.
test('takes the texts and the link of a panel from its first call to action', () => {
  const ctas = [{ title: 'New in', description: 'Now', textColor: 'Dark', link: category }, { title: 'Later' }];
  expect(translateHomeScreen(home({ __typename: 'PanelModel', id: '1', backgroundMedia: 'a.png', ctas }))).toEqual([
    expect.objectContaining({
      panel_id: '1',
      panel_type: 'FULL_PANEL',
      panel_rank: 1,
      panel_size: 'MEDIUM',
      image_url: 'a.png',
      title: 'New in',
      panel_text: 'Now',
      textColor: 'Dark',
      action_type: 'CATEGORY',
      action_target: 'new',
      category_name: 'New',
    }),
  ]);
});

test('keeps the order of the blocks and leaves out unknown types', () => {
  const panels = translateHomeScreen(
    home(
      { __typename: 'SocialMediaModel' },
      { __typename: 'HeroCarouselModel', isGuestCarousel: true, items: [] },
      { __typename: 'FromTheFutureModel' },
      { __typename: 'FooterModel', items: [{ link: { __typename: 'ExternalLinkModel', url: 'x', text: 'Help' } }] },
    ),
  );
  // The footer is the third panel but has rank 4, because ranks count all blocks of the response,
  // including the unknown one that was left out. Carousels have no rank.
  expect(panels.map(({ panel_type, panel_rank }) => [panel_type, panel_rank])).toEqual([
    ['SOCIAL_MEDIA', 1],
    ['GUEST_CAROUSEL', undefined],
    ['FOOTER', 4],
  ]);
  expect(panels[2]).toMatchObject({ footerItems: [{ label: 'Help', item_url: 'x' }] });
  expect(translateHomeScreen(undefined)).toEqual([]);
});

test('shows a panel without a link and logs the error', () => {
  const [panel] = translateHomeScreen(home({ __typename: 'PanelModel', size: 'Huge' }));
  expect(panel).toMatchObject({ action_type: '', action_target: '', panel_size: undefined });
  // The messages follow the order in which `cta` works: first the missing call to action, then the
  // type and the target of its missing link.
  expect(logged.mock.calls.map(([, message]) => message)).toEqual(['cta', 'getActionType', 'getActionTarget']);
});

// The screen link at position 0 is left out but counted, so the first category gets rank 2 and key
// "new1". Both categories have the id "new"; only the position keeps their keys distinct.
test("reads the top categories from the first block, and uses the link's name for a category without a name", () => {
  const nameless = { ...category, categoryName: undefined, name: 'Just in' };
  const list = { __typename: 'CategoryListModel', items: [{ __typename: 'ScreenLinkModel' }, category, nameless] };
  const { panels } = translateTopCategories(categories(list));
  expect(panels.map(({ panel_rank, panel_key, category_name }) => [panel_rank, panel_key, category_name])).toEqual([
    [2, 'new1', 'New'],
    [3, 'new2', 'Just in'],
  ]);
  // A category list in the second block is ignored.
  expect(translateTopCategories(categories({ __typename: 'HeroCarouselModel' }, list)).panels).toEqual([]);
});

// The numeric ids come back as text, as the options require.
test('sorts drafts from newest to oldest', () => {
  const changesets = [
    { id: 7, name: 'Spring', savedAt: '2026-01-05T10:00:00Z' },
    { id: 8, name: 'Summer', savedAt: '2026-01-05T11:00:00Z' },
  ];
  expect(translateChangesets(changesets)).toEqual([
    { label: 'Summer', value: '8' },
    { label: 'Spring', value: '7' },
  ]);
});

// An enabled flag with an empty value becomes true, and a disabled flag ignores its value.
test.each([
  [true, 'blue', 'blue'],
  [true, '', true],
  [false, 'blue', false],
])('translates a flag with enabled=%p and value %p to %p', (enabled, value, expected) => {
  expect(translateFeatureFlags([{ key: 'F', enabled, variables: [{ key: 'v', value }] }])).toEqual({ F: expected });
});
