/** Request status of a slot. */
export const STATUS = {
  FETCHING: 'FETCHING',
  SUCCESS: 'SUCCESS',
  ERROR: 'ERROR',
  DEFAULT: 'DEFAULT',
} as const;
export type Status = (typeof STATUS)[keyof typeof STATUS];

/** Loading, or waiting for the session. */
export const isAwaited = (status: Status): boolean => status === STATUS.FETCHING || status === STATUS.DEFAULT;
