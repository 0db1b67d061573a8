import { isLoaded, loadAsync } from 'expo-font';

import { FONT_FACES } from './fontFaces';

/** Registers the font families. Must finish before the first render, or texts keep the system font. */
export async function loadFonts(): Promise<void> {
  const missing = Object.entries(FONT_FACES).filter(([family]) => !isLoaded(family));
  await loadAsync(Object.fromEntries(missing));
}
