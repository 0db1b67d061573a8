interface ProductWithVariants {
  variants?: readonly { variation_values?: { size?: string } }[];
}

export function getSizeIfOneVariant({ variants = [] }: ProductWithVariants): string | null | undefined {
  return variants.length === 1 ? variants[0]?.variation_values?.size : null;
}

interface ProductIds {
  originalStyleId?: string;
  originalStyle?: string;
  productId?: string;
}

export const getProductStyleId = ({ originalStyleId, originalStyle, productId }: ProductIds): string | undefined =>
  originalStyleId || originalStyle || productId;

/** Shortens "Black, washed" to "Black". Unused: the app uses `getColorName` in `services/product/skus.ts`. */
export const getColorName = (names: readonly string[] = []): string[] => names.map((name) => name.split(',')[0] ?? '');
