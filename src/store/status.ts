/** How far the request of a slot has come. */
export const STATUS = {
  FETCHING: 'FETCHING',
  SUCCESS: 'SUCCESS',
  ERROR: 'ERROR',
  DEFAULT: 'DEFAULT',
} as const;
export type Status = (typeof STATUS)[keyof typeof STATUS];

/** What starting a request gives: aborting drops the outcome, the request itself runs on. */
export interface RequestHandle {
  abort: () => void;
}
