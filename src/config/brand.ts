import { getBuildSetting } from './buildSettings';

export const Brands = { Tovrin: 'tovrin', Kestrine: 'kestrine' } as const;
export type Brand = (typeof Brands)[keyof typeof Brands];

export function getBrand(): Brand {
  return getBuildSetting('PROJECT') === Brands.Tovrin ? Brands.Tovrin : Brands.Kestrine;
}

export const isBrand = (brand: string): boolean => getBrand() === brand;
export const isKestrine = (): boolean => isBrand(Brands.Kestrine);
export const isTovrin = (): boolean => isBrand(Brands.Tovrin);

export function getBrandForDisplay(): 'Kestrine' | 'Tovrin' {
  return isTovrin() ? 'Tovrin' : 'Kestrine';
}

/** The text that every URL of the brand's web site contains. */
export const getBrandSite = (): string | undefined => getBuildSetting('BRAND_SITE');
