// Unused. Importing this file would also load texts and pictures, so import each table from its own file.
export { StorageKeys } from '@/config/storageKeys';
export { ACCESSIBILITY_LABELS } from './accessibilityLabels';
export { ACTIONS } from './actions';
export { ORDER_HISTORY, PRODUCT } from './app';
export { DEVICE } from './device';
export { QAV_DIMENSIONS } from './dimensions';
export { FORMS, VALIDATION_TYPES } from './formRules';
export { ICONS } from './icons';
export { LEGACY_COLORS as COLORS } from './legacyColors';
export { NAV } from './navigation';
export { SIZE_CHARTS } from './sizeCharts';
export { STYLES } from './styles';
export { URLS } from './urls';
