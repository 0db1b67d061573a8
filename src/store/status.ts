/** Request status of a slice. */
export const STATUS = {
  FETCHING: 'FETCHING',
  SUCCESS: 'SUCCESS',
  ERROR: 'ERROR',
  DEFAULT: 'DEFAULT',
} as const;
export type Status = (typeof STATUS)[keyof typeof STATUS];

/** Whether data is loading or hasn't been requested yet. */
export const isNotLoadedYet = (status: Status): boolean => status === STATUS.FETCHING || status === STATUS.DEFAULT;
