import { StorageKeys } from '@/config/storageKeys';

import { ACCESSIBILITY_LABELS } from './accessibilityLabels';
import { ACTIONS } from './actions';
import { ORDER_HISTORY, PRODUCT } from './app';
import { DEVICE } from './device';
import { QAV_DIMENSIONS } from './dimensions';
import { FORMS, VALIDATION_TYPES } from './forms';
import { ICONS } from './icons';
import { LEGACY_COLORS } from './legacyColors';
import { NAV } from './navigation';
import { SIZE_CHARTS } from './sizeCharts';
import { STYLES } from './styles';
import { URLS } from './urls';

/** The vocabulary of the app under one name. `COLORS` is the palette of the older screens. */
export const CONSTANTS = {
  ACCESSIBILITY_LABELS,
  ACTIONS,
  COLORS: LEGACY_COLORS,
  DEVICE,
  FORMS,
  QAV_DIMENSIONS,
  ICONS,
  NAV,
  ORDER_HISTORY,
  PRODUCT,
  SIZE_CHARTS,
  STYLES,
  URLS,
  VALIDATION_TYPES,
  StorageKeys,
} as const;
