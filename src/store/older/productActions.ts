import { ACTIONS } from '@/constants/actions';
import { STACKS } from '@/constants/navigation';
import type { Product } from '@/domain/product';
import { NavigationService } from '@/routing/NavigationService';
import { describeFailure } from '@/runtime/failures';
import { LogService } from '@/runtime/LogService';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { logged, succeeds } from '@/services/logged';
import { ProductService, type RestockRequest } from '@/services/product/ProductService';

import type { AppThunk } from '..';
import { sendRestockRequest, submitting } from '../PDP/notify';
import { isOutOfStock } from '../PDP/stock';
import { findShopTheLookProducts } from '../recommendations';
import { withErrorToast } from '../requests';
import { resetFilter } from './fixedRecords';

// No reducer handles these actions, except REQUEST_STORES, which changes the older fields of `storeLocator`.

/** Creates an action creator with any payload. Sets `error: true` if the payload is an Error. */
const creator =
  (type: string) =>
  (payload?: unknown): { type: string; payload: unknown; error?: true } => ({
    type,
    payload,
    ...(payload instanceof Error && { error: true }),
  });

export const selectLength = creator('SF_SELECT_PRODUCT_LENGTH');
export const selectSize = creator('SF_SELECT_PRODUCT_SIZE');
export const toggleColorSelector = creator('SF_TOGGLE_COLOR_SELECTOR');
export const toggleSizeSelector = creator('SF_TOGGLE_SIZE_SELECTOR');
export const receiveProduct = creator('SF_RECEIVE_PRODUCT');
export const receiveColorProduct = creator('SF_RECEIVE_COLOR_PRODUCT');
export const receiveInventoryProduct = creator('SF_RECEIVE_INVENTORY_PRODUCT');
export const errorReceiveProduct = creator('SF_ERROR_RECEIVE_PRODUCT');
export const cleanProductStore = creator('CLEAN_PRODUCT_STORE');
export const cleanColorProductStore = creator('CLEAN_COLOR_PRODUCTS_STORE');
export const storePreviousState = creator('STORE_PREVIOUS_STATE');
export const makePreviousProductCurrent = creator('MAKE_PREVIOUS_PRODUCT_CURRENT');
export const requestStoresWithProduct = creator(ACTIONS.REQUEST_STORES);
export const receiveStoresWithProduct = creator('RECEIVE_STORES_WITH_PRODUCTS');
export const clearStoresWithProduct = creator(ACTIONS.CLEAR_STORES);
export const hideProductUIElements = creator(ACTIONS.HIDE_PRODUCT_UI_ELEMENTS);
export const showProductUIElements = creator(ACTIONS.SHOW_PRODUCT_UI_ELEMENTS);
export const hideProductSBElements = creator(ACTIONS.HIDE_PRODUCT_SB_ELEMENTS);
export const showProductSBElements = creator(ACTIONS.SHOW_PRODUCT_SB_ELEMENTS);
export const hideProductUISBElements = creator(ACTIONS.HIDE_PRODUCT_UI_SB_ELEMENTS);
export const showProductUISBElements = creator(ACTIONS.SHOW_PRODUCT_UI_SB_ELEMENTS);
export const setGeneralReviewData = creator(ACTIONS.SET_GENERAL_REVIEW_DATA);
export const disableNotifyMePopup = creator('DISABLE_NOTIFY_ME_POPUP');
export const openNotifyMeRequestModal = creator('OPEN_NOTIFY_ME_REQUEST_MODAL');
export const openNotifyMeResultModal = creator('OPEN_NOTIFY_ME_RESULT_MODAL');
export const notifyMeNetworkRequestCompleted = creator('NOTIFY_ME_NETWORK_REQUEST_COMPLETED');
export const tapOnZoom = creator('TAP_ON_ZOOM');
export const videoIsPlaying = creator('VIDEO_IS_PLAYING');
export const setCurrentCarouselIndex = creator('SET_CAROUSEL_INDEX');
export const setShopTheLookProducts = creator('SET_SHOP_THE_LOOK_PRODUCTS');

/** The line of the bag or wishlist that the customer edits on the product page. */
interface EditedLine {
  skuIdToUpdate?: string;
  itemId?: string;
  quantity?: number;
  isWishlistItem?: boolean;
  size?: string;
}

interface FetchProductOptions extends EditedLine {
  productId: string;
  /** Shows the activity overlay. */
  loader?: boolean;
  /**
   * If this is a boolean (true or false) and the product can't be loaded, the app closes the current screen. This
   * applies only to screens that a search has opened.
   */
  oldProductId?: unknown;
}

