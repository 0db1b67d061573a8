import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { SKU_LENGTHS } from '@/constants/products';
import type { Product, ProductSku } from '@/domain/product';
import { isFrench } from '@/localisation/locale';
import type { ReviewSummary } from '@/services/product/reviews';
import { getWishlistCountDisplayValue } from '@/utilities/wishlistCounts';

import { type RequestHandle, STATUS, type Status } from '../status';
import { type SelectionPrices, setSelectedPrice } from './prices';
import { fetchOverallReviews, fetchProductAvailability, fetchProductWithColors } from './requests';

/** Views of the tag scanner. */
export const TagScannerState = {
  Offline: 'offline',
  Loading: 'loading',
  Camera: 'camera',
  NotFound: 'notfound',
  Unauthorized: 'unauthorized',
  Error: 'error',
} as const;
export type TagScannerState = (typeof TagScannerState)[keyof typeof TagScannerState];

export interface OverallReview extends Partial<ReviewSummary> {
  graphPercentage: number[];
  /** Absent until the summary has been asked for. */
  status?: Status;
}

/** What one product page shows. */
export interface ProductPageState {
  /** Id of this page in the stack. */
  page: number;
  /** The latest `fetchProduct` of this page; 0 when nothing was asked for. */
  call: number;
  isProductLoaded: boolean;
  areColorsProductLoaded: boolean;
  previousAvailability: RequestHandle | null;
  previousReviews: RequestHandle | null;
  previousColors: RequestHandle | null;
  product: Product | null;
  /** The product's colours by their ids, the shown one among them. */
  colorProducts: Record<string, Product>;
  selectedPrice: number | null;
  skuIdForUpdatedItem: string | null;
  selectedSkuId: string | null;
  selectedSize: string | null;
  /** Null for a product without lengths. */
  selectedLength: string | null;
  tagScannerState: TagScannerState;
  imageZoomedIn: boolean;
  currentCarouselIndex: number;
  overallReview: OverallReview;
  /** Optimistic heart state, shown until the shop has answered. */
  heartCountOptimistic: { count: number; loading: boolean; status: Status; in: boolean };
  status: Status;
  pocketSize: number;
}

export interface PDPState extends ProductPageState {
  /** The pages under this one, newest last. */
  pocket: ProductPageState[];
  pagesOpened: number;
}

const emptyPage: Omit<ProductPageState, 'page' | 'pocketSize'> = {
  call: 0,
  isProductLoaded: false,
  areColorsProductLoaded: false,
  previousAvailability: null,
  previousReviews: null,
  previousColors: null,
  product: null,
  colorProducts: {},
  selectedPrice: null,
  skuIdForUpdatedItem: null,
  selectedSkuId: null,
  selectedSize: null,
  selectedLength: SKU_LENGTHS.REGULAR,
  tagScannerState: TagScannerState.Loading,
  imageZoomedIn: false,
  currentCarouselIndex: 0,
  overallReview: { graphPercentage: [] },
  heartCountOptimistic: { count: 0, loading: false, status: STATUS.DEFAULT, in: false },
  status: STATUS.DEFAULT,
};

/** Page ids are never reused, so that a stale response for a closed page finds no page to change. */
const emptySlot = (pagesOpened: number): PDPState => ({
  ...emptyPage,
  page: pagesOpened,
  pocketSize: 0,
  pocket: [],
  pagesOpened,
});

// --- Finding the pages that a response belongs to

const allPages = (state: PDPState): ProductPageState[] => [state, ...state.pocket];

export const pageOf = (state: PDPState, page: number): ProductPageState | undefined =>
  allPages(state).find((one) => one.page === page);

const isOf = (product: Product | null, productId: string) =>
  product?.id === productId || product?.actualId === productId;

/** The pages that show a product; it may be open more than once. */
const pagesWith = (state: PDPState, productId: string) =>
  allPages(state).filter(({ product }) => isOf(product, productId));

/** Pages of which the product is a colour. */
const pagesWithColor = (state: PDPState, productId: string) =>
  allPages(state).filter(({ colorProducts }) => productId in colorProducts);

/** Pages and their colours hold the same product more than once: a change has to reach each of them. */
function updateProduct(state: PDPState, productId: string, change: (product: Product) => Product): void {
  for (const page of allPages(state)) {
    if (page.product?.id === productId) page.product = change(page.product);
    const color = page.colorProducts[productId];
    if (color) page.colorProducts[productId] = change(color);
  }
}

