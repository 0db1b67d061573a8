import { useBFFContentHome as comesFromBackend } from '@/services/content/client';
import type { CmsPanel } from '@/services/content/translators';
import { PANEL_TYPES } from '@/store/home';

import { PANEL_SIZES } from './QAVPanel';

// Shared constants keep a stable identity, so that memoised panels don't re-render.
const NONE = { marginBottom: 0 };
const BETWEEN_PICTURES = { marginBottom: 16 };
/** Gap on pages of the older content service. */
const ON_OLDER_PAGES = { marginBottom: 48 };

const isStrip = (panel?: CmsPanel) =>
  panel?.panel_type === PANEL_TYPES.FULL_PANEL && panel.panel_size === PANEL_SIZES.EXTRA_SMALL;

function hasPictureAtBottom(panel?: CmsPanel): boolean {
  const type = panel?.panel_type;
  return type === PANEL_TYPES.CAROUSEL || type === PANEL_TYPES.GUEST_CAROUSEL || type === PANEL_TYPES.BANNER;
}

const hasPictureAtTop = (panel?: CmsPanel) =>
  hasPictureAtBottom(panel) || (panel?.panel_type === PANEL_TYPES.FULL_PANEL && !isStrip(panel));

/** Returns the gap below a panel. It depends on the next panel, which is undefined for the last one. */
export function getPanelSpacingStyle(panel: CmsPanel, next?: CmsPanel): { marginBottom: number } {
  if (hasPictureAtBottom(panel) && hasPictureAtTop(next)) return BETWEEN_PICTURES;
  if (panel.panel_type === PANEL_TYPES.BANNER && !isStrip(next)) return BETWEEN_PICTURES;
  if (isStrip(panel) && isStrip(next)) return NONE;
  return comesFromBackend() ? NONE : ON_OLDER_PAGES;
}
