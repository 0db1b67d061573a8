import { createAsyncThunk } from '@reduxjs/toolkit';

import { BopisFeatureFlag, isFeatureActive } from '@/config/featureFlags';
import { GiftCardType } from '@/constants/app';
import { ShippingMethods } from '@/constants/shipping';
import type { AddressFormRecord, CartProductContent, PickupChoice } from '@/domain/basket';
import type { PickupStore } from '@/domain/stores';
import { LogService } from '@/runtime/LogService';
import { linesOf } from '@/services/cart/basketLines';
import { getPickupStores, getSFCCStoresByIds, type PickupPlace } from '@/services/cart/delivery';
import { nearestFirst } from '@/utilities/stores';

import type { RootState, ThunkTypes } from '..';
import { fetchProductsContent } from '../cart/reading';
import { productsContent } from '../cart/rows';
import { setGABOPIS } from '../older/checkoutShippingActions';
import { isNewestRequest } from '../requests';
import { positionForSearch, PositionRefused } from '../stores/positionForSearch';
import { piecesOf } from './bill';

const isByMail = ({ productId, product_id }: CartProductContent) =>
  `${productId} ${product_id}`.includes(GiftCardType.Electronic);

/** The products for which pickup stores are searched. Leaves out electronic gift cards, which are sent by e-mail. */
const wantedProducts = (rows: readonly CartProductContent[]) =>
  rows
    .filter((row) => !isByMail(row))
    .map(({ productId, product_quantity, isGiftCard }) => ({ sku: productId, qty: product_quantity, isGiftCard }));

/**
 * Keeps the stores that offer this service according to their records in the shop. Also completes the addresses from
 * these records: the shop refuses a shipping address without a city or postal code.
 */
async function taking(service: 'c_shipToStore' | 'c_pickUpInStore', stores: PickupStore[]): Promise<PickupStore[]> {
  if (!stores.length) return [];
  const records = await getSFCCStoresByIds(stores.map(({ id }) => id));
  const hasIds = records.some(({ id }) => id);
  return stores.flatMap((store, position) => {
    const record = hasIds ? records.find(({ id }) => id === store.id) : records[position];
    if (!record?.[service]) return [];
    return {
      ...store,
      address1: store.address1 ?? record.address1,
      city: store.city ?? record.city,
      state: store.state ?? record.state_code,
      country: store.country ?? record.country_code,
      postalCode: store.postalCode ?? record.postal_code,
    };
  });
}

/** Timeout of searches for which the address step waits. */
const STEP_TIMEOUT_MS = 4000;

interface PickupSearch {
  /** A postal code. Default: the device's position. */
  place?: string;
  /** True for the search near the delivery address, which decides whether pickup is offered. */
  initial?: boolean;
  /** True if the address step waits for this search. */
  isStepWaiting?: boolean;
}

const piecesInBag = ({ cartNew }: RootState) => piecesOf(cartNew.basket).sort().join();

/** Finds the stores where the bag can be picked up, nearest first. */
export const fetchStoresAvailabilityBOPIS = createAsyncThunk<
  PickupStore[],
  PickupSearch,
  ThunkTypes & { pendingMeta: { pieces: string } }
>(
  'cart/fetchStoresAvailabilityBOPIS',
  async ({ place, initial, isStepWaiting }, { dispatch, getState, requestId }) => {
    const isWanted = () => isNewestRequest(getState().cart, requestId);
    try {
      const where: PickupPlace = place ?? { isSearchByCoordinates: true, ...(await positionForSearch(isWanted)) };
      // If another device has just added an item, its product data isn't loaded yet.
      if (productsContent(getState()).length < linesOf(getState().cartNew.basket).length) {
        await fetchProductsContent({ dispatch, getState });
      }
      if (!isWanted()) return [];
      const state = getState();
      const canWaitInStore = isFeatureActive(state.featureFlags, BopisFeatureFlag);
      const wanted = wantedProducts(productsContent(state));
      if (!wanted.length) return [];
      const found = await getPickupStores(where, wanted, canWaitInStore, isStepWaiting ? STEP_TIMEOUT_MS : undefined);
      if (!isWanted()) return [];
      const [receiving, holding] = await Promise.all([
        taking('c_shipToStore', found.shipToStore),
        canWaitInStore ? taking('c_pickUpInStore', found.pickUpInStore) : [],
      ]);
      if (initial && isWanted()) {
        dispatch(setGABOPIS({ bopis_store: true, bopis_2_hours_ava: found.pickUpInStore.length > 0 }));
      }
      // If a store is in both lists, use its entry from `holding`: the store has everything in stock.
      const stores = receiving.map((store) => holding.find(({ id }) => id === store.id) ?? store);
      const others = holding.filter(({ id }) => !receiving.some((store) => store.id === id));
      return nearestFirst([...stores, ...others]);
    } catch (error) {
      // The customer doesn't share the device's position. This isn't an error.
      if (error instanceof PositionRefused) return [];
      LogService.info('CheckoutShippingActions.fetchStoresAvailabilityBOPIS', 'No pick-up stores found', error);
      throw error;
    }
  },
  { getPendingMeta: (_request, { getState }) => ({ pieces: piecesInBag(getState()) }) },
);

/** True if the bag has changed since the store search, so that the stores may lack some items. */
export const selectAreStoresOutdated = (state: RootState): boolean =>
  state.cart.bopis.piecesSearchedFor !== piecesInBag(state);

export const selectIsPickupOutdated = (state: RootState): boolean =>
  !!state.cart.bopis.selectedBopisStore.storeId && selectAreStoresOutdated(state);

export const noStore: PickupChoice = {
  storeId: '',
  storeName: '',
  customerPostalCode: '',
  shippingMethodId: '',
  shippingAddress: {},
};

/** Creates the choice of a store, with the store's address and the customer's name. */
export function toPickupChoice(
  store: PickupStore,
  { firstName, lastName, phone }: Partial<AddressFormRecord>,
  customerPostalCode: string,
): PickupChoice {
  const { address1, address2, city, country, state, postalCode } = store;
  return {
    storeId: store.id,
    storeName: store.mallName,
    shippingMethodId: store.pickUpInStore ? ShippingMethods.PickUpInStore : ShippingMethods.ShipToStore,
    customerPostalCode,
    shippingAddress: {
      firstName,
      lastName,
      phone,
      addressOne: address1,
      addressTwo: address2,
      city,
      country,
      state,
      zipcode: postalCode,
    },
  };
}

/** Sorts stores with everything in stock to the front. Both groups stay sorted by distance. */
export const sortForPickup = (stores: readonly PickupStore[]): PickupStore[] => [
  ...stores.filter(({ pickUpInStore }) => pickUpInStore),
  ...stores.filter(({ pickUpInStore }) => !pickUpInStore),
];
