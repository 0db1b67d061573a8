/*
 * Holds the measurements and helpers from which garments are built. Half widths are counted from
 * the centre line at x 0, and y grows downwards. sideOf turns a garment into a width function,
 * whose results feed hemLine and skirtFolds, so hem and folds follow the same silhouette. Those
 * helpers only return points, while seam, buttons and drawBelt add shapes to the drawing at once,
 * so the order in which they are called decides what lies on top.
 */
import type { Drawing, Fabric, Fold } from './drawing';
import { bodyHalf } from './figure';
import type { GarmentDrawing, Neck } from './garments';
import { blend, brightness, type Point } from './geometry';

/**
 * Extra half width over the body at bust, waist and hip. sideOf destructures the tuples by
 * position, so this order must stay.
 */
export const EASE = {
  slim: [1.5, 2, 2],
  regular: [4, 8, 5],
  loose: [8, 17, 11],
  oversized: [13, 25, 17],
} as const;

/**
 * Half the neck opening at the shoulder line. neckline returns only the points between the two
 * ends, so drawBodice adds the ends from this table.
 */
export const NECK_HALF: Record<Neck, number> = {
  crew: 22,
  scoop: 32,
  v: 26,
  deepV: 27,
  square: 37,
  boat: 47,
  turtle: 18,
  mock: 19,
  shirt: 21,
  straps: 38,
  halter: 15,
  sweetheart: 40,
};

/** Returns the lower part of the neckline, from left to right. */
export function neckline(neck: Neck, isBack: boolean): Point[] {
  if (neck === 'straps' || neck === 'sweetheart') {
    if (isBack) return [[0, 206]];
    return neck === 'straps'
      ? [[-14, 190], [0, 192], [14, 190]]
      : [[-18, 178], [0, 191, 'corner'], [18, 178]];
  }
  if (isBack)
    return neck === 'square'
      ? [[-30, 150], [0, 154], [30, 150]]
      : [[0, neck === 'boat' ? 143 : 136]];
  switch (neck) {
    case 'crew':
      return [[-13, 143], [0, 147.5], [13, 143]];
    case 'scoop':
      return [[-24, 160], [0, 174], [24, 160]];
    case 'v':
      return [[0, 188, 'corner']];
    case 'deepV':
      return [[0, 214, 'corner']];
    case 'square':
      return [[-33, 180, 'corner'], [0, 182], [33, 180, 'corner']];
    case 'boat':
      return [[-22, 145], [0, 147], [22, 145]];
    case 'turtle':
    case 'mock':
      return [[0, 134]];
    case 'shirt':
      return [[0, 170, 'corner']];
    case 'halter':
      return [[0, 138]];
  }
}

export const isStrappy = (neck: Neck) => neck === 'straps' || neck === 'sweetheart';

/** Returns a function that calculates half the garment's width at a given height. */
export function sideOf(garment: GarmentDrawing): (y: number) => number {
  const [bust, waist, hip] = EASE[garment.fit ?? 'regular'];
  const hem = garment.hem ?? 390;
  // Ease changes linearly between the measured heights, so it has no step. A regular fit at y 261,
  // halfway from bust to waist, gets 4 + (4 * 39) / 78 = 6.
  const body = (y: number) => {
    const ease =
      y < 222
        ? bust
        : y < 300
          ? bust + ((waist - bust) * (y - 222)) / 78
          : y < 385
            ? waist + ((hip - waist) * (y - 300)) / 85
            : hip;
    return bodyHalf(y) + ease;
  };
  // A flare of 0 still counts as set and sends a top through the skirt calculation below.
  if (garment.cut !== 'dress' && garment.cut !== 'skirt' && garment.flare === undefined)
    return body;
  const start = 300;
  const hemHalf = bodyHalf(hem) + (garment.flare ?? 12);
  return (y) => {
    if (y <= start) return body(y);
    // The inner max prevents a division by zero when the hem sits at the waist or higher, and the
    // min holds the width steady below the hem.
    const t = Math.min((y - start) / Math.max(hem - start, 1), 1);
    // A power below 1 puts more of the widening near the waist: halfway down, 0.5 ** 0.72 already
    // gives about 0.61 of it.
    const line = body(start) + (hemHalf - body(start)) * t ** 0.72;
    // Keeps a narrow skirt at least 2.5 outside the body, so the hips cannot cross its edge.
    return Math.max(line, bodyHalf(y) + 2.5);
  };
}

/** Returns the hem of a garment. Wide skirts have a wavy hem. */
export function hemLine(half: number, y: number, fullness: number): Point[] {
  const waves = fullness > 26 ? 3 : fullness > 14 ? 2 : 0;
  const drop = 5 + half * 0.045;
  if (!waves)
    return [
      [half, y, 'corner'],
      [half * 0.5, y + drop * 0.8], [0, y + drop], [-half * 0.5, y + drop * 0.8],
      [-half, y, 'corner'],
    ];
  // Points run from right to left, continuing an outline that came down the right side. Two waves
  // give seven inner points, from 0.75 to -0.75 of half, with odd steps pushed down and even ones
  // lifted.
  const points: Point[] = [[half, y, 'corner']];
  for (let step = 1; step < waves * 4; step++) {
    const x = half * (1 - step / (waves * 2));
    const arc = drop * Math.sqrt(Math.max(1 - (x / half) ** 2, 0));
    points.push([x, y + arc + (step % 2 ? 2.6 : -2.2)]);
  }
  return [...points, [-half, y, 'corner']];
}

