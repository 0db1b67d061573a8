/** A product in events of the analytics service. Each event sets only some of the fields. */
export interface Ga4Item {
  item_id?: string;
  item_name?: string;
  item_brand?: string;
  /** The department. */
  item_category?: string;
  /** The class. */
  item_category2?: string;
  /** The sub-class. */
  item_category3?: string;
  /** The colour. */
  item_variant?: string;
  item_list_id?: string;
  item_list_name?: string;
  /** In dollars. Some events contain a "not found" text if the price is missing. */
  price?: number | string;
  quantity?: number;
}

const notFound = (field: string) => `${field} not found`;

/**
 * Replaces every falsy field, including 0 and NaN, with a text such as "item_name not found", so that the reports show
 * which values are missing.
 */
export function withFallbacks<Fields extends object>(fields: Fields, textOf = notFound): Fields {
  return Object.fromEntries(Object.entries(fields).map(([field, value]) => [field, value || textOf(field)])) as Fields;
}

/** The value as a number, or undefined if it isn't a number or is 0. */
export function reportablePrice(value: unknown): number | undefined {
  const price = Number(value);
  return Number.isFinite(price) && price !== 0 ? price : undefined;
}
