import { readBuildSettings } from '@/platform/settings';

const settings: Readonly<Record<string, string>> = readBuildSettings();

/** A setting that is fixed for this build; nothing when the build doesn't have it. */
export function getBuildSetting(name: string): string | undefined {
  return Object.hasOwn(settings, name) ? settings[name] : undefined;
}

export function allBuildSettings(): Readonly<Record<string, string>> {
  return settings;
}
