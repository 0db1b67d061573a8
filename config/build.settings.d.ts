export type BuildSettings = Record<string, string>;
export const BRANDS: readonly string[];
export const COUNTRIES: readonly string[];
export function buildSettings(environment?: Record<string, string | undefined>): BuildSettings;
