import { brandName, countryOf, hasStock, languageOf } from './basics';
import { productPicture } from './pictureAddresses';
import { pricesOf } from './prices';
import type { ColourProduct } from './types';

export type PageReader = { locale: string; address: string; isMember: boolean };

const property = (key: string, value: string) => ({
  key,
  value: { __typename: 'AdditionalPropertyValueModel' as const, value },
});

/** Product data within content pages. It is enough for a product tile, so the app needs no further request. */
export function pageProduct(product: ColourProduct, { locale, address, isMember }: PageReader) {
  const prices = pricesOf(product, countryOf(locale), isMember);
  const { style } = product;
  return {
    id: product.id,
    brand: brandName(style.brand),
    name: style.name[languageOf(locale)],
    price: prices.price,
    variationAttrOrderableColorCount: style.colours.filter(hasStock).length,
    imageGroups: [{ images: [{ link: address + productPicture(product.id) }] }],
    additionalProperties: [
      property('prices', JSON.stringify(prices.lines)),
      property('listprice', String(prices.listPrice ?? prices.price)),
    ],
  };
}
