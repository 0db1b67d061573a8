import type { FastifyRequest } from 'fastify';

import { addressOf } from '../service';
import type { ColourProduct, GarmentKind, Text, Variant, World } from '../world';
import { brandName, countryOf, hasStock, languageOf } from '../world/basics';
import type { Customer } from '../world/customers';
import { productPicture, type ProductView } from '../world/pictureAddresses';
import { pricesOf, variantPrices } from '../world/prices';
import { lengthName, type Shopper, sizeName } from './productSearch';
import { requireShopper } from './shopperLogin';

export type Reader = Shopper & {
  /** Server address for links in the response. */
  address: string;
  customer?: Customer;
};

/** Checks the session and returns what the response depends on: language, country and customer. */
export function readerOf(request: FastifyRequest, world: World, session = requireShopper(request, world)): Reader {
  const { locale } = request.query as { locale?: string | string[] };
  const text = (Array.isArray(locale) ? locale.at(-1) : locale) ?? 'en-CA';
  return {
    language: languageOf(text),
    country: countryOf(text),
    isMember: Boolean(session.customer),
    address: addressOf(request),
    customer: session.customer,
  };
}

/** Returns the code of a stock level: 0 is in stock, 1 is low stock (up to three units), 2 is sold out. */
const inventoryStatus = (stock: number) => (stock === 0 ? 2 : stock <= 3 ? 1 : 0);

/** The shop sends the stock of all colours, even if a single colour or size was requested. */
const variantInventories = ({ style }: ColourProduct) =>
  JSON.stringify(
    style.colours
      .flatMap(({ variants }) => variants)
      .map(({ sku, stock, isRestock }) => ({
        id: sku,
        stockLevel: stock,
        inventoryAvailabilityStatus: inventoryStatus(stock),
        isRestock: stock === 0 && isRestock,
      })),
  );

/** Shortens counts of 1000 or more: 1200 becomes "1.2K", and 1250 becomes "1.2K+". */
function heartDisplay(count: number): string {
  if (count < 1000) return String(count);
  const shown = Math.min(count, 10_000);
  return `${Math.floor(shown / 100) / 10}K${shown % 100 || count > shown ? '+' : ''}`;
}

/** The shop sends dates with an extra pair of double quotes inside the string. */
const quotedDate = (date: string) => JSON.stringify(date);

export function promotionOf(product: ColourProduct, reader: Shopper, variant?: Variant) {
  const { offer } = product;
  const { promotionalPrice } = variant
    ? variantPrices(product, variant, reader.country, reader.isMember)
    : pricesOf(product, reader.country, reader.isMember);
  if (!offer || offer.kind === 'sale') return undefined;
  const callouts: Record<'promotion' | 'member', Text> = {
    promotion: {
      en: `${offer.percent}% off this week`,
      fr: `${offer.percent} % de rabais cette semaine`,
    },
    member: {
      en: `Members save ${offer.percent}%`,
      fr: `Les membres économisent ${offer.percent} %`,
    },
  };
  return {
    id: `${product.style.brand === 'kestrine' ? 'KST' : 'TVR'}-${offer.kind}-${offer.percent}`,
    price: promotionalPrice,
    callout: callouts[offer.kind][reader.language],
  };
}

/** Prices of one size. They replace the prices of the colour when a single size is requested. */
function sizePrices(product: ColourProduct, variant: Variant, { country, isMember }: Reader) {
  const { price, listPrice, promotionalPrice, lines } = variantPrices(product, variant, country, isMember);
  return {
    price,
    price_max: undefined,
    c_listprice: product.hasNoListPrice ? undefined : listPrice,
    c_promotionalPrice: promotionalPrice,
    c_prices: JSON.stringify(lines),
  };
}

const badgeAttributes = (product: ColourProduct) =>
  Object.fromEntries(product.badges.map((name) => [`c_${name}`, true]));

/** Attributes that search results and product documents share. */
function sharedAttributes(product: ColourProduct, reader: Reader) {
  const { style } = product;
  const prices = pricesOf(product, reader.country, reader.isMember);
  return {
    price: prices.price,
    price_max: prices.priceMax,
    c_listprice: prices.listPrice,
    c_promotionalPrice: prices.promotionalPrice,
    c_prices: JSON.stringify(prices.lines),
    c_isAlmostGone: product.isAlmostGone,
    c_isBestseller: product.isBestseller,
    c_isFinalSale: product.isFinalSale,
    c_heart_count: product.heartCount,
    c_heart_count_display: heartDisplay(product.heartCount),
    c_departmentName: style.department,
    c_className: style.className,
    c_subClassName: style.subClassName,
    c_refinementColor: product.colour.family,
    c_sizeChartID: style.sizeChartId,
    c_arrivalDate: quotedDate(product.arrival),
    primary_category_id: style.categoryIds[0],
    ...badgeAttributes(product),
  };
}

const imageDocument = (title: string, link: string) => ({ alt: title, title, link, dis_base_link: link });

export function hitDocument(product: ColourProduct, reader: Reader, expand: ReadonlySet<string>) {
  const name = product.style.name[reader.language];
  return {
    _type: 'product_search_hit',
    product_id: product.id,
    product_name: name,
    brand: brandName(product.style.brand),
    currency: reader.country === 'US' ? 'USD' : 'CAD',
    ...(expand.has('images') ? { image: imageDocument(name, reader.address + productPicture(product.id)) } : {}),
    ...sharedAttributes(product, reader),
    c_masterProductID: product.style.id,
    c_promotionCalloutMsg: promotionOf(product, reader)?.callout,
  };
}

