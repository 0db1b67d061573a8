import type { ProductSku, ShopProduct, ShopVariant } from '@/domain/product';

import { mapSFToCategoryResults } from './categories';
import { getImagesForSelectedColor } from './images';
import { createProduct } from './product';
import { mapSFToSearchResults } from './search';
import { getStockLevelBySku, getVariationAttributeInfo } from './skus';

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => undefined));

type Size = [size: string, stockStatus?: 0 | 1 | 2, length?: string];

/** Returns the shop's data of a red product. Each size is a variant, and each variant also exists in blue. */
function documentWith(sizes: Size[], more: Partial<ShopProduct> = {}): ShopProduct {
  const variants = sizes.flatMap(([size, , length], index): ShopVariant[] =>
    ['RED', 'BLUE'].map((color) => ({
      product_id: `${color}-${index}`,
      price: 40,
      variation_values: { color, size, length },
    })),
  );
  const stock = sizes.flatMap(([, inventoryAvailabilityStatus], index) =>
    inventoryAvailabilityStatus === undefined
      ? []
      : [{ id: `RED-${index}`, stockLevel: 5, inventoryAvailabilityStatus, isRestock: false }],
  );
  return {
    id: 'sku-asked-for',
    master: { master_id: 'master' },
    variants,
    variation_attributes: [
      { id: 'color', values: [{ value: 'RED', name: 'Rouge' }] },
      { id: 'size', values: [{ value: 'S', name: 'P' }] },
      { id: 'length', values: ['Short', 'Regular', 'Long'].map((value) => ({ value, name: value })) },
    ],
    image_groups: [],
    c_color: 'RED',
    c_prices: '{}',
    c_variant_inventories: JSON.stringify(stock),
    ...more,
  };
}

const skusOf = (sizes: Size[]) => createProduct(documentWith(sizes)).skus as ProductSku[];

test.each([
  ['numbers', ['10', '0', '2', '00'], ['00', '0', '2', '10']],
  ['letters', ['XL', 'M/L', 'S', 'XS/S'], ['S', 'XL', 'XS/S', 'M/L']],
  ['an unknown size among letters', ['M', 'O/S', 'XXS'], ['O/S', 'XXS', 'M']],
])('sorts sizes in display order: %s', (_, sizes, expected) => {
  expect(skusOf(sizes.map((size): Size => [size])).map(({ size }) => size.value)).toEqual(expected);
});

test.each<[string, Size[], string]>([
  [
    'the first one if it is available',
    [
      ['M', 0],
      ['M', 0],
    ],
    'RED-0',
  ],
  [
    'the second one if the first is sold out',
    [
      ['M', 2],
      ['M', 1],
    ],
    'RED-1',
  ],
  [
    'the last one if all are sold out',
    [
      ['M', 2],
      ['M', 2],
      ['M', 2],
    ],
    'RED-2',
  ],
  ['the first one if its stock is unknown', [['M'], ['M', 0]], 'RED-0'],
])('picks one of several variants of the same size: %s', (_, sizes, skuId) => {
  expect(skusOf(sizes).map((sku) => sku.skuId)).toEqual([skuId]);
});

test('groups sizes by length', () => {
  const product = createProduct(
    documentWith([
      ['M', 0, 'Regular'],
      ['S', 2, 'Regular'],
      ['M', 0, 'Short'],
    ]),
  );
  expect(product).toMatchObject({
    hasLengths: true,
    lengths: [{ value: 'Short' }, { value: 'Regular' }, { value: 'Long' }],
  });
  expect(product.skus).toMatchObject({
    Regular: [{ skuId: 'RED-1', size: { value: 'S', label: 'P' } }, { skuId: 'RED-0' }],
    Short: [{ skuId: 'RED-2' }],
  });
});

test('returns the stock of a size, or 0 if it is unknown', () => {
  const skus = skusOf([['S', 0], ['M']]);
  expect(['RED-0', 'RED-1', 'gone'].map((id) => getStockLevelBySku(id, skus))).toEqual([5, 0, 0]);
});

test('uses the product id of the shown colour, and keeps the requested id as `actualId`', () => {
  const colors = ['BLUE', 'RED'].map((colorId) => ({
    colorId,
    productId: `product-${colorId}`,
    colorName: colorId,
    isRestock: false,
    isSelectable: true,
  }));
  const swatch = {
    view_type: 'swatch',
    variation_attributes: [{ id: 'color', values: [{ value: 'BLUE' }] }],
    images: [{ dis_base_link: 'blue.png' }],
  };
  const listed = createProduct(documentWith([['S', 0]], { c_colorInv: colors, image_groups: [swatch] }));
  expect(listed).toMatchObject({ id: 'product-RED', actualId: 'sku-asked-for', colorName: 'Rouge' });
  expect(listed.colors.map(({ color, swatchUrl }) => [color, swatchUrl])).toEqual([
    ['BLUE', 'blue.png'],
    ['RED', undefined],
  ]);
  expect(createProduct(documentWith([['S', 0]])).id).toBe('sku-asked-for');
});