export function skirtFolds(
  side: (y: number) => number,
  from: number,
  hem: number,
  fullness: number,
  isPleated: boolean,
): Fold[] {
  const count = isPleated ? 13 : fullness > 26 ? 9 : fullness > 14 ? 6 : 3;
  const folds: Fold[] = [];
  for (let index = 0; index < count; index++) {
    // Centres each fold in an equal slice of the width from -1 to 1, so three folds land at -2/3,
    // 0 and 2/3.
    const share = ((index + 0.5) / count) * 2 - 1;
    const bend = Math.sin(index * 2.3) * 0.04;
    const start =
      from + (isPleated ? 4 : 8 + [0, 26, 9, 38, 16, 4, 30, 12, 40, 6, 22, 34, 2][index]!);
    // Scaling by side(y) spreads the folds with the skirt. The bend grows from 0 at the top to its
    // full value at the hem, so the two heights must differ.
    const at = (y: number, extra = 0): Point => [
      side(y) * (share + bend * ((y - from) / (hem - from)) + extra),
      y,
    ];
    const middle = (start + hem) / 2;
    folds.push({
      points: [at(start), at(middle), at(hem + 10)],
      width: isPleated ? 3 : 4.5 + fullness * 0.08,
      strength: isPleated ? 0.95 : 0.62 + ((index * 13) % 5) * 0.07,
    });
    folds.push({
      points: [at(start + 10, 0.05), at(middle, 0.06), at(hem + 10, 0.07)],
      width: isPleated ? 2.4 : 4,
      isLight: true,
      strength: 0.85,
    });
  }
  return folds;
}

/**
 * Gives a line colour that stands out from the cloth: light cloth is mixed with a dark tone,
 * darker cloth with white.
 */
export const ink = (colour: string) =>
  brightness(colour) > 0.4 ? blend(colour, '#1a1218', 0.55) : blend(colour, '#ffffff', 0.3);

export function seam(
  drawing: Drawing,
  points: readonly Point[],
  colour: string,
  { width = 0.8, opacity = 0.7, dash = '' } = {},
) {
  drawing.add(
    `<path d="${drawing.line(points, false)}" fill="none" stroke="${colour}" stroke-width="${width}" opacity="${opacity}" stroke-linecap="round"${dash && ` stroke-dasharray="${dash}"`}/>`,
  );
}

export function buttons(
  drawing: Drawing,
  places: readonly (readonly [number, number])[],
  colour: string,
  size = 2.1,
) {
  const fill =
    brightness(colour) > 0.62 ? blend(colour, '#8d7a64', 0.45) : blend(colour, '#e9dcc6', 0.32);
  for (const [x, y] of places) {
    const [px, py] = drawing.at(x, y);
    drawing.add(
      `<circle cx="${px}" cy="${py + 0.7}" r="${size}" fill="#120c10" opacity="0.3"/><circle cx="${px}" cy="${py}" r="${size}" fill="${fill}"/><circle cx="${px}" cy="${py - size * 0.25}" r="${size * 0.5}" fill="#ffffff" opacity="0.28"/>`,
    );
  }
}

export function drawBelt(
  drawing: Drawing,
  garment: GarmentDrawing,
  colour: string,
  half: number,
  isPlain: boolean,
) {
  // If both details are present the tie wins: the band takes the garment's fabric and colour, and
  // no buckle is drawn. isPlain only shortens the hanging ends.
  const isTie = garment.details?.includes('tie');
  const belt = isTie ? colour : blend('#3b2417', colour, 0.12);
  const cloth: Fabric = isTie ? garment : { surface: 'leather' };
  drawing.cloth(
    [
      [-half - 1, 292, 'corner'], [0, 298], [half + 1, 292, 'corner'], [half + 1, 303, 'corner'],
      [0, 309], [-half - 1, 303, 'corner'],
    ],
    belt,
    cloth,
    [],
    { depth: 0.5 },
  );
  if (isTie) {
    const end = isPlain ? 350 : 384;
    drawing.cloth(
      [[14, 300], [20, 306], [26, 340], [30, end, 'corner'], [21, end + 3, 'corner'], [16, 340]],
      colour,
      garment,
      [],
      { depth: 0.5 },
    );
    drawing.cloth(
      [[10, 300], [11, 310], [8, 340], [9, end - 16, 'corner'], [0, end - 18, 'corner'], [2, 336]],
      colour,
      garment,
      [],
      { depth: 0.5 },
    );
    // The knot and the two loops come after the hanging ends so that they cover their tops.
    drawing.cloth(
      [[8, 295], [16, 293], [18, 302], [15, 309], [8, 307]],
      colour,
      garment,
      [],
      { depth: 0.5 },
    );
    drawing.cloth(
      [[10, 300, 'corner'], [-8, 292], [-14, 299], [-6, 306]],
      colour,
      garment,
      [],
      { depth: 0.5 },
    );
    drawing.cloth(
      [[14, 300, 'corner'], [32, 291], [38, 299], [30, 306]],
      colour,
      garment,
      [],
      { depth: 0.5 },
    );
  } else {
    drawing.add(
      `<rect x="-4.5" y="296.5" width="12" height="11" rx="2.2" fill="none" stroke="#d5b274" stroke-width="2"/>`,
    );
  }
}