const LARGE: readonly ProductView[] = ['worn', 'look', 'front', 'back', 'detail'];
const VIEWS: Partial<Record<GarmentKind, readonly ProductView[]>> = {
  bag: ['worn', 'back', 'detail'],
  scarf: ['worn', 'look', 'detail'],
  giftcard: ['worn'],
};

function imageGroups(product: ColourProduct, reader: Reader) {
  const { style } = product;
  const title = `${style.name[reader.language]}, ${product.colour.name[reader.language]}`;
  const group = (viewType: string, colourCode: string, productId: string, views: readonly ProductView[]) => ({
    _type: 'image_group',
    view_type: viewType,
    variation_attributes: [{ id: 'color', values: [{ value: colourCode }] }],
    images: views.map((view) => imageDocument(title, reader.address + productPicture(productId, view))),
  });
  const own = product.colour.code;
  const views = VIEWS[style.kind] ?? LARGE;
  if (style.kind === 'giftcard') {
    return ['giftCard', 'large', 'small'].map((viewType) => group(viewType, own, product.id, views));
  }
  return [
    group('large', own, product.id, views),
    group('medium', own, product.id, views),
    group('small', own, product.id, ['small']),
    ...style.colours.map((colour) => group('swatch', colour.colour.code, colour.id, ['swatch'])),
  ];
}

function variationAttributes(product: ColourProduct, { language }: Reader) {
  const { style } = product;
  const values = (pick: (variant: Variant) => string | undefined, name: (value: string) => string) =>
    [...new Set(style.colours.flatMap((colour) => colour.variants.map(pick)))]
      .filter((value) => value !== undefined)
      .map((value) => ({ value, name: name(value), orderable: true }));
  const colours = style.colours.map((one) => ({
    value: one.colour.code,
    name: one.colour.name[language],
    orderable: hasStock(one),
  }));
  return [
    { id: 'color', name: language === 'fr' ? 'Couleur' : 'Colour', values: colours },
    {
      id: 'size',
      name: language === 'fr' ? 'Taille' : 'Size',
      values: values(
        (one) => one.size,
        (size) => sizeName(size, language),
      ),
    },
    ...(style.hasLengths
      ? [
          {
            id: 'length',
            name: language === 'fr' ? 'Longueur' : 'Length',
            values: values(
              (one) => one.length,
              (length) => lengthName(length, language),
            ),
          },
        ]
      : []),
  ];
}

const variationValues = (product: ColourProduct, variant?: Variant) => ({
  color: product.colour.code,
  size: variant?.size,
  length: variant?.length,
  cardType: variant?.cardType,
});

/**
 * Builds the document of a product in one colour, or of a single size if `variant` is given. `id` is the requested id.
 */
export function productDocument(
  id: string,
  { product, variant }: { product: ColourProduct; variant?: Variant },
  reader: Reader,
  expand: ReadonlySet<string>,
) {
  const { style, offer } = product;
  const { language, country } = reader;
  const promotion = promotionOf(product, reader, variant);
  const percentOff = offer?.kind === 'sale' && product.isFinalSale;
  return {
    _type: 'product',
    id,
    name: style.name[language],
    brand: brandName(style.brand),
    currency: country === 'US' ? 'USD' : 'CAD',
    long_description: style.description[language],
    master: { master_id: style.id, orderable: style.colours.some(hasStock) },
    variation_values: variationValues(product, variant),
    ...sharedAttributes(product, reader),
    ...(variant ? sizePrices(product, variant, reader) : {}),
    ...(expand.has('variations')
      ? {
          variation_attributes: variationAttributes(product, reader),
          variants: product.variants.map((one) => ({
            product_id: one.sku,
            price: variantPrices(product, one, country, reader.isMember).price,
            orderable: one.stock > 0,
            variation_values: variationValues(product, one),
          })),
        }
      : {}),
    ...(expand.has('images') ? { image_groups: imageGroups(product, reader) } : {}),
    ...(expand.has('promotions') && promotion
      ? {
          product_promotions: [
            {
              promotion_id: promotion.id,
              promotional_price: promotion.price,
              callout_msg: promotion.callout,
            },
          ],
        }
      : {}),
    ...(expand.has('availability')
      ? {
          inventory: {
            id: 'inventory',
            stock_level: variant?.stock ?? product.variants.reduce((sum, one) => sum + one.stock, 0),
            orderable: variant ? variant.stock > 0 : hasStock(product),
          },
        }
      : {}),
    c_activePromotionId: promotion?.id,
    c_color: product.colour.code,
    c_size: variant?.size,
    c_length: variant?.length,
    c_cardType: variant?.cardType,
    c_isGiftCard: style.kind === 'giftcard' && variant?.cardType !== 'EGC',
    c_isEGiftCard: variant?.cardType === 'EGC',
    c_colorInv: style.colours.map((one) => ({
      colorId: one.colour.code,
      productId: one.id,
      colorName: one.colour.name[language],
      isRestock: one.variants.some(({ stock, isRestock }) => stock === 0 && isRestock),
      isSelectable: hasStock(one),
    })),
    c_variant_inventories: variantInventories(product),
    c_isNew: product.isNew,
    c_isSale: offer?.kind === 'sale',
    c_isOnlineExclusive: product.isOnlineExclusive,
    c_showPercentOff: percentOff || undefined,
    c_percentOff: percentOff
      ? language === 'fr'
        ? `${offer.percent} % de rabais`
        : `${offer.percent}% off`
      : undefined,
  };
}

export const availabilityDocument = (id: string, product: ColourProduct) => ({
  _type: 'product',
  id,
  c_variant_inventories: variantInventories(product),
  c_heart_count: product.heartCount,
  c_heart_count_display: heartDisplay(product.heartCount),
  c_arrivalDate: quotedDate(product.arrival),
});