// --- Choosing a size

function select(page: ProductPageState, sku: ProductSku | undefined): void {
  page.selectedSkuId = sku?.skuId ?? null;
  page.selectedSize = sku?.size.value ?? null;
}

export interface SizeChoice {
  /** For a product with lengths the sku's id: the same size stands under every length. */
  productId: string;
  size?: string | null;
  skus?: Product['skus'];
  prices?: SelectionPrices;
}

function findSku({ productId, size, skus }: SizeChoice): ProductSku | undefined {
  if (!skus) return undefined;
  if (!Array.isArray(skus))
    return Object.values(skus)
      .flat()
      .find(({ skuId }) => skuId === productId);
  return skus.find(({ size: { value, label } }) => value === size || (isFrench() && label === size));
}

function getSelectedLength({ hasLengths, variationValues, lengths }: Product): string | null {
  if (!hasLengths) return null;
  const regular = lengths?.find(({ value }) => value === SKU_LENGTHS.REGULAR);
  return variationValues?.length || (regular ?? lengths?.[0])?.value || null;
}

/** Once the stock has loaded, resolves the selected size (or the only one) to a sku. */
function selectInStock(page: ProductPageState, product: Product, size: string | undefined): void {
  const { skus } = product;
  const isWanted = (sku: ProductSku) => sku.size.value === size || sku.size.value === page.selectedSize;
  if (!Array.isArray(skus)) {
    const sku = skus[page.selectedLength ?? '']?.find(isWanted);
    select(page, sku);
    // Without a match, fall back to the product's default length, which is then added to the bag.
    if (!sku) page.selectedLength = getSelectedLength(product);
    return;
  }
  page.selectedLength = null;
  const [only] = skus;
  if (only && skus.length === 1) {
    if (only.inventory?.stockLevel === 0) return;
    select(page, only);
    page.selectedPrice = setSelectedPrice(only, product);
    return;
  }
  select(page, skus.find(isWanted));
}

