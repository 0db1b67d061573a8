import { LogService } from '@/runtime/LogService';
import { useBFFContentHome } from '@/services/content/client';
import type { CmsPanel, CmsProductItem } from '@/services/content/translators';

import { getPanelSpacingStyle } from './panelSpacing';
import { parsePrices } from './parsePrices';

jest.mock('@/services/content/client', () => ({ useBFFContentHome: jest.fn() }));

const panel = (panel_type: string, panel_size?: string) => ({ panel_type, panel_size }) as CmsPanel;
const strip = panel('FULL_PANEL', 'EXTRA_SMALL');
const large = panel('FULL_PANEL', 'LARGE');
const banner = panel('BANNER');
const carousel = panel('GUEST_CAROUSEL');

it.each([
  // panel, next panel, gap with the content backend, gap on older pages
  [carousel, large, 16, 16],
  [carousel, banner, 16, 16],
  [carousel, panel('SOCIAL_MEDIA'), 0, 48],
  [banner, panel('FOOTER'), 16, 16],
  [banner, undefined, 16, 16],
  [banner, strip, 0, 48],
  [strip, strip, 0, 0],
  [strip, large, 0, 48],
  [large, large, 0, 48],
])('returns the gap between two panels (%j, then %j)', (current, next, gap, olderGap) => {
  jest.mocked(useBFFContentHome).mockReturnValue(true);
  expect(getPanelSpacingStyle(current, next)).toEqual({ marginBottom: gap });
  jest.mocked(useBFFContentHome).mockReturnValue(false);
  expect(getPanelSpacingStyle(current, next)).toEqual({ marginBottom: olderGap });
});

const tile = (text?: string) =>
  ({ product: { additionalProperties: [{ key: 'prices', value: { value: text } }] } }) as CmsProductItem;
const price = (value: number) => ({ value, applied: true });

it('ignores the loyalty price, and replaces the sale price with the promotion price', () => {
  const lines = { list: price(90), sales: price(70), loyalty: price(60) };
  const { list, sales } = lines;
  expect(parsePrices(tile(JSON.stringify(lines)))).toEqual({ list, sales });
  expect(parsePrices(tile(JSON.stringify({ ...lines, promo: price(50) })))).toEqual({ list, promo: price(50) });
  expect(parsePrices(tile(JSON.stringify({ ...lines, promo: null })))).toMatchObject({ sales });
});

it.each([[tile('{')], [tile()], [tile('null')], [{ panel_product_item_id: '1', product: {} }]])(
  'returns no prices and logs an error when they are missing or unreadable',
  (item) => {
    const log = jest.spyOn(LogService, 'error').mockImplementation(() => undefined);
    expect(parsePrices(item)).toBeUndefined();
    expect(log).toHaveBeenCalledTimes(1);
    log.mockRestore();
  },
);
