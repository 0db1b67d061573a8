/** Phones have no address bar. */
export const addressOfScreen = (_screen: string): string => '';