export const PDPSlice = createSlice({
  name: 'PDP',
  initialState: emptySlot(0),
  reducers: {
    startCall(state, { payload }: PayloadAction<{ page: number; call: number }>) {
      const page = pageOf(state, payload.page);
      if (!page) return;
      page.call = payload.call;
      if (page.status === STATUS.ERROR) page.status = STATUS.DEFAULT;
    },
    /** Loading failed while the page is still open. */
    productFailed(state, { payload }: PayloadAction<{ page: number }>) {
      const page = pageOf(state, payload.page);
      if (page) page.status = STATUS.ERROR;
    },
    receiveProduct(state, { payload }: PayloadAction<{ product: Product; page?: number }>) {
      const page = pageOf(state, payload.page ?? state.page);
      if (!page) return;
      page.product = payload.product;
      page.isProductLoaded = true;
    },
    receiveProductsWithColors(state, { payload }: PayloadAction<{ product: Product; page?: number }>) {
      const page = pageOf(state, payload.page ?? state.page);
      if (page) page.colorProducts[payload.product.id] = payload.product;
    },
    cleanProductsWithColors(state) {
      state.colorProducts = {};
      state.areColorsProductLoaded = false;
    },
    saveInventoryRequest(state, { payload }: PayloadAction<{ previousAvailability: RequestHandle; page?: number }>) {
      const page = pageOf(state, payload.page ?? state.page);
      if (page) page.previousAvailability = payload.previousAvailability;
    },
    saveColorsRequest(state, { payload }: PayloadAction<{ previousColors: RequestHandle; page?: number }>) {
      const page = pageOf(state, payload.page ?? state.page);
      if (page) page.previousColors = payload.previousColors;
    },
    saveReviewsRequest(state, { payload }: PayloadAction<{ previousReviews: RequestHandle; page?: number }>) {
      const page = pageOf(state, payload.page ?? state.page);
      if (page) page.previousReviews = payload.previousReviews;
    },
    pushInPocket(state) {
      const { pocket, pagesOpened, ...page } = state;
      return {
        ...emptyPage,
        page: pagesOpened + 1,
        pocketSize: page.pocketSize + 1,
        pocket: [...pocket, page],
        pagesOpened: pagesOpened + 1,
      };
    },
    restoreFromPocket(state) {
      const below = state.pocket.at(-1);
      return below && { ...below, pocket: state.pocket.slice(0, -1), pagesOpened: state.pagesOpened };
    },
    cleanProduct: ({ pagesOpened }) => emptySlot(pagesOpened + 1),
    selectSize(state, { payload }: PayloadAction<SizeChoice & { page?: number }>) {
      const page = pageOf(state, payload.page ?? state.page);
      if (!page) return;
      const sku = findSku(payload);
      if (!sku) {
        page.status = STATUS.ERROR;
        return;
      }
      select(page, sku);
      page.selectedPrice = setSelectedPrice(sku, payload.prices);
    },
    selectLength(state, { payload }: PayloadAction<string>) {
      state.selectedLength = payload;
      select(state, undefined);
    },
    cleanSelectSize(state) {
      select(state, undefined);
      state.selectedPrice = null;
    },
    initialiseIsInWishlist(state, { payload }: PayloadAction<boolean>) {
      state.heartCountOptimistic.in = payload;
    },
    updateHeartCountOptimisticAndLoader(
      state,
      { payload }: PayloadAction<{ doIncrease?: boolean; doDecrease?: boolean; loading: boolean }>,
    ) {
      const { doIncrease, doDecrease, loading } = payload;
      const heart = state.heartCountOptimistic;
      if (doIncrease) heart.count += 1;
      else if (doDecrease) heart.count = Math.max(heart.count - 1, 0);
      if (doIncrease || doDecrease) heart.in = !!doIncrease;
      heart.loading = loading;
      if (!state.product) return;
      updateProduct(state, state.product.id, (product) => ({
        ...product,
        heartCountDisplay: getWishlistCountDisplayValue(heart.count, product.heartCountDisplay),
      }));
    },
    updateLoaderHeartCount(state, { payload }: PayloadAction<boolean>) {
      state.heartCountOptimistic.loading = payload;
    },
    setTagScannerState(state, { payload }: PayloadAction<TagScannerState>) {
      state.tagScannerState = payload;
    },
    tapOnZoom(state, { payload }: PayloadAction<boolean>) {
      state.imageZoomedIn = payload;
    },
    setCurrentCarouselIndex(state, { payload }: PayloadAction<number>) {
      state.currentCarouselIndex = payload;
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(fetchProductWithColors.pending, (state, { meta }) => {
        for (const page of pagesWithColor(state, meta.arg.product.id)) page.status = STATUS.FETCHING;
      })
      .addCase(fetchProductWithColors.fulfilled, (state, { payload, meta }) => {
        for (const page of pagesWithColor(state, meta.arg.product.id)) {
          Object.assign(page.colorProducts, payload);
          page.areColorsProductLoaded = true;
          page.status = STATUS.SUCCESS;
        }
      })
      .addCase(fetchProductWithColors.rejected, (state, { meta }) => {
        if (meta.aborted) return;
        for (const page of pagesWithColor(state, meta.arg.product.id)) page.status = STATUS.ERROR;
      })
      .addCase(fetchProductAvailability.pending, (state, { meta }) => {
        for (const page of pagesWith(state, meta.arg.product.id)) page.status = STATUS.FETCHING;
      })
      .addCase(fetchProductAvailability.fulfilled, (state, { payload }) => {
        const { product, size, isItemInWishlist, skuIdForUpdatedItem = null } = payload;
        updateProduct(state, product.id, () => product);
        for (const page of pagesWith(state, product.id)) {
          page.status = STATUS.SUCCESS;
          selectInStock(page, product, size);
          page.skuIdForUpdatedItem = skuIdForUpdatedItem;
          const heart = page.heartCountOptimistic;
          heart.count = product.heartCount;
          heart.status = STATUS.SUCCESS;
          heart.in = isItemInWishlist ?? heart.in;
        }
      })
      .addCase(fetchProductAvailability.rejected, (state, { meta }) => {
        if (meta.aborted) return;
        for (const page of pagesWith(state, meta.arg.product.id)) page.status = STATUS.ERROR;
      })
      .addCase(fetchOverallReviews.pending, (state, { meta }) => {
        for (const page of pagesWith(state, meta.arg.productId)) page.overallReview.status = STATUS.FETCHING;
      })
      .addCase(fetchOverallReviews.fulfilled, (state, { payload, meta }) => {
        for (const page of pagesWith(state, meta.arg.productId)) page.overallReview = payload;
      }),
});
