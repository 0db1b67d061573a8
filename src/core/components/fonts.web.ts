import { FONT_FACES, HEAVIER_FACES } from './fontFaces';

/** In a browser the import of a font gives its address. */
const addressOf = (file: number): string => `url(${JSON.stringify(String(file))})`;

/** Makes the app's font families known, with their real weights instead of smeared ones. */
export async function loadFonts(): Promise<void> {
  const hasHeavierFace = new Set(HEAVIER_FACES.map(({ family }) => family));
  const faces = [
    ...Object.entries(FONT_FACES).map(
      ([family, file]) =>
        new FontFace(family, addressOf(file), {
          weight: hasHeavierFace.has(family) ? '100 400' : '100 900',
          display: 'swap',
        }),
    ),
    ...HEAVIER_FACES.map(
      ({ family, weight, file }) => new FontFace(family, addressOf(file), { weight, display: 'swap' }),
    ),
  ];
  faces.forEach((face) => document.fonts.add(face));
  await Promise.all(faces.slice(0, 4).map((face) => face.load()));
}
