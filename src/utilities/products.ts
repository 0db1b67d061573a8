interface ProductWithVariants {
  variants?: readonly { variation_values?: { size?: string } }[];
}

export function getSizeIfOneVariant({ variants = [] }: ProductWithVariants): string | null | undefined {
  return variants.length === 1 ? variants[0]?.variation_values?.size : null;
}
