import { fontFamilyGlobal } from '@/constants/device';

import { FONT_FACES, HEAVIER_FACES } from './fontFaces';

/**
 * What texts without a family are drawn in. A phone has a font of its own for them; a computer may
 * know this name only by the app's own font.
 */
const SYSTEM_FAMILY = 'Roboto';
const families = { ...FONT_FACES, [SYSTEM_FAMILY]: FONT_FACES[fontFamilyGlobal]! };
const heavierFaces = HEAVIER_FACES.flatMap((face) =>
  face.family === fontFamilyGlobal ? [face, { ...face, family: SYSTEM_FAMILY }] : face,
);

/** In a browser the import of a font gives its address. */
const addressOf = (file: number): string => `url(${JSON.stringify(String(file))})`;

/**
 * Makes the app's font families known, with their real weights instead of smeared ones. Nothing waits
 * for the files: they arrive behind the splash screen, and a browser redraws the texts by itself.
 */
export async function loadFonts(): Promise<void> {
  const hasHeavierFace = new Set(heavierFaces.map(({ family }) => family));
  const faces = [
    ...Object.entries(families).map(
      ([family, file]) =>
        new FontFace(family, addressOf(file), {
          weight: hasHeavierFace.has(family) ? '100 400' : '100 900',
          display: 'swap',
        }),
    ),
    ...heavierFaces.map(
      ({ family, weight, file }) => new FontFace(family, addressOf(file), { weight, display: 'swap' }),
    ),
  ];
  faces.forEach((face) => document.fonts.add(face));
  // The regular, medium and bold face, one of each.
  faces.slice(1, 4).forEach((face) => void face.load().catch(() => undefined));
}
