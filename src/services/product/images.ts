import { VariationAttributeId } from '@/constants/app';
import { IMAGE_DIMENSIONS, IMAGE_FORMAT } from '@/constants/products';
import type { ProductColor, ShopColor, ShopImageGroup } from '@/domain/product';

type Groups = readonly ShopImageGroup[] | undefined;

const colorOf = (group: ShopImageGroup) => group.variation_attributes?.[0]?.values?.[0]?.value;

/** Addresses of the large images of a colour. */
export function getImages(groups: Groups, colorCode: string | undefined): string[] | undefined {
  const group = groups?.find(
    (one) =>
      one.view_type === IMAGE_FORMAT.LARGE &&
      one.variation_attributes?.[0]?.id === VariationAttributeId.COLOR &&
      colorOf(one) === colorCode,
  );
  const { WIDTH, HEIGHT } = IMAGE_DIMENSIONS;
  return group?.images?.flatMap(({ dis_base_link: link }) => (link ? `${link}?sw=${WIDTH}&sh=${HEIGHT}` : []));
}

/** Returns the images in a colour's first image group, whatever their size. Throws if there is no such group. */
export function getImagesForSelectedColor(
  groups: Groups,
  color: string | undefined,
): NonNullable<ShopImageGroup['images']> {
  if (!color) throw new Error('Color is required to get images for selected color');
  if (!groups) throw new Error('Image groups are required to get images for selected color');
  const group = groups.find(({ variation_attributes: attributes }) =>
    attributes?.some(
      ({ id, values }) => id === VariationAttributeId.COLOR && values?.some(({ value }) => value === color),
    ),
  );
  if (!group) throw new Error(`No images for the color ${color}`);
  return group.images ?? [];
}

export function getImageByColor(
  colorCode: string | undefined,
  groups: Groups,
  viewType: string = IMAGE_FORMAT.SMALL,
): string | undefined {
  return groups?.find((group) => group.view_type === viewType && colorOf(group) === colorCode)?.images?.[0]
    ?.dis_base_link;
}

export const getImageForGiftCard = (colorCode: string | undefined, groups: Groups) =>
  getImageByColor(colorCode, groups, 'giftCard');

/** Addresses of the swatch images, by colour code. */
export function getColorSwatches(groups: Groups): Map<string | undefined, string | undefined> {
  const swatches = (groups ?? []).filter((group) => group.view_type === IMAGE_FORMAT.SWATCH);
  return new Map(swatches.map((group) => [colorOf(group), group.images?.[0]?.dis_base_link]));
}

export function getColors(colors: readonly ShopColor[], groups: Groups): ProductColor[] {
  const swatches = getColorSwatches(groups);
  return colors.map(({ colorId, productId, colorName, isRestock, isSelectable }) => ({
    productId,
    color: colorId,
    colorName,
    swatchUrl: swatches.get(colorId),
    isRestock,
    isOrderable: isSelectable,
  }));
}
