import { productPicture } from './pictureAddresses';
import { pricesOf } from './prices';
import type { ColourProduct } from './types';

export type Reader = { locale: string; address: string; isMember: boolean };

const property = (key: string, value: string) => ({
  key,
  value: { __typename: 'AdditionalPropertyValueModel' as const, value },
});

/** A product as content pages carry it: enough for a tile, so that the app asks for nothing more. */
export function pageProduct(product: ColourProduct, { locale, address, isMember }: Reader) {
  const country = locale.toUpperCase().endsWith('US') ? 'US' : 'CA';
  const prices = pricesOf(product, country, isMember);
  const { style } = product;
  const orderable = style.colours.filter((colour) => colour.variants.some(({ stock }) => stock > 0));
  return {
    id: product.id,
    brand: style.brand === 'tovrin' ? 'Tovrin' : 'Kestrine',
    name: style.name[locale.toLowerCase().startsWith('fr') ? 'fr' : 'en'],
    price: prices.price,
    variationAttrOrderableColorCount: orderable.length,
    imageGroups: [{ images: [{ link: address + productPicture(product.id) }] }],
    additionalProperties: [
      property('prices', JSON.stringify(prices.lines)),
      property('listprice', String(prices.listPrice ?? prices.price)),
    ],
  };
}
