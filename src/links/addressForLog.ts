export const SET_PASSWORD = '/set-password';

/** The URL for log lines. Removes the query of password links, which contains a secret one-time code. */
export const addressForLog = (address: string): string =>
  address.includes(SET_PASSWORD) ? address.replace(/[?#].*/s, '') : address;
