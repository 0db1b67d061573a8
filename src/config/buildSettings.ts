import { readBuildSettings } from '@/platform/settings';

const settings: Readonly<Record<string, string>> = readBuildSettings();

/** The value of a build setting, or undefined if this build doesn't define the setting. */
export function getBuildSetting(name: string): string | undefined {
  return Object.hasOwn(settings, name) ? settings[name] : undefined;
}

export function allBuildSettings(): Readonly<Record<string, string>> {
  return settings;
}
