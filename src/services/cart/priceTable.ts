import type { PriceLine, ProductPrices } from '@/domain/product';
import { LogService } from '@/runtime/LogService';
import { parseText } from '@/services/http/responseFields';

/** A price of a bag item by its type, such as `{ listPrice: … }`. */
export type PriceTableEntry = Record<string, PriceLine>;

function orNone(category: string, task: string, work: () => PriceTableEntry[]): PriceTableEntry[] {
  try {
    return work();
  } catch (error) {
    LogService.error(category, `There was an error trying to ${task}: ${(error as Error).message}`, error);
    return [];
  }
}

/** Converts the `c_prices` text of a bag item to a list with one entry per price. */
export const mapProductPricesToArray = (text: string | undefined): PriceTableEntry[] =>
  orNone('Map product prices to array', ' map product prices to array', () =>
    Object.entries(parseText<Record<keyof ProductPrices, Partial<PriceLine>>>(text ?? '') ?? {}).map(
      ([kind, { value, applied, visible }]) => ({
        [kind]: { value: value ?? 0, applied: applied ?? false, visible: visible ?? false },
      }),
    ),
  );

const amountOf = (entry: PriceTableEntry) => Object.values(entry)[0]?.value ?? 0;

/** Sorts the given list in place, highest price first. */
export const sortArrayByPriceInDescendingOrder = (prices: PriceTableEntry[]): PriceTableEntry[] =>
  orNone('Sort array by price', 'sort array by price', () =>
    prices.sort((one, other) => amountOf(other) - amountOf(one)),
  );
