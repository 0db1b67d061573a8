import { Drawing } from './drawing';
import { blend } from './geometry';

const YARN = {
  kestrine: { ground: '#6b1f33', motif: '#f2e6d8' },
  tovrin: { ground: '#ffe45c', motif: '#e0218a' },
} as const;

/** Number of stitches from one star to the next. */
const REPEAT = 20;
/** Number of rows on each side of the middle row. */
const HALF = 9;
const STITCH = { width: 10, height: 8.4 };

/** Returns whether a stitch belongs to the pattern: stars, small diamonds, and dotted lines above and below. */
function isMotif(x: number, y: number): boolean {
  const [fromStar, fromMiddle] = [Math.abs(x), Math.abs(y)];
  if (fromMiddle === 8) return x % 2 === 0;
  if (fromStar > 7) return REPEAT / 2 - fromStar + fromMiddle <= 2;
  const [far, near] = [Math.max(fromStar, fromMiddle), Math.min(fromStar, fromMiddle)];
  return near >= 1 && near <= 3 && far > near && far <= near + 3;
}

/** Draws a knitted band for the narrow panel below a banner, in the colour of the banner. */
export function drawKnitBorder(brand: keyof typeof YARN, aspect: number): Drawing {
  const { ground, motif } = YARN[brand];
  const height = (2 * HALF + 1) * STITCH.height;
  const drawing = new Drawing({ x: (-height * aspect) / 2, y: 0, width: height * aspect, height });
  const stitches = { ground: '', motif: '' };
  for (let row = -HALF; row <= HALF; row++) {
    for (let column = -REPEAT / 2; column < REPEAT / 2; column++) {
      const [x, y] = [(column + REPEAT / 2) * STITCH.width, (row + HALF) * STITCH.height];
      stitches[isMotif(column, row) ? 'motif' : 'ground'] +=
        `M${x + 0.4} ${y - 3}l4.6 4.2l4.6-4.2v7.4l-4.6 4.4l-4.6-4.4Z`;
    }
  }
  const tile = drawing.define(
    (id) =>
      `<pattern id="${id}" x="${(-REPEAT * STITCH.width) / 2}" width="${REPEAT * STITCH.width}" height="${height}" patternUnits="userSpaceOnUse"><rect width="100%" height="100%" fill="${blend(ground, '#2a1208', 0.2)}"/><path d="${stitches.ground}" fill="${ground}"/><path d="${stitches.motif}" fill="${motif}"/></pattern>`,
  );
  const { x, width } = drawing.view;
  drawing.add(`<rect x="${x}" width="${width}" height="${height}" fill="url(#${tile})"/>`);
  return drawing;
}
