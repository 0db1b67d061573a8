import { getSizeCharts, type SizeChartPage } from './sizeTables';

export interface ChartChoice {
  pages: SizeChartPage[];
  /** The one that suits the product. */
  start: number;
  /** Single, under a heading of its own. */
  isWavelin: boolean;
}

/** Clothes for everybody and the swimwear lines have a chart to themselves. */
const OWN_CHARTS = [
  ['unisex', 'Unisex'],
  ['wavelin', 'Wavelin'],
  ['swimwear', 'Swimwear'],
] as const;

function findStart(pages: readonly SizeChartPage[], sizeChartId = '', categoryId = ''): number {
  const names = new Map(
    pages.flatMap(({ category }, index) =>
      category.split(',').map((name) => [name.trim().toLowerCase(), index] as const),
    ),
  );
  const words = sizeChartId ? sizeChartId.split('-') : categoryId.split('_');
  return words.map((word) => names.get(word.toLowerCase())).find((index) => index !== undefined) ?? 0;
}

/** The charts to show for a product, and the one to begin with. */
export function getRoutes(sizeChartId?: string, categoryId = ''): ChartChoice {
  const charts = getSizeCharts();
  const own = OWN_CHARTS.find(([word]) => categoryId.includes(word))?.[1];
  const ownPages = charts.filter(({ category }) => category === own);
  // Not every brand has a chart of its own for them.
  if (ownPages.length) return { pages: ownPages, start: 0, isWavelin: own === 'Wavelin' };
  const pages = charts.filter(({ category }) => category !== 'Unisex' && category !== 'Wavelin');
  return { pages, start: findStart(pages, sizeChartId, categoryId), isWavelin: false };
}
