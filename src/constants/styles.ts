/** Values for the `type` of a `Button`, and unused layout values. */
export const STYLES = {
  TEXT_BTN: 'TEXT_BTN',
  ICON_BTN: 'ICON_BTN',
  ICON_TEXT_BTN: 'ICON_TEXT_BTN',
  OUTER_PADDING: 15,
  APPBAR_HEIGHT: 0,
  STATUSBAR_HEIGHT: 0,
} as const;

/** Limits and suffixes for shortening heart counts: 999, 1K, 1.2K+, 10K, 10K+. */
export const thresholdHeartCount = {
  HUNDREDS_TO_K_THOUSANDS: 999,
  ONE_THOUSANDS: 1000,
  TEN_K: '10K',
  TEN_K_PLUS: '10K+',
  K: 'K',
  K_PLUS: 'K+',
} as const;
