import { GiftCardType } from '@/constants/app';
import type { Basket, BasketLine } from '@/domain/basket';
import type { ShopProduct } from '@/domain/product';
import { getImageByColor, getImageForGiftCard } from '@/services/product/images';

import { getGiftCardsOnBasket, linesOf } from './basketLines';
import { toAddressForm } from './delivery';
import { mapProductPricesToArray, sortArrayByPriceInDescendingOrder } from './priceTable';

// Converts baskets to flat records for the older slices (`store/older/`) and for an analytics event. Most missing
// fields get a default value.

export { toAddressForm as addressMapper };

interface GiftCertificate {
  recipient_name?: string;
  recipient_email?: string;
  message?: string;
}

/** Basket fields that only the older slices use. */
interface FullBasket extends Basket {
  status?: { code?: string; message?: string; status?: string };
  gift_certificate_items?: GiftCertificate[];
}

const addUp = (items: readonly { price: number }[] | null | undefined) =>
  (items ?? []).reduce((sum, { price }) => sum + price, 0);

/** The fields that the results of `orderSummaryMapper` and `cartItemMapper` have in common. */
function totalsOf(basket: FullBasket) {
  const { c_totaldiscounts: promoDiscount = 0, shipments, shipping_items, status } = basket;
  const shipping = shipping_items?.[0];
  return {
    promoDiscount,
    couponsOnProfile: basket.coupon_items ?? [],
    errorCodes: status?.code ?? '',
    errors: status?.message ?? '',
    orderDiscounts: addUp(basket.order_price_adjustments),
    productPriceAjustments: linesOf(basket).find((line) => line.price_adjustments)?.price_adjustments ?? [],
    subtotal: basket.product_sub_total ?? 0,
    shippingAmount: basket.shipping_total ?? 0,
    shippingAmountBeforeDiscount: shipping?.price ?? 0,
    /** The discount on shipping, not the price after the discount. */
    shippingAmountAfterDiscount: shipping?.price_adjustments?.[0]?.price ?? 0,
    shippingMethod: shipments?.[0]?.shipping_method?.name ?? '',
    success: status?.status ?? '',
    isOneClick: false,
  };
}

const totalOf = ({ order_total, product_total }: Basket) => order_total ?? product_total ?? 0;

export type MappedOrderSummary = ReturnType<typeof orderSummaryMapper>;

/** Returns the totals of a basket. `items` is always empty. */
export function orderSummaryMapper({ basket }: { basket: FullBasket }) {
  const { order_price_adjustments: orderPriceAjustments = [], shipments, payment_instruments } = basket;
  const shipment = shipments?.[0];
  const giftCardsAmount = getGiftCardsOnBasket(basket).reduce((sum, { amount }) => sum + amount, 0);
  const orderTotal = totalOf(basket);
  return {
    ...totalsOf(basket),
    currencyCode: basket.currency ?? '',
    basketId: basket.basket_id ?? '',
    shipmentId: shipment?.shipment_id ?? '',
    customerMessage: shipment?.gift_message ?? '',
    gift: shipment?.gift ?? false,
    giftCardsAmount,
    items: [] as MappedCartItem[],
    orderPriceAjustments,
    orderPromotionCode: basket.coupon_items?.[0]?.code ?? '',
    /** Negative if the gift cards exceed the order total. */
    orderRemainingBalance: orderTotal - giftCardsAmount,
    orderTaxes: basket.tax_total ?? 0,
    eligibleLoyaltyValueForPoints: basket.c_eligibleLoyaltyValueForPoints ?? 0,
    orderTotal,
    paymentDetails: payment_instruments?.find((one) => one.payment_card)?.payment_card?.number_last_digits ?? '',
    shipToStoreId: shipment?.c_fromStoreId ?? '',
    shippingAddress: toAddressForm(shipment?.shipping_address),
    /** Undefined, not 0, if the shop doesn't send the points. */
    loyaltyPointsEarned: basket.c_loyaltyV2PointsEarned ?? undefined,
    merchandizeTotalGrossPrice: basket.c_merchandizeTotalGrossPrice ?? 0,
  };
}

export type MappedCart = ReturnType<typeof cartItemMapper>;

/** Returns the totals of a basket and its items with their products. */
export function cartItemMapper({ products, basket }: { products: { data?: ShopProduct[] }; basket: FullBasket }) {
  const productById = new Map(products.data?.map((product) => [product.id, product]));
  return {
    cartItems: linesOf(basket).map((line) =>
      // Keep items whose product the shop no longer has, so that the customer can remove them.
      itemMapper(line, productById.get(line.product_id) ?? {}, basket.gift_certificate_items, basket.basket_id),
    ),
    ...totalsOf(basket),
    orderTotalAmount: totalOf(basket),
  };
}

export type MappedCartItem = ReturnType<typeof itemMapper>;

export function itemMapper(
  line: BasketLine,
  product: Partial<ShopProduct>,
  giftCertificates: GiftCertificate[] | undefined,
  basketId: string,
) {
  const { brand = '', c_color, c_variant_inventories: variantInventories = '', image_groups, inventory } = product;
  const { c_giftCardId: giftCardId = '', quantity = 0 } = line;
  const isGiftCard = product.c_isGiftCard || product.c_isEGiftCard;
  const listPrice = line.c_listPrice ?? 0;
  const salePrice = line.price ?? listPrice;
  const amountIf = (type: string) => (isGiftCard && product.c_cardType === type ? { amount: listPrice } : undefined);
  const certificate = giftCertificates?.find(
    ({ recipient_email, message }) => recipient_email === line.c_giftCardToEmail && message === line.c_giftCardMessage,
  );
  return {
    basket_id: basketId,
    brand,
    color: c_color ?? '',
    colorDescription: product.c_refinementColor ?? '',
    commerceItemId: giftCertificates ?? false,
    finalSale: product.c_isFinalSale ?? false,
    primaryCategoryId: product.primary_category_id ?? '',
    sizeChartId: product.c_sizeChartID ?? '',
    electronicGiftCard: amountIf(GiftCardType.Electronic),
    listPrice,
    salePrice,
    promotionPrice: line.price_after_item_discount ?? salePrice,
    promotion: product.c_activePromotionId
      ? product.product_promotions?.find(({ promotion_id }) => promotion_id === product.c_activePromotionId)
      : undefined,
    length: product.c_length ?? '',
    name: line.product_name ?? '',
    onSale: product.c_isSale ?? false,
    physicalGiftCard: amountIf(GiftCardType.Physicial),
    productId: product.id ?? '',
    item_id: line.item_id ?? '',
    quantity: Math.min(quantity, inventory?.stock_level ?? Infinity),
    recipient: certificate?.recipient_name ?? '',
    recipientEmail: certificate?.recipient_email ?? '',
    message: certificate?.message ?? '',
    stock: inventory?.stock_level ?? 0,
    size: product.c_size ?? '',
    variantInventories,
    imageUrl: (isGiftCard ? getImageForGiftCard : getImageByColor)(c_color, image_groups),
    isGiftCard,
    discounts: (line.price_adjustments ?? []).map(({ item_text, price }) => ({ title: item_text, amount: price })),
    c_variationGroupId: line.c_variationGroupId ?? '',
    departmentName: line.c_departmentName ?? '',
    className: line.c_className ?? '',
    subClassName: line.c_subClassName ?? '',
    prices: sortArrayByPriceInDescendingOrder(mapProductPricesToArray(line.c_prices ?? '{}')),
    ...(isGiftCard ? { giftCardId } : {}),
  };
}
