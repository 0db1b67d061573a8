import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { AddressFormRecord, Basket, ShopAddress } from '@/domain/basket';
import { getAmountOfProductsInBasket, getGiftCardsOnBasket, getOrderTotal } from '@/services/cart/basketLines';
import { toAddressForm } from '@/services/cart/delivery';

import { customerLeft } from '../customerLeft';

interface OrderSummaryRecord {
  basketId: string;
  currencyCode: string;
  customerMessage: string;
  gift: boolean;
  /** 0 at first. Later a string with two decimals, or missing if the basket has no payments. */
  giftCardsAmount?: number | string;
  merchandizeTotalGrossPrice?: number;
  /** The same amount as `orderTotal`. 0 at first, later a string with two decimals. */
  orderRemainingBalance: number | string;
  orderTaxes?: number;
  /** Amount that remains to be paid after gift cards. */
  orderTotal: number;
  promoDiscount?: number;
  shipmentId: string;
  /** An empty form at first. Later the address of the basket's shipment, with the field names of the shop API. */
  shippingAddress?: AddressFormRecord | ShopAddress;
  shippingAmount?: number | null;
  shippingAmountAfterDiscount?: number;
  shippingAmountBeforeDiscount: number;
  shippingMethod: string;
  subtotal?: number;
  totalCartItems: number;
  couponsOnProfile: Basket['coupon_items'];
  orderPriceAjustments: Basket['order_price_adjustments'];
  product_items: Basket['product_items'];
  loyaltyPointsToEarn: number;
}

const initialState: { orderSummary: OrderSummaryRecord } = {
  orderSummary: {
    basketId: '',
    currencyCode: '',
    customerMessage: '',
    gift: false,
    giftCardsAmount: 0,
    merchandizeTotalGrossPrice: 0,
    orderRemainingBalance: 0,
    orderTaxes: 0,
    orderTotal: 0,
    promoDiscount: 0,
    shipmentId: '',
    shippingAddress: toAddressForm(),
    shippingAmount: 0,
    shippingAmountAfterDiscount: 0,
    shippingAmountBeforeDiscount: 0,
    shippingMethod: '',
    subtotal: 0,
    totalCartItems: 0,
    couponsOnProfile: [],
    orderPriceAjustments: [],
    product_items: [],
    loyaltyPointsToEarn: 0,
  },
};

function summarize(basket: Basket, before: OrderSummaryRecord): OrderSummaryRecord {
  const shipment = basket.shipments?.[0];
  const shipping = basket.shipping_items?.[0];
  const orderTotal = getOrderTotal(basket);
  const giftCards = getGiftCardsOnBasket(basket).reduce((sum, { amount }) => sum + amount, 0);
  return {
    basketId: basket.basket_id,
    currencyCode: basket.currency,
    customerMessage: shipment?.gift_message ?? '',
    gift: shipment?.gift ?? false,
    giftCardsAmount: basket.payment_instruments && giftCards.toFixed(2),
    merchandizeTotalGrossPrice: basket.c_merchandizeTotalGrossPrice,
    orderRemainingBalance: orderTotal.toFixed(2),
    orderTaxes: basket.tax_total,
    orderTotal,
    promoDiscount: basket.c_totaldiscounts,
    shipmentId: shipment?.shipment_id ?? '',
    shippingAddress: shipment ? shipment.shipping_address : before.shippingAddress,
    shippingAmount: basket.shipping_total,
    shippingAmountAfterDiscount: shipping?.price_after_item_discount,
    shippingAmountBeforeDiscount: shipping?.price ?? 0,
    shippingMethod: shipment?.shipping_method?.name ?? '',
    subtotal: basket.product_sub_total,
    totalCartItems: getAmountOfProductsInBasket(basket),
    couponsOnProfile: basket.coupon_items,
    orderPriceAjustments: basket.order_price_adjustments ?? [],
    product_items: basket.product_items,
    loyaltyPointsToEarn: basket.c_loyaltyV2PointsEarned ?? 0,
  };
}

export const OrderSummarySlice = createSlice({
  name: 'orderSummary',
  initialState,
  reducers: {
    updateOrderSummary: (state, { payload }: PayloadAction<{ basket: Basket }>) => ({
      orderSummary: summarize(payload.basket, state.orderSummary),
    }),
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, () => initialState);
  },
});

export const { updateOrderSummary } = OrderSummarySlice.actions;
export const orderSummaryNewReducer = OrderSummarySlice.reducer;