const CATEGORY = 'ProductActions.fetchProduct';

/** Runs further requests for a product without waiting for them. Failures are only logged. */
const aside = (work: Promise<unknown>) =>
  void succeeds(logged(CATEGORY, 'Error fetching details of the product from the server', () => work));

const canBeHad = ({ skus }: Product) =>
  Object.values(skus)
    .flat()
    .some(({ inventory }) => !isOutOfStock(inventory) || inventory?.isRestock);

/** Returns the product from the Redux store, or requests it from the shop and then loads its available colours. */
const loadProduct =
  (productId: string, loader: boolean): AppThunk<Promise<Product>> =>
  async (dispatch, getState) => {
    const { PDP, productBadges: badges } = getState();
    const known = PDP.colorProducts[productId];
    if (known) return known;
    dispatch(cleanColorProductStore());
    const product = await ProductService.fetchPricedProduct(productId, badges, loader);
    const tell = (color: Product) => canBeHad(color) && dispatch(receiveColorProduct({ product: color }));
    for (const color of product.colors) {
      aside(ProductService.fetchPricedProduct(color.productId, badges).then(tell));
    }
    return product;
  };

/**
 * Loads a product and dispatches it, followed by its colours, stock and reviews. On failure, shows a toast and resolves
 * with undefined.
 */
export const fetchProduct =
  ({ productId, loader = false, oldProductId, ...line }: FetchProductOptions): AppThunk<Promise<Product | undefined>> =>
  async (dispatch) => {
    const load = () =>
      logged(CATEGORY, 'Error fetching product from the server', () => dispatch(loadProduct(productId, loader)));
    dispatch(errorReceiveProduct({ error: undefined }));
    try {
      const product = await withErrorToast(dispatch, 'ProductActions', 'fetchProduct', () =>
        loader ? underActivityIndicator(load) : load(),
      );
      dispatch(receiveProduct({ product, ...line }));
      const tellStock = (present: Product) => dispatch(receiveInventoryProduct({ product: present, ...line }));
      aside(ProductService.fetchProductAvailabilityByProduct(product, loader).then(tellStock));
      aside(ProductService.getGeneralReviewData(productId).then(({ data }) => dispatch(setGeneralReviewData(data))));
      return product;
    } catch (error) {
      dispatch(errorReceiveProduct({ error: describeFailure(error).message }));
      LogService.error('FetchProduct', 'Fecth Failed', error);
      if (typeof oldProductId === 'boolean') dispatch(backToSearch());
      return undefined;
    }
  };

/** Closes the current screen if a search has opened it. */
const backToSearch = (): AppThunk => (dispatch) => {
  const params = NavigationService.getCurrentRoute()?.params;
  const isFromSearch = !!params && 'cameFrom' in params && params.cameFrom === 'search';
  const isFromVisualSearch = !!params && 'syteEventInfo' in params;
  if (!isFromSearch && !isFromVisualSearch) return;
  NavigationService.pop();
  dispatch(resetFilter());
  dispatch(cleanProductStore());
  dispatch(showProductUISBElements());
  if (isFromSearch) NavigationService.navigate(STACKS.SEARCH_STACK);
};

/** Loads the products that the shop recommends to combine with this one. Dispatches an empty list on failure. */
export const fetchShopTheLookProducts =
  (productId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const products = await findShopTheLookProducts(productId, getState().productBadges).catch(() => []);
    dispatch(setShopTheLookProducts(products));
  };

interface RestockForm {
  /** True if the customer also subscribes to the newsletter. */
  termsAndConditions?: boolean;
  userEmail: string;
}

/**
 * Requests a restock e-mail and, if the customer has agreed, the newsletter. Dispatches the result for the older
 * dialogs.
 */
export const submitRequest =
  (form: RestockForm, request: RestockRequest): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const work = async () => {
      await sendRestockRequest(request);
      dispatch(notifyMeNetworkRequestCompleted(false));
      if (form.termsAndConditions) await ProductService.subscribeToNewsletter(form);
      dispatch(openNotifyMeResultModal(true));
      dispatch(openNotifyMeRequestModal(false));
    };
    await succeeds(submitting(dispatch, work));
    dispatch(notifyMeNetworkRequestCompleted(true));
  };

/** Requests only a restock e-mail. Resolves with false on failure. */
export const submitRequestNotification =
  (_form: RestockForm, request: RestockRequest): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const work = async () => {
      await sendRestockRequest(request);
      dispatch(notifyMeNetworkRequestCompleted(false));
    };
    const isDone = await succeeds(submitting(dispatch, work));
    dispatch(notifyMeNetworkRequestCompleted(true));
    return isDone;
  };
