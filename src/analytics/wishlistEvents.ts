import { getBrandForDisplay } from '@/config/brand';
import { getCurrency } from '@/config/country';
import type { EventType } from '@/constants/products';
import type { MovedCartItem, ProductLike } from '@/domain/wishlist';
import { mergedTranslator } from '@/localisation';
import { getItemPrice } from '@/utilities/prices';

import { logAnalyticsEvent } from './customEvents';
import { facebookPushEvent, SOCIAL_EVENTS } from './socialEvents';

type Subject = ProductLike | MovedCartItem;

/** A product's fields. Lists, product pages, the wishlist and the bag use different names for the same value. */
type Facts = Partial<Record<string, string | number>>;

const priceOf = (product: Subject) => getItemPrice(product as ProductLike);

function describe(product: Subject) {
  const facts = product as Facts;
  const first = (name: string, ...fields: string[]) =>
    fields.map((field) => facts[field]).find(Boolean) ?? `${name} not found`;
  return {
    item_id: first('item_id', 'c_variationGroupId', 'productId', 'id'),
    item_name: first('item_name', 'name'),
    item_brand: facts.brand || getBrandForDisplay(),
    item_category: first('item_category', 'c_departmentName', 'departmentName'),
    item_category2: first('item_category2', 'c_className', 'className'),
    item_category3: first('item_category3', 'c_subClassName', 'subClassName'),
    item_variant: first('item_variant', 'c_refinementColor', 'refinementColor', 'colorDescription'),
    price: priceOf(product) || facts.price || mergedTranslator.t('wishlist.priceNotFound'),
    quantity: 1,
  };
}

/** Reports that a product was added to the wishlist or removed from it. */
export function wishlistItemEvent(type: (typeof EventType)[keyof typeof EventType], product: Subject): void {
  const item = describe(product);
  const currency = getCurrency();
  const price = priceOf(product);
  if (type === 'remove') return logAnalyticsEvent('remove_from_wishlist', { currency, value: price, ...item });
  logAnalyticsEvent('add_to_wishlist', { currency, value: price || (product as Facts).price, items: [item] });
  facebookPushEvent(SOCIAL_EVENTS.FB_ADDEDTOWISHLIST);
}