test("returns the large images of the product's own colour", () => {
  const group = (view_type: string, color: string, file: string) => ({
    view_type,
    variation_attributes: [{ id: 'color', values: [{ value: color }] }],
    images: [{ dis_base_link: file }],
  });
  const others = [group('small', 'RED', 'small.png'), group('large', 'BLUE', 'blue.png')];
  expect(createProduct(documentWith([['S', 0]], { image_groups: others })).images).toBeUndefined();
  const image_groups = [...others, group('large', 'RED', 'red.png')];
  expect(createProduct(documentWith([['S', 0]], { image_groups })).images).toEqual(['red.png?sw=666&sh=1000']);
});

test('finds an attribute value and the images of a colour, and throws for incomplete products', () => {
  const { variation_attributes: attributes } = documentWith([]);
  const groups = ['BLUE', 'RED'].map((value) => ({
    view_type: 'small',
    variation_attributes: [{ id: 'color', values: [{ value }] }],
    images: [{ dis_base_link: value }],
  }));
  expect(getVariationAttributeInfo('color', 'RED', attributes)).toEqual({ value: 'RED', name: 'Rouge' });
  expect(getVariationAttributeInfo('color', 'BLUE', attributes)).toBeUndefined();
  expect(() => getVariationAttributeInfo('', 'RED', attributes)).toThrow('Variation Attribute ID is required');
  expect(() => getVariationAttributeInfo('color', 'RED', undefined)).toThrow('Variation attributes are required');

  expect(getImagesForSelectedColor(groups, 'RED')).toEqual([{ dis_base_link: 'RED' }]);
  expect(() => getImagesForSelectedColor(groups, 'GREEN')).toThrow();
  expect(() => getImagesForSelectedColor(groups, undefined)).toThrow('Color is required');
  expect(() => getImagesForSelectedColor(undefined, 'RED')).toThrow('Image groups are required');
});

test('shows the text of the active promotion, or the percentage off if the shop requests it', () => {
  const promotions = {
    product_promotions: ['old', 'now'].map((id, index) => ({
      promotion_id: id,
      promotional_price: 10 + index,
      callout_msg: `promotion ${id}`,
    })),
    c_activePromotionId: 'now',
    c_percentOff: '30% off',
  };
  const textWith = (more: Partial<ShopProduct>) => createProduct(documentWith([['S', 0]], more)).promotionText;
  expect(createProduct(documentWith([['S', 0]], promotions)).promotionPrice).toBe(11);
  expect(textWith(promotions)).toBe('promotion now');
  expect(textWith({ ...promotions, c_showPercentOff: true })).toBe('30% off');
  expect(textWith({ ...promotions, c_activePromotionId: 'gone' })).toBeUndefined();
});

test('adds the badges whose attribute is set, in the order of the badge definitions', () => {
  const badges = ['exclusive', 'organic', 'last'].map((name, rank) => ({ name, rank, badgeText: name }));
  const document = documentWith([['S', 0]], { c_last: 'yes', c_organic: true, c_exclusive: false });
  expect(createProduct(document, badges).badges.map(({ name }) => name)).toEqual(['organic', 'last']);
});

test('throws if the sizes or the stock are missing, but accepts missing prices', () => {
  const build = (more: Partial<ShopProduct>) => () => createProduct(documentWith([['S', 0]], more));
  expect(build({ c_variant_inventories: undefined })).toThrow('Failed to parse inventory JSON');
  expect(build({ c_variant_inventories: '{}' })).toThrow('Failed to parse inventory JSON');
  expect(build({ variants: undefined })).toThrow('No variants');
  expect(build({ c_prices: undefined })()).toMatchObject({ c_prices: {}, heartCount: 0, heartCountDisplay: '' });
});

test('lists products with pictures that can be scaled, or else with the originals', () => {
  const hits = [{ link: 'original', dis_base_link: 'scalable' }, { link: 'original' }, undefined].map(
    (image, index) => ({ product_id: String(index), image }),
  );
  expect(mapSFToSearchResults({ hits }, []).items.map(({ image }) => image)).toEqual(['scalable', 'original', '']);
});

test('uses a substitute for missing names of categories and filter values', () => {
  const way = [
    { id: 'root', name: 'Shop' },
    { id: 'dresses', name: 'Dresses' },
  ];
  expect(mapSFToCategoryResults({ id: 'dresses', parent_category_tree: way })).toEqual([
    { categoryId: 'dresses', name: 'Dresses' },
  ]);
  const refinements = [
    { attribute_id: 'size', label: 'Size', values: [{ value: 'XS' }, { value: 'S', label: 'Small' }] },
  ];
  expect(mapSFToSearchResults({ refinements }, []).filters.size?.values.map(({ label }) => label)).toEqual([
    'XS',
    'Small',
  ]);
});
