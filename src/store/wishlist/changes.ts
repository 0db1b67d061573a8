import { createAsyncThunk } from '@reduxjs/toolkit';

import { wishlistItemEvent } from '@/analytics/wishlistEvents';
import type { Product } from '@/domain/product';
import {
  AddFrom,
  type MovedCartItem,
  type ProductLike,
  type WishlistEntry,
  type WishlistItemRecord,
} from '@/domain/wishlist';
import { isGone } from '@/services/http/client';
import { logged } from '@/services/logged';
import { addItemToWishlist, removeItemFromWishlist } from '@/services/wishlist/productLists';

import type { AppDispatch, RootState } from '..';
import { addProductToCart, removeProductFromCart } from '../cart';
import { customerOf } from '../profile/customerOf';
import { isUnderWay } from '../requests';
import { fetchWishlist, fetchWishlistItems, type WishlistThunk } from './reading';
import { getWishlistIdsByItemString, heartCounted, type HeldWishlistItem, type WithWishlist } from './state';

interface Store {
  dispatch: AppDispatch;
  getState: () => RootState;
}

/**
 * A change at the shop. Accepted or not, the list is read again before the change counts as ended: an
 * older read must not bring back what was listed before, and a request that failed may have arrived.
 */
async function atShop<Result>({ dispatch, getState }: Store, send: (customerId: string) => Promise<Result>) {
  const customerId = customerOf(getState());
  try {
    return await send(customerId);
  } finally {
    if (getState().userProfile.customerID === customerId) void dispatch(fetchWishlist());
  }
}

/** The heart count follows at once, and returns when the shop refuses. */
async function counted<Result>(
  { dispatch }: Store,
  productId: string,
  change: 1 | -1 | 0,
  work: () => Promise<Result>,
): Promise<Result> {
  if (change) dispatch(heartCounted({ productId, change }));
  try {
    return await work();
  } catch (error) {
    if (change) dispatch(heartCounted({ productId, change: change === 1 ? -1 : 1 }));
    throw error;
  }
}

const listedOf = ({ wishlist }: WithWishlist, displayId: string) =>
  wishlist.itemsInWishlistWithIds.filter((entry) => entry.id && entry.displayId === displayId);

/** Somebody else, such as another device, may have removed it before. */
async function removeOnce(...entry: Parameters<typeof removeItemFromWishlist>): Promise<void> {
  try {
    await removeItemFromWishlist(...entry);
  } catch (error) {
    if (!isGone(error)) throw error;
  }
}

export interface NewEntry {
  item: ProductLike | MovedCartItem;
  /** What is listed: a sku, or the colour without a chosen size. */
  id: string;
  addFrom: AddFrom;
  /** The colour whose heart is pressed, when a sku is listed. */
  productId?: string;
}

export const addWishlistItem = createAsyncThunk<{ id: string; listId: string }, NewEntry, WishlistThunk>(
  'WishList/addWishlistItem',
  ({ item, id, productId = id }, store) =>
    logged('WishList.addWishlistItem', 'Error adding WishlistItem', async () => {
      const isFirst = !listedOf(store.getState(), productId).length;
      const entry = await counted(store, productId, isFirst ? 1 : 0, () =>
        atShop(store, (customerId) => addItemToWishlist(customerId, id, store.getState().wishlist.id)),
      );
      wishlistItemEvent('add', item);
      return entry;
    }),
);

export interface Removal {
  /** For reports, which count emptied hearts. They don't hear of cards that are taken off or go into the bag. */
  product?: ProductLike;
  /** The colour whose heart is pressed. */
  id: string;
  /** Only this size of it. */
  listedId?: string;
}

/** What a removal takes, and what it leaves. */
export function splitEntries(entries: readonly WishlistEntry[], { id, listedId }: Pick<Removal, 'id' | 'listedId'>) {
  const isMeant = ({ displayId, productId }: WishlistEntry) =>
    displayId === id && (!listedId || productId === listedId);
  return [entries.filter(isMeant), entries.filter((entry) => !isMeant(entry))] as const;
}

/** Empties a heart: whatever is listed of the colour goes. */
export const removeWishlistItem = createAsyncThunk<void, Removal, WishlistThunk>(
  'WishList/removeWishlistItem',
  ({ product, id, listedId }, store) =>
    logged('WishList.removeWishlistItem', 'Error removing WishlistItem', async () => {
      const { beingRemoved, id: listId } = store.getState().wishlist;
      const [entries] = splitEntries(beingRemoved, { id, listedId });
      const isLast = !listedOf(store.getState(), id).length;
      await counted(store, id, isLast ? -1 : 0, () =>
        atShop(store, async (customerId) => {
          for (const entry of entries) await removeOnce(customerId, entry.id ?? '', listId);
        }),
      );
      if (product) wishlistItemEvent('remove', product);
    }),
);

