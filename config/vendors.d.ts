import type { ExpoConfig } from 'expo/config';

export interface Vendors {
  firebase: boolean;
  appsFlyer: boolean;
  facebook: boolean;
}
export function vendorsOf(settings: Record<string, string>): Vendors;
export function hasAds(vendors: Vendors): boolean;
export function vendorPlugins(
  vendors: Vendors,
  settings: Record<string, string>,
  displayName: string,
): NonNullable<ExpoConfig['plugins']>;
export const PACKAGES: Record<keyof Vendors, string[]>;
