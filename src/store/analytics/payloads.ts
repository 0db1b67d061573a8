import type { Ga4Item } from '@/analytics/ga4Item';
import { getCurrency } from '@/config/country';
import type { Basket, BasketLine, CartProductContent } from '@/domain/basket';
import { findLine } from '@/services/cart/basketLines';
import { getProductPrice } from '@/utilities/prices';

interface BasketPayload {
  currency: string;
  value: number;
  items: Ga4Item[];
}

// Placeholders replace missing values only. Empty texts and zeros are sent unchanged.
const fieldsOfLine = (line: BasketLine | undefined) => ({
  item_category: line?.c_departmentName ?? 'item_category not found',
  item_category2: line?.c_className ?? 'item_category2 not found',
  item_category3: line?.c_subClassName ?? 'item_category3 not found',
  item_name: line?.product_name ?? 'item_name not found',
  price: line ? getProductPrice(line) : 0,
  quantity: line?.quantity ?? 1,
});

/** Payload for one added or removed product. Throws without a basket or a product id. */
export function createSingleItemPayloadForGA(
  basket: Basket | null | undefined,
  productId: string | undefined,
  brand?: string,
  color?: string,
  refinementColor?: string,
): BasketPayload {
  if (!basket) throw new Error('Basket is required to create single item payload for GA');
  if (!productId) throw new Error('ProductId is required to create single item payload for GA');
  const line = findLine(basket, productId);
  return {
    currency: getCurrency(),
    value: line?.price ?? 0,
    items: [
      {
        item_id: line?.c_variationGroupId ?? 'item_id not found',
        item_brand: brand ?? 'item_brand not found',
        item_variant: color ?? refinementColor ?? '',
        ...fieldsOfLine(line),
      },
    ],
  };
}

/** Payload for the whole bag. Throws without a basket or its rows. */
export function createCartInfoPayloadForGAFromBasket(
  basket: Basket | null | undefined,
  contents: readonly CartProductContent[] | null | undefined,
): BasketPayload {
  if (!basket) throw new Error('Basket is required to create cart info payload for GA');
  if (!contents) throw new Error('Product content is required to create cart info payload for GA');
  return {
    currency: getCurrency(),
    // The order total is missing until a delivery method is chosen.
    value: basket.order_total ?? basket.product_total ?? 0,
    items: (basket.product_items ?? []).map((line) => {
      const content = contents.find(({ productId }) => productId === line.product_id);
      return {
        item_id: content?.product_id ?? line.c_variationGroupId ?? 'item_id not found',
        item_brand: content?.brand ?? 'item_brand not found',
        item_variant: content?.productColor ?? content?.c_refinementColor ?? '',
        ...fieldsOfLine(line),
      };
    }),
  };
}