export interface Swap {
  /** The colour. */
  productId: string;
  /** The entry's own id. */
  idToRemove: string;
  /** The sku to list in its place. */
  idToAdd: string;
}

/** Lists another size of a product in place of the one that is listed. */
export const updateWishlistItem = createAsyncThunk<{ id: string }, Swap, WishlistThunk>(
  'WishList/updateWishlistItem',
  ({ idToRemove, idToAdd }, store) =>
    logged('WishList.updateWishlistItem', 'Error updating item in wishlist on the server', () =>
      atShop(store, async (customerId) => {
        const { itemsInWishlistWithIds, id: listId } = store.getState().wishlist;
        // The new one first: when the shop refuses it, the listed size stays.
        const listed = itemsInWishlistWithIds.find(({ productId }) => productId === idToAdd);
        const id = listed?.id ?? (await addItemToWishlist(customerId, idToAdd, listId)).id;
        if (id !== idToRemove) await removeOnce(customerId, idToRemove, listId);
        return { id };
      }),
    ),
);

/** Takes a card off the wishlist screen. */
export const removeProductFromWishlist = createAsyncThunk<void, { itemId: string }, WishlistThunk>(
  'WishList/removeItemFromWishlist',
  async ({ itemId }, { dispatch, getState }) => {
    const find = () => getWishlistIdsByItemString(getState().wishlist.itemsInWishlistWithIds, itemId);
    // Another device may have listed it, and the strip under the bag knows it already.
    if (!find()) await dispatch(fetchWishlist());
    const entry = find();
    if (!entry) throw new Error(`The wishlist has no ${itemId}.`);
    const { productId, displayId } = entry;
    const hasCards = getState().wishlist.items.length > 0;
    await dispatch(removeWishlistItem({ id: displayId, listedId: productId })).unwrap();
    await dispatch(fetchWishlist());
    if (hasCards) await dispatch(fetchWishlistItems());
  },
);

/** The kind of request under which something changes between wishlist and bag. */
export const moveRequest = (id: string) => `move ${id}`;
const isMoving = (state: WithWishlist, id: string) => isUnderWay(state.wishlist, moveRequest(id));

/** The card's `productId` is the sku for the bag, its `id` what is listed. */
export const moveWishlistItemToCart = createAsyncThunk<void, { item: WishlistItemRecord }, WishlistThunk>(
  'WishList/moveWishlistItemToCart',
  async ({ item: { id = '', productId = '' } }, { dispatch }) => {
    await dispatch(addProductToCart({ productId, quantity: 1 })).unwrap();
    await dispatch(removeProductFromWishlist({ itemId: id }));
  },
  { condition: ({ item }, { getState }) => !isMoving(getState(), item.id ?? '') },
);

/** A line leaves the bag once the wishlist has the product. */
export const moveCartItemToWishlist = createAsyncThunk<void, MovedCartItem, WishlistThunk>(
  'WishList/moveCartItemToWishlist',
  async (line, { dispatch, getState }) => {
    const { productId: id, c_variationGroupId: productId } = line;
    const isListed = getState().wishlist.itemsInWishlistWithIds.some((entry) => entry.productId === id);
    if (!isListed) await dispatch(addWishlistItem({ item: line, id, addFrom: AddFrom.CART, productId })).unwrap();
    await dispatch(removeProductFromCart({ productId: line.item_id }));
  },
  { condition: ({ item_id }, { getState }) => !isMoving(getState(), item_id) },
);

/** Lists what a guest has chosen before the sign-in, unless it is on the wishlist already. */
export const addToWishListAfterLogin = createAsyncThunk<void, HeldWishlistItem, WishlistThunk>(
  'WishList/addToWishListAfterLogin',
  async ({ item, id, addFrom }, { dispatch, getState }) => {
    await dispatch(fetchWishlist());
    const productId = addFrom === AddFrom.PDP ? (item as Product).id : id;
    const [listed] = listedOf(getState(), productId);
    if (!listed?.id) {
      void dispatch(addWishlistItem({ item, id, addFrom: AddFrom.LOGIN, productId }));
    } else if (id !== productId && id !== listed.productId) {
      void dispatch(updateWishlistItem({ productId, idToRemove: listed.id, idToAdd: id }));
    }
  },
);
