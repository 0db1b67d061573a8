/**
 * The brands' own letters, drawn as strokes: thin, widely spaced capitals for Kestrine, and heavy, round
 * lowercase letters for Tovrin. Without ascenders, descenders and accents, all letters are 100 units high.
 */
export type Face = 'kestrine' | 'tovrin';

type Letter = { width: number; path: string };

const CAPITALS: Record<string, Letter> = {
  A: { width: 80, path: 'M0 100L40 0L80 100M14 66H66' },
  B: {
    width: 58,
    path: 'M28 47H0M0 100V0H28C44 0 52 9 52 24C52 38 44 47 28 47C48 47 58 57 58 73C58 90 48 100 28 100H0',
  },
  C: { width: 84, path: 'M84 20C76 7 64 0 49 0C20 0 0 21 0 50C0 79 20 100 49 100C64 100 76 93 84 80' },
  D: { width: 78, path: 'M0 0H29C59 0 78 20 78 50C78 80 59 100 29 100H0Z' },
  E: { width: 52, path: 'M52 0H0V100H52M0 49H45' },
  F: { width: 50, path: 'M50 0H0V100M0 49H43' },
  G: { width: 88, path: 'M84 20C76 7 64 0 49 0C20 0 0 21 0 50C0 79 20 100 49 100C72 100 87 86 88 54H52' },
  H: { width: 68, path: 'M0 0V100M68 0V100M0 49H68' },
  I: { width: 0, path: 'M0 0V100' },
  J: { width: 42, path: 'M42 0V70C42 89 33 100 18 100C8 100 2 96 0 90' },
  K: { width: 62, path: 'M0 0V100M58 0L0 60M21 38L62 100' },
  L: { width: 50, path: 'M0 0V100H50' },
  M: { width: 86, path: 'M0 100V0L43 72L86 0V100' },
  N: { width: 70, path: 'M0 100V0L70 100V0' },
  O: { width: 100, path: 'M50 0C79 0 100 21 100 50C100 79 79 100 50 100C21 100 0 79 0 50C0 21 21 0 50 0Z' },
  P: { width: 56, path: 'M0 100V0H29C47 0 56 11 56 28C56 45 47 56 29 56H0' },
  R: { width: 60, path: 'M0 100V0H30C47 0 57 10 57 26C57 42 47 52 30 52H0M31 52L60 100' },
  S: {
    width: 58,
    path: 'M54 17C49 6 41 0 29 0C13 0 3 10 3 24C3 40 16 45 29 49C45 53 58 59 58 75C58 91 46 100 30 100C15 100 5 94 0 81',
  },
  T: { width: 66, path: 'M0 0H66M33 0V100' },
  U: { width: 68, path: 'M0 0V64C0 87 13 100 34 100C55 100 68 87 68 64V0' },
  V: { width: 78, path: 'M0 0L39 100L78 0' },
  W: { width: 116, path: 'M0 0L29 100L58 14L87 100L116 0' },
  Y: { width: 70, path: 'M0 0L35 50L70 0M35 50V100' },
  Z: { width: 62, path: 'M0 0H62L0 100H62' },
  À: { width: 80, path: 'M0 100L40 0L80 100M14 66H66M30 -36L44 -20' },
  É: { width: 52, path: 'M52 0H0V100H52M0 49H45M20 -20L34 -36' },
  '-': { width: 30, path: 'M0 54H30' },
  ' ': { width: 30, path: '' },
};

const BOWL = 'M50 0C78 0 100 22 100 50C100 78 78 100 50 100C22 100 0 78 0 50C0 22 22 0 50 0Z';

const SMALL_LETTERS: Record<string, Letter> = {
  a: { width: 100, path: `${BOWL}M100 0V100` },
  c: { width: 88, path: 'M88 18C79 7 66 0 50 0C22 0 0 22 0 50C0 78 22 100 50 100C66 100 79 93 88 82' },
  e: { width: 100, path: 'M0 50H100C100 22 78 0 50 0C22 0 0 22 0 50C0 78 22 100 50 100C68 100 83 92 91 79' },
  g: { width: 100, path: `${BOWL}M100 0V104C100 132 80 146 50 146C32 146 18 140 10 130` },
  h: { width: 84, path: 'M0 -50V100M0 44C0 16 17 0 42 0C67 0 84 16 84 44V100' },
  i: { width: 0, path: 'M0 0V100M0 -46V-45.9' },
  j: { width: 22, path: 'M22 0V116C22 136 14 146 0 146M22 -46V-45.9' },
  k: { width: 70, path: 'M0 -50V100M66 0L0 58M26 36L70 100' },
  l: { width: 0, path: 'M0 -50V100' },
  m: {
    width: 128,
    path: 'M0 0V100M0 42C0 14 14 0 32 0C52 0 64 14 64 42V100M64 42C64 14 78 0 96 0C116 0 128 14 128 42V100',
  },
  n: { width: 84, path: 'M0 0V100M0 44C0 16 17 0 42 0C67 0 84 16 84 44V100' },
  o: { width: 100, path: BOWL },
  r: { width: 50, path: 'M0 0V100M0 48C0 16 18 0 50 0' },
  s: {
    width: 72,
    path: 'M70 14C60 4 48 0 36 0C16 0 4 9 4 25C4 42 18 46 37 49C58 52 72 58 72 75C72 91 58 100 37 100C21 100 8 95 0 85',
  },
  t: { width: 54, path: 'M16 -42V64C16 88 28 100 54 100M0 0H50' },
  u: { width: 84, path: 'M0 0V56C0 84 17 100 42 100C67 100 84 84 84 56M84 0V100' },
  v: { width: 88, path: 'M0 0L44 100L88 0' },
  y: { width: 88, path: 'M0 0L44 100M88 0L36 122C28 140 18 146 2 146' },
  '-': { width: 40, path: 'M0 50H40' },
  ' ': { width: 26, path: '' },
};

const FACES = {
  kestrine: { letters: CAPITALS, stroke: 7, gap: 48, cap: 'butt', join: 'miter' },
  tovrin: { letters: SMALL_LETTERS, stroke: 32, gap: 52, cap: 'round', join: 'round' },
} as const;

/**
 * Returns one path for each letter of a word. Draw the paths as lines, without a fill. `width` and `height` don't
 * include the thickness of the lines, and `height` doesn't include ascenders, descenders and accents.
 */
export function drawWord(word: string, face: Face, gap: number = FACES[face].gap) {
  const { letters, stroke, cap, join } = FACES[face];
  const written = face === 'kestrine' ? word.toUpperCase() : word.toLowerCase();
  let x = 0;
  const parts: { x: number; path: string }[] = [];
  for (const sign of written) {
    const letter = letters[sign];
    if (!letter) throw new Error(`The ${face} face has no letter "${sign}".`);
    if (letter.path) parts.push({ x, path: letter.path });
    x += letter.width + gap;
  }
  return { parts, width: x - gap, height: 100, stroke, cap, join };
}
