export const SET_PASSWORD = '/set-password';

/** Strips the query of password links: it contains a one-time code that must not be logged. */
export const addressForLog = (address: string): string =>
  address.includes(SET_PASSWORD) ? address.replace(/[?#].*/s, '') : address;
