import { isLoaded, loadAsync } from 'expo-font';

import { FONT_FACES } from './fontFaces';

/** Makes the app's font families known. Texts drawn earlier would keep the system's font. */
export async function loadFonts(): Promise<void> {
  const missing = Object.entries(FONT_FACES).filter(([family]) => !isLoaded(family));
  await loadAsync(Object.fromEntries(missing));
}
