import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { TAB, type Tab } from '@/constants/navigation';
import { getCategories, type ParentCategoryEntry, type SubCategoryEntry } from '@/services/product/categories';
import { handleResponses, type WithRequests } from '@/store/requests';
import { STATUS, type Status } from '@/store/status';

export type { ParentCategoryEntry, SubCategoryEntry };

/** A tab's current position in the category tree. */
export interface TabCategoryState {
  /** The category whose products the tab's list shows. */
  categoryId: string;
  categoryName: string;
  /** The category loaded last, followed by its children. Children that are hidden in menus are left out. */
  subCategories: SubCategoryEntry[];
  /** Path to the category loaded last, without the root of the catalogue. */
  parentCategoryTree: ParentCategoryEntry[];
  /** The category where the customer entered the tree. Back navigation ends here. */
  openingTopCategoryId: string;
  /** Set while the category of an opened link or scanned tag is loading, or after loading it failed. */
  awaited?: AwaitedCategory;
}

interface AwaitedCategory {
  /** Id of the linked product whose category is needed. */
  productId?: string;
  categoryId?: string;
  failure?: 'gone' | 'unreachable';
}

interface SubCategoriesState extends WithRequests, Record<Tab, TabCategoryState> {
  status: Status;
  /** The tab for which a category was last loaded. */
  currentTab: Tab;
  error: string;
}

const emptyTab: TabCategoryState = {
  categoryId: '',
  categoryName: '',
  subCategories: [],
  parentCategoryTree: [],
  openingTopCategoryId: '',
};

const initialState: SubCategoriesState = {
  requests: {},
  home: emptyTab,
  shop: emptyTab,
  loyalty: emptyTab,
  status: STATUS.DEFAULT,
  currentTab: TAB.HOME,
  error: '',
};

interface CategoryToLoad {
  categoryId: string;
  tab: Tab;
  /** Whether a link opened the category. If so, the tab's list shows the products of the category. */
  isForDeeplinking?: boolean;
  isFromTagScanner?: boolean;
}

type LoadedCategory = Omit<TabCategoryState, 'openingTopCategoryId' | 'awaited'>;

const GONE = 'The shop has no such category.';

/** Whether the category was opened by a link or a scanned tag. The tab's old category must then disappear at once. */
const isEntered = ({ isForDeeplinking, isFromTagScanner }: CategoryToLoad) => isForDeeplinking || isFromTagScanner;

/** Loads a category with its children and its path from the root. The dispatched promise never rejects. */
export const fetchSubCategories = createAsyncThunk<LoadedCategory | undefined, CategoryToLoad>(
  'subCategories/getCategories',
  async ({ categoryId }) => {
    const loaded = await getCategories(categoryId);
    if (!loaded) throw new Error(loaded === null ? GONE : 'The category could not be loaded.');
    const { categories: subCategories, parentCategoryTree } = loaded;
    const category = subCategories.find((entry) => entry.categoryId === categoryId);
    return category && { subCategories, parentCategoryTree, categoryId, categoryName: category.name };
  },
);

/** Makes the app ignore a pending request of the tab, after the customer has left it or chosen another category. */
function forgetLoading(state: SubCategoriesState, tab: Tab): void {
  delete state.requests[tab];
  if (state.status === STATUS.FETCHING && !Object.keys(state.requests).length) state.status = STATUS.DEFAULT;
}

export const subCategoriesSlice = createSlice({
  name: 'subCategories',
  initialState,
  reducers: {
    updateCategoryId(state, { payload }: PayloadAction<{ tab: Tab; categoryId: string; categoryName: string }>) {
      forgetLoading(state, payload.tab);
      state[payload.tab].categoryId = payload.categoryId;
      state[payload.tab].categoryName = payload.categoryName;
      delete state[payload.tab].awaited;
    },
    /** Empties the tab before the category of an opened link is loaded. */
    awaitCategory(state, { payload }: PayloadAction<{ tab: Tab; productId?: string }>) {
      forgetLoading(state, payload.tab);
      state[payload.tab] = { ...emptyTab, awaited: { productId: payload.productId } };
    },
    resetTabSubcategories(state, { payload }: PayloadAction<{ tab: Tab }>) {
      forgetLoading(state, payload.tab);
      state[payload.tab] = emptyTab;
    },
  },
  extraReducers: (builder) => {
    handleResponses(builder, fetchSubCategories, {
      kind: ({ tab }) => tab,
      status: 'status',
      started: (state, { meta: { arg } }) => {
        if (isEntered(arg)) state[arg.tab] = { ...emptyTab, awaited: { categoryId: arg.categoryId } };
      },
      answered: (state, { payload, meta: { arg } }) => {
        const tab = state[arg.tab];
        if (!payload) {
          if (tab.awaited) tab.awaited.failure = 'gone';
          return;
        }
        state.currentTab = arg.tab;
        if (!tab.parentCategoryTree.length) tab.openingTopCategoryId = payload.categoryId;
        tab.subCategories = payload.subCategories;
        tab.parentCategoryTree = payload.parentCategoryTree;
        if (isEntered(arg)) {
          tab.categoryId = payload.categoryId;
          tab.categoryName = payload.categoryName;
          delete tab.awaited;
        }
      },
      failed: (state, { error, meta: { arg } }) => {
        state.error = error.message ?? '';
        const { awaited } = state[arg.tab];
        if (awaited) awaited.failure = error.message === GONE ? 'gone' : 'unreachable';
      },
    });
  },
});

export const { updateCategoryId, awaitCategory, resetTabSubcategories } = subCategoriesSlice.actions;
