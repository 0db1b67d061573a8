import { fontFamilyGlobal } from '@/constants/device';

import { FONT_FACES, HEAVIER_FACES } from './fontFaces';

/**
 * Texts without a `fontFamily` use the system font on Apple devices and Windows, and Roboto elsewhere. Roboto may not
 * be installed, so the app registers its own font under that name.
 */
const SYSTEM_FAMILY = 'Roboto';
const families = { ...FONT_FACES, [SYSTEM_FAMILY]: FONT_FACES[fontFamilyGlobal]! };
const heavierFaces = HEAVIER_FACES.flatMap((face) =>
  face.family === fontFamilyGlobal ? [face, { ...face, family: SYSTEM_FAMILY }] : face,
);

/** In browsers, the import of a font file gives its URL. */
const addressOf = (file: number): string => `url(${JSON.stringify(String(file))})`;

/**
 * Registers the app's font families with their real weights, so that browsers don't simulate bold text. Doesn't wait
 * for the files: they load behind the splash screen, and browsers redraw the texts automatically.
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
  // Load the regular, medium and bold face now. Browsers load the other faces when a text uses them.
  faces.slice(1, 4).forEach((face) => void face.load().catch(() => undefined));
}
