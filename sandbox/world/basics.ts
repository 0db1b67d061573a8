import type { Brand, ColourProduct, Country, Language } from './types';

/** Accepts a locale in any spelling, such as "fr-CA" or "EN_US". */
export const languageOf = (locale: string): Language => (locale.toLowerCase().startsWith('fr') ? 'fr' : 'en');
export const countryOf = (locale: string): Country => (locale.toUpperCase().endsWith('US') ? 'US' : 'CA');

export const brandName = (brand: Brand) => (brand === 'tovrin' ? 'Tovrin' : 'Kestrine');

export const hasStock = ({ variants }: ColourProduct) => variants.some(({ stock }) => stock > 0);
