export type BuildSettings = Record<string, string>;
export function buildSettings(environment?: Record<string, string | undefined>): BuildSettings;
