import { FilterType, type SyteFilter, type SyteOffer } from '@/domain/visualSearch';
import { isFrench } from '@/localisation/locale';

const colourOf = ({ original_data: data }: SyteOffer) => (isFrench() ? data?.Color_fr : data?.Color_en);

/** For each filter type, a function that returns a product's options. */
const NAMES: Record<FilterType, (offer: SyteOffer) => readonly (string | undefined)[]> = {
  size: ({ localizedSizeArray }) => localizedSizeArray,
  color: (offer) => [colourOf(offer)],
  price: ({ priceBracket }) => [priceBracket],
  brand: ({ original_data: data }) => [data?.Brand],
};
const KINDS = Object.values(FilterType);

/** Returns all filter options of these products, in order of first appearance. */
export function getFiltersFromResults(offers: readonly SyteOffer[]): SyteFilter[] {
  const options = new Map<string, SyteFilter>();
  for (const offer of offers) {
    for (const type of KINDS) {
      for (const name of NAMES[type](offer)) {
        if (!name?.trim()) continue;
        const key = `${type} ${name}`;
        options.set(key, { type, name, count: (options.get(key)?.count ?? 0) + 1 });
      }
    }
  }
  return [...options.values()];
}

/** Filters the products. For each filter type with chosen options, a product must match at least one of them. */
export function applyFilters(offers: readonly SyteOffer[], chosen: readonly SyteFilter[]): SyteOffer[] {
  const wanted = KINDS.map((kind) => ({
    kind,
    names: chosen.filter(({ type }) => type === kind).map(({ name }) => name),
  })).filter(({ names }) => names.length);
  return offers.filter((offer) =>
    wanted.every(({ kind, names }) => NAMES[kind](offer).some((name) => name !== undefined && names.includes(name))),
  );
}
