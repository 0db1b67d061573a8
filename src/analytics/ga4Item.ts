/** An article as the analytics service takes it. Each event fills a part of the fields. */
export interface Ga4Item {
  item_id?: string;
  item_name?: string;
  item_brand?: string;
  /** Department, class and sub-class. */
  item_category?: string;
  item_category2?: string;
  item_category3?: string;
  /** The colour. */
  item_variant?: string;
  item_list_id?: string;
  item_list_name?: string;
  /** In dollars; a "not found" text when there is no price. */
  price?: number | string;
  quantity?: number;
}

const notFound = (field: string) => `${field} not found`;

/**
 * Puts a text into every empty field, so that the reports show what was missing. Absent, empty, zero
 * and no number at all count as empty.
 */
export function withFallbacks<Fields extends object>(fields: Fields, textOf = notFound): Fields {
  return Object.fromEntries(Object.entries(fields).map(([field, value]) => [field, value || textOf(field)])) as Fields;
}

/** A price that is there and worth reporting. */
export function reportablePrice(value: unknown): number | undefined {
  const price = Number(value);
  return Number.isFinite(price) && price !== 0 ? price : undefined;
}
