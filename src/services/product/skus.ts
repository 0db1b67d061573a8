import { VariationAttributeId } from '@/constants/app';
import { SIZES, StockLevelStatus } from '@/constants/products';
import type {
  ProductLength,
  ProductSku,
  ShopVariant,
  ShopVariationAttribute,
  SkuInventory,
  SkusByLength,
} from '@/domain/product';
import { LogService } from '@/runtime/LogService';
import { parseText } from '@/services/http/responseFields';

const CATEGORY = 'utils/Product';

type Inventories = ReadonlyMap<string, SkuInventory>;
type Attributes = readonly ShopVariationAttribute[] | undefined;

interface ShopInventory {
  id: string;
  stockLevel: number;
  inventoryAvailabilityStatus: StockLevelStatus;
  isRestock: boolean;
}

function refuse(message: string): never {
  const error = new Error(message);
  LogService.error(CATEGORY, message, error);
  throw error;
}

/** Reads the stock of each sku. Throws if the text isn't a list, since products without stock data can't be sold. */
export function getParsedInventory(text: string | undefined): Map<string, SkuInventory> {
  try {
    const entries = parseText<unknown>(text ?? '');
    if (!Array.isArray(entries)) throw new TypeError('The inventory is no list.');
    return new Map(
      (entries as ShopInventory[]).map(({ id, stockLevel, inventoryAvailabilityStatus, isRestock }) => [
        id,
        { stockLevel, stockStatus: inventoryAvailabilityStatus, isRestock },
      ]),
    );
  } catch (error) {
    LogService.error(CATEGORY, `Error parsing inventory data: "${text}" is not a valid JSON.`, error);
    const reason = error instanceof Error ? error.message : String(error);
    throw new Error(`Failed to parse inventory JSON: ${JSON.stringify(reason)}`);
  }
}

export function hasLengths(variants: readonly ShopVariant[] | undefined): boolean {
  if (!variants) return refuse('No variants provided to hasLengths');
  return variants.some(({ variation_values }) => variation_values.length);
}

const hasAttribute = (id: string) => (attributes: Attributes) => !!attributes?.some((attribute) => attribute.id === id);
export const hasLengthsVariationAttribute = hasAttribute(VariationAttributeId.LENGTH);
export const hasSizeVariationAttribute = hasAttribute(VariationAttributeId.SIZE);
export const hasColorVariationAttribute = hasAttribute(VariationAttributeId.COLOR);

/**
 * Values of an attribute with their names. A size or length without a name is shown by its value. A colour without a
 * name gets an empty name, since customers don't know the colour codes.
 */
const valuesOf = (id: string, attributes: Attributes) =>
  attributes
    ?.find((attribute) => attribute.id === id)
    ?.values?.map(({ value, name = id === VariationAttributeId.COLOR ? '' : value }) => ({ value, name }));

/** Display names of an attribute's values. */
export function getAttributes(id: string, attributes: Attributes): Map<string, string> | undefined {
  const values = valuesOf(id, attributes);
  return values && new Map(values.map(({ value, name }) => [value, name]));
}

/** Finds a value of an attribute. Returns undefined if the product doesn't have this value. */
export function getVariationAttributeInfo(
  id: string,
  value: string | undefined,
  attributes: Attributes,
): { value: string; name: string } | undefined {
  if (!id) throw new Error('Variation Attribute ID is required to get variation attribute info');
  if (!attributes) throw new Error('Variation attributes are required to get variation attribute info');
  return valuesOf(id, attributes)?.find((one) => one.value === value);
}

export const getLengths = (attributes: Attributes): ProductLength[] | undefined =>
  valuesOf(VariationAttributeId.LENGTH, attributes);

export const getColorName = (colorCode: string | undefined, attributes: Attributes): string | undefined =>
  valuesOf(VariationAttributeId.COLOR, attributes)?.find(({ value }) => value === colorCode)?.name;

/** Sorts numeric sizes. "00" is smaller than "0". */
export function sortNumberSizes(skus: readonly ProductSku[] | undefined): ProductSku[] {
  if (!skus) return refuse('No skus provided to sortNumberSizes');
  const place = ({ size }: ProductSku) => (size.value === '00' ? -1 : Number(size.value));
  return [...skus].sort((a, b) => place(a) - place(b));
}

function sortSizes(skus: ProductSku[]): ProductSku[] {
  const [first] = skus;
  if (first && !Number.isNaN(Number(first.size.value))) return sortNumberSizes(skus);
  const place = ({ size }: ProductSku) => SIZES.indexOf(size.value);
  return skus.sort((a, b) => place(a) - place(b));
}

/** Keeps one sku per size: the first that isn't sold out, or the last if all are sold out. */
function onePerSize(skus: readonly ProductSku[]): ProductSku[] {
  // Use an object, not a Map: an object lists numeric sizes first. `sortSizes` looks only at the first size to decide
  // whether to sort by number.
  const bySize: Record<string, ProductSku> = {};
  for (const sku of skus) {
    const known = bySize[sku.size.value];
    if (!known || known.inventory?.stockStatus === StockLevelStatus.OutOfStock) bySize[sku.size.value] = sku;
  }
  return sortSizes(Object.values(bySize));
}

function skusOfColor(
  variants: readonly ShopVariant[],
  inventories: Inventories,
  colorCode: string | undefined,
  attributes: Attributes,
): { sku: ProductSku; length: string }[] {
  const labels = getAttributes(VariationAttributeId.SIZE, attributes);
  return variants
    .filter(({ variation_values }) => variation_values.color === colorCode)
    .map(({ product_id, price, variation_values: { color, size = '', length = '' } }) => ({
      length,
      sku: {
        skuId: product_id,
        price,
        color,
        size: { value: size, label: labels?.get(size) },
        inventory: inventories.get(product_id),
      },
    }));
}

export function handleSkus(...source: Parameters<typeof skusOfColor>): ProductSku[] {
  return onePerSize(skusOfColor(...source).map(({ sku }) => sku));
}

export function handleSkusWithLengths(...source: Parameters<typeof skusOfColor>): SkusByLength {
  const byLength: SkusByLength = {};
  for (const { sku, length } of skusOfColor(...source)) (byLength[length] ??= []).push(sku);
  return Object.fromEntries(Object.entries(byLength).map(([length, skus]) => [length, onePerSize(skus)]));
}

export function getSkus(
  variants: readonly ShopVariant[],
  inventories: Inventories,
  colorCode: string | undefined,
  isWithLengths: boolean,
  attributes: Attributes,
): ProductSku[] | SkusByLength {
  const build = isWithLengths ? handleSkusWithLengths : handleSkus;
  return build(variants, inventories, colorCode, attributes);
}

export const getStockLevelBySku = (skuId: string, skus: readonly ProductSku[] | undefined): number =>
  skus?.find((sku) => sku.skuId === skuId)?.inventory?.stockLevel ?? 0;
