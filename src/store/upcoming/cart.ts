import { createSlice } from '@reduxjs/toolkit';

/** A line of the shop's basket, as far as events and the header read it. */
export interface BasketLine {
  product_id: string;
  product_name: string;
  c_variationGroupId?: string;
  c_departmentName?: string;
  c_className?: string;
  c_subClassName?: string;
  price: number;
  quantity: number;
  price_after_item_discount?: number;
  price_after_order_discount?: number;
}

export interface Basket {
  basket_id?: string;
  currency?: string;
  order_total?: number;
  product_items?: BasketLine[];
  payment_instruments?: { payment_method_id: string; payment_instrument_id: string }[];
}

export interface CartProductContent {
  productId: string;
  product_id: string;
  brand?: string;
  productColor: string;
  c_refinementColor?: string;
}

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
