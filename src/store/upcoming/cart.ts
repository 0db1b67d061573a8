import { createSlice } from '@reduxjs/toolkit';

import type { Basket, CartProductContent } from '@/domain/basket';

interface CartState {
  basket?: Basket;
  productsContent: CartProductContent[];
  /** Pieces in the bag, shown on the bag button. */
  cartBadge: number;
}

const initialState: CartState = { productsContent: [], cartBadge: 0 };

const cartSlice = createSlice({
  name: 'cart',
  initialState,
  reducers: { clearCartState: () => initialState },
});

export const { clearCartState } = cartSlice.actions;
export const cartReducer = cartSlice.reducer;

/** The gift-card payment method of the shop. */
export const GIFT_CARD_PAYMENT = 'SMARTCLIXX';

export const getAllInfoForBasket = () => async () => {};
export const fetchUserBaskets = (_customerId?: string) => async () => {};
export const addProductToCart = (_line: { productId: string; quantity?: number }) => async () => {};
