import { getSizeCharts, type SizeChartPage } from './sizeTables';

interface ChartChoice {
  pages: SizeChartPage[];
  /** Index of the chart for the product. */
  start: number;
  /** Whether `pages` contains only the Wavelin chart, which is shown without arrows. */
  isWavelin: boolean;
}

/** Unisex clothes and the swimwear lines have their own charts. */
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

/** Returns the charts for a product, and which of them to show first. */
export function getRoutes(sizeChartId?: string, categoryId = ''): ChartChoice {
  const charts = getSizeCharts();
  const own = OWN_CHARTS.find(([word]) => categoryId.includes(word))?.[1];
  const ownPages = charts.filter(({ category }) => category === own);
  // Tovrin's swimwear chart is one of the regular charts, so `ownPages` is empty for Tovrin's swimwear.
  if (ownPages.length) return { pages: ownPages, start: 0, isWavelin: own === 'Wavelin' };
  const pages = charts.filter(({ category }) => category !== 'Unisex' && category !== 'Wavelin');
  return { pages, start: findStart(pages, sizeChartId, categoryId), isWavelin: false };
}
