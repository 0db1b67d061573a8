import type { Drawing, Fabric, Fold } from './drawing';
import { bodyHalf, LEGS, shoulderY } from './figure';
import { blend, brightness, mirrored, tube, type Joint, type Point } from './geometry';

export type Neck =
  'crew' | 'scoop' | 'v' | 'deepV' | 'square' | 'boat' | 'turtle' | 'mock' | 'shirt' | 'straps' | 'halter' | 'sweetheart';
export type Sleeve = 'none' | 'cap' | 'short' | 'elbow' | 'long' | 'puff' | 'balloon' | 'bell';
export type Detail =
  | 'belt'
  | 'buttons'
  | 'doubleBreasted'
  | 'pockets'
  | 'patchPockets'
  | 'wrap'
  | 'tiers'
  | 'pleats'
  | 'slit'
  | 'ruffle'
  | 'hood'
  | 'zip'
  | 'cuffs'
  | 'graphic'
  | 'rips'
  | 'tie'
  | 'quilted';

/** What makes a garment look like itself; colour and model come from elsewhere. */
export type GarmentDrawing = Fabric & {
  cut:
    | 'top'
    | 'dress'
    | 'skirt'
    | 'pants'
    | 'jacket'
    | 'swimsuit'
    | 'bikini'
    | 'tote'
    | 'crossbody'
    | 'clutch'
    | 'scarf'
    | 'giftcard';
  neck?: Neck;
  sleeve?: Sleeve;
  fit?: 'slim' | 'regular' | 'loose' | 'oversized';
  /** Height of the hem: 300 waist, 390 hip, 560 above the knee, 690 calf, 790 ankle. */
  hem?: number;
  /** How far the hem of a skirt stands away from the legs. */
  flare?: number;
  leg?: 'skinny' | 'straight' | 'wide' | 'flared' | 'barrel';
  details?: readonly Detail[];
};

const EASE = {
  slim: [1.5, 2, 2],
  regular: [4, 8, 5],
  loose: [8, 17, 11],
  oversized: [13, 25, 17],
} as const;

const NECK_HALF: Record<Neck, number> = {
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

/** Lowest part of the neckline, from the left of the picture to the right. */
function neckline(neck: Neck, isBack: boolean): Point[] {
  if (neck === 'straps' || neck === 'sweetheart') {
    if (isBack) return [[0, 206]];
    return neck === 'straps' ? [[-14, 190], [0, 192], [14, 190]] : [[-18, 178], [0, 191, 'corner'], [18, 178]];
  }
  if (isBack) return neck === 'square' ? [[-30, 150], [0, 154], [30, 150]] : [[0, neck === 'boat' ? 143 : 136]];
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

const isStrappy = (neck: Neck) => neck === 'straps' || neck === 'sweetheart';

/** Half width of a top, dress or skirt at a height. */
function sideOf(garment: GarmentDrawing): (y: number) => number {
  const [bust, waist, hip] = EASE[garment.fit ?? 'regular'];
  const hem = garment.hem ?? 390;
  const body = (y: number) => {
    const ease = y < 222 ? bust : y < 300 ? bust + ((waist - bust) * (y - 222)) / 78 : y < 385 ? waist + ((hip - waist) * (y - 300)) / 85 : hip;
    return bodyHalf(y) + ease;
  };
  if (garment.cut !== 'dress' && garment.cut !== 'skirt' && garment.flare === undefined) return body;
  const start = 300;
  const hemHalf = bodyHalf(hem) + (garment.flare ?? 12);
  return (y) => {
    if (y <= start) return body(y);
    const t = Math.min((y - start) / Math.max(hem - start, 1), 1);
    const line = body(start) + (hemHalf - body(start)) * (t ** 0.72);
    return Math.max(line, bodyHalf(y) + 2.5);
  };
}

/** Wavy hem of a skirt: deeper the fuller it falls. */
function hemLine(half: number, y: number, fullness: number, corner = true): Point[] {
  const right: Point[] = [[half, y, corner ? 'corner' : undefined]];
  const waves = fullness > 26 ? 3 : fullness > 14 ? 2 : 0;
  const drop = 5 + half * 0.045;
  if (!waves) return [...right, [half * 0.5, y + drop * 0.8], [0, y + drop], [-half * 0.5, y + drop * 0.8], [-half, y, 'corner']];
  const points: Point[] = right;
  for (let step = 1; step < waves * 4; step++) {
    const x = half * (1 - step / (waves * 2));
    const arc = drop * Math.sqrt(Math.max(1 - (x / half) ** 2, 0));
    points.push([x, y + arc + (step % 2 ? 2.6 : -2.2)]);
  }
  return [...points, [-half, y, 'corner']];
}

function skirtFolds(side: (y: number) => number, from: number, hem: number, fullness: number, isPleated: boolean): Fold[] {
  const count = isPleated ? 13 : fullness > 26 ? 9 : fullness > 14 ? 6 : 3;
  const folds: Fold[] = [];
  for (let index = 0; index < count; index++) {
    const share = ((index + 0.5) / count) * 2 - 1;
    const bend = Math.sin(index * 2.3) * 0.04;
    const start = from + (isPleated ? 4 : 8 + [0, 26, 9, 38, 16, 4, 30, 12, 40, 6, 22, 34, 2][index]!);
    const at = (y: number, extra = 0): Point => [side(y) * (share + bend * ((y - from) / (hem - from)) + extra), y];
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

function bodiceFolds(side: (y: number) => number, hem: number, fit: GarmentDrawing['fit']): Fold[] {
  const end = Math.min(hem, 392);
  const folds: Fold[] = [
    { points: [[side(212) - 1, 208], [30, 226], [14, 232]], width: 4, strength: 0.55 },
    { points: [[-side(212) + 1, 208], [-30, 228], [-16, 236]], width: 4, strength: 0.5 },
    { points: [[-24, 200], [-30, 214], [-22, 226]], width: 5, isLight: true, strength: 0.9 },
    { points: [[24, 198], [29, 211], [22, 222]], width: 5, isLight: true, strength: 0.7 },
  ];
  if (fit === 'slim') {
    if (end > 300) {
      folds.push(
        { points: [[side(296), 292], [26, 300], [10, 297]], width: 2.6, strength: 0.5 },
        { points: [[-side(300), 302], [-28, 308], [-12, 304]], width: 2.6, strength: 0.5 },
      );
    }
    return folds;
  }
  const isWide = fit === 'loose' || fit === 'oversized';
  folds.push(
    { points: [[34, 232], [30, 280], [36, end]], width: isWide ? 7 : 5, strength: 0.6 },
    { points: [[-32, 236], [-26, 290], [-34, end]], width: isWide ? 7 : 5, strength: 0.7 },
    { points: [[10, 250], [7, 310], [14, end]], width: 5, strength: 0.4 },
    { points: [[-14, 240], [-10, 300], [-16, end]], width: 6, isLight: true, strength: 0.8 },
    { points: [[21, 240], [20, 300], [25, end]], width: 6, isLight: true, strength: 0.7 },
    { points: [[side(end - 40), end - 46], [34, end - 30], [8, end - 24]], width: 4, strength: 0.45 },
  );
  return folds;
}

const SLEEVE_END: Record<Sleeve, number> = {
  none: 0,
  cap: 0.26,
  short: 0.41,
  elbow: 0.6,
  puff: 0.44,
  long: 0.985,
  balloon: 0.97,
  bell: 0.86,
};

export function drawSleeve(drawing: Drawing, garment: GarmentDrawing, colour: string, arm: readonly Joint[], widen = 0) {
  const sleeve = garment.sleeve ?? 'none';
  if (sleeve === 'none') return;
  const out = Math.sign(arm[0]![0]);
  const joints: Joint[] = [[out * 46, 153, 9], ...arm];
  const end = SLEEVE_END[sleeve];
  const base = { slim: 1.6, regular: 4, loose: 7.5, oversized: 11 }[garment.fit ?? 'regular'] + widen;
  const ease = (t: number): number => roomAt(t) * Math.min(0.25 + t * 6, 1);
  const roomAt = (t: number): number => {
    if (sleeve === 'puff') return 5 + 13 * Math.sin(Math.PI * Math.min(t * 1.02, 1)) - (t > 0.93 ? 4 : 0);
    if (sleeve === 'balloon') return 4 + 13 * Math.sin(Math.PI * Math.min(t, 1) ** 1.7) - (t > 0.92 ? 2 : 0);
    if (sleeve === 'bell') return 2.5 + 20 * t ** 2.6;
    return base * (sleeve === 'long' ? 1 - 0.35 * t : 1 + 0.25 * t);
  };
  const outline = tube(joints, 0, end, ease, 12);
  const [ex, ey] = arm[2]!;
  const [mx, my] = arm[1]!;
  const folds: Fold[] = [
    { points: [[mx - out * 8, my - 34], [mx + out * 2, my - 14], [mx - out * 3, my + 26]], width: 5, isLight: true, strength: 0.8 },
    { points: [[mx - out * 14, my - 22], [mx - out * 2, my - 10], [mx + out * 9, my - 14]], width: 2.6, strength: 0.5 },
  ];
  if (end > 0.6) {
    folds.push(
      { points: [[ex - out * 13, ey - 6], [ex, ey + 1], [ex + out * 10, ey - 5]], width: 3, strength: 0.8 },
      { points: [[ex - out * 13, ey + 5], [ex - out * 2, ey + 9], [ex + out * 8, ey + 4]], width: 2.4, strength: 0.6 },
      { points: [[ex - out * 10, ey - 20], [ex + out * 1, ey - 13], [ex + out * 9, ey - 19]], width: 2.4, strength: 0.5 },
      { points: [[ex + out * 2, ey + 16], [(ex + arm[3]![0]) / 2, ey + 34], [arm[3]![0], arm[3]![1] + 16]], width: 4, isLight: true, strength: 0.8 },
    );
  }
  drawing.cloth(outline, colour, garment, folds, { depth: 0.8 });
  const hasCuff = garment.details?.includes('cuffs') || sleeve === 'puff' || sleeve === 'balloon';
  if (hasCuff) {
    const cuff = tube(joints, end - (sleeve === 'puff' ? 0.025 : 0.055), end + 0.006, () => (sleeve === 'puff' ? 3 : 2), 3);
    drawing.cloth(cuff, garment.surface === 'knit' || garment.surface === 'cable' ? blend(colour, '#1a1014', 0.06) : colour, garment.surface === 'knit' || garment.surface === 'cable' ? { surface: 'rib' } : garment, [], { depth: 0.5 });
  }
}

const ink = (colour: string) => (brightness(colour) > 0.4 ? blend(colour, '#1a1218', 0.55) : blend(colour, '#ffffff', 0.3));

function seam(drawing: Drawing, points: readonly Point[], colour: string, { width = 0.8, opacity = 0.7, dash = '' } = {}) {
  drawing.add(
    `<path d="${drawing.line(points, false)}" fill="none" stroke="${colour}" stroke-width="${width}" opacity="${opacity}" stroke-linecap="round"${dash && ` stroke-dasharray="${dash}"`}/>`,
  );
}

function buttons(drawing: Drawing, places: readonly (readonly [number, number])[], colour: string, size = 2.1) {
  const fill = brightness(colour) > 0.62 ? blend(colour, '#8d7a64', 0.45) : blend(colour, '#e9dcc6', 0.32);
  for (const [x, y] of places) {
    const [px, py] = drawing.line([[x, y], [x, y]], false).slice(1).split('C')[0]!.split(' ');
    drawing.add(
      `<circle cx="${px}" cy="${Number(py) + 0.7}" r="${size}" fill="#120c10" opacity="0.3"/><circle cx="${px}" cy="${py}" r="${size}" fill="${fill}"/><circle cx="${px}" cy="${Number(py) - size * 0.25}" r="${size * 0.5}" fill="#ffffff" opacity="0.28"/>`,
    );
  }
}

/** What lies behind the neck: the inside of the collar. Drawn before the body. */
export function drawInside(drawing: Drawing, garment: GarmentDrawing, colour: string, isHollow: boolean) {
  const neck = garment.neck ?? 'crew';
  const inside = blend(colour, '#120c12', brightness(colour) > 0.5 ? 0.24 : 0.42);
  const half = NECK_HALF[neck];
  if (isStrappy(neck)) {
    if (isHollow) drawing.cloth([[-40, 186, 'corner'], [0, 200], [40, 186, 'corner'], [42, 230], [-42, 230]], inside, { surface: 'matte' });
    return;
  }
  const top = shoulderY(half);
  drawing.cloth(
    [
      [-half, top, 'corner'],
      [0, top + 8],
      [half, top, 'corner'],
      [half * 0.8, isHollow ? 214 : top + 16],
      [0, isHollow ? 226 : top + 18],
      [-half * 0.8, isHollow ? 214 : top + 16],
    ],
    inside,
    { surface: 'matte' },
    [],
    { edge: false },
  );
  if (isHollow) {
    drawing.add(`<rect x="-6" y="${top + 13}" width="12" height="6.5" rx="0.8" fill="#f7f3ec" opacity="0.92"/><rect x="-3.6" y="${top + 15.7}" width="7.2" height="1" fill="#2b2426" opacity="0.7"/>`);
  }
}

/** The part of a jacket's collar that lies behind the neck. */
export const drawCollarBehind = (drawing: Drawing, garment: GarmentDrawing, colour: string) =>
  drawing.cloth(
    [[-18, 113, 'corner'], [0, 119], [18, 113, 'corner'], [25, 130], [0, 139], [-25, 130]],
    blend(colour, '#120c12', 0.2),
    garment,
    [],
    { depth: 0.4 },
  );

/** Tops, dresses, swimsuits and closed jackets: everything that hangs from the shoulders. */
export function drawBodice(drawing: Drawing, garment: GarmentDrawing, colour: string, { isBack = false, isHollow = false, tuckedAt = 0 } = {}) {
  const neck = garment.neck ?? 'crew';
  const details = new Set(garment.details);
  const side = sideOf(garment);
  const hem = tuckedAt || (garment.hem ?? 390);
  const fullness = garment.flare ?? 0;
  const isDress = garment.cut === 'dress';
  const half = NECK_HALF[neck];
  const hasSleeves = (garment.sleeve ?? 'none') !== 'none';
  const tip = garment.fit === 'oversized' ? 67 : garment.fit === 'loose' ? 64 : hasSleeves ? 61 : neck === 'halter' ? 30 : 54;
  const ease = EASE[garment.fit ?? 'regular'][0];
  const armpit: Point = [bodyHalf(206) + ease * 0.8, 204, 'corner'];
  const sides: Point[] = [];
  for (let y = 224; y < hem - 8; y += y < 400 ? 24 : 48) sides.push([side(y), y]);
  const top: Point[] = isStrappy(neck)
    ? [[half, isBack ? 200 : 182, 'corner'], [half + 9, 196]]
    : [[half, shoulderY(half), 'corner'], [tip, shoulderY(tip) + (hasSleeves ? 0.5 : 0), 'corner'], [hasSleeves ? 58 : neck === 'halter' ? 38 : 47, 178]];
  const right: Point[] = [...top, armpit, ...sides];
  const left = [...right].reverse().map(([x, y, corner]): Point => [-x, y, corner]);
  const bottom = hemLine(side(hem), hem, isDress ? fullness : 0);
  const outline: Point[] = [...right, ...bottom, ...left, ...neckline(neck, isBack)];

  if (isStrappy(neck)) {
    for (const out of [1, -1]) {
      const strap: Point[] = [[out * 36, isBack ? 203 : 186], [out * 36, 160], [out * 31, shoulderY(31) - 1]];
      drawing.add(
        `<path d="${drawing.line(strap, false)}" fill="none" stroke="${blend(colour, '#120c12', 0.28)}" stroke-width="4.6"/><path d="${drawing.line(strap, false)}" fill="none" stroke="${colour}" stroke-width="3.4"/>`,
      );
    }
  }

  const folds = bodiceFolds(side, hem, garment.fit ?? 'regular');
  if (isDress) folds.push(...skirtFolds(side, 302, hem, fullness, details.has('pleats')));
  drawing.cloth(outline, colour, garment, folds);
  const line = ink(colour);

  if (hasSleeves && !isStrappy(neck)) {
    for (const out of [1, -1]) {
      seam(drawing, [[out * tip, shoulderY(tip)], [out * 55, 178], [out * armpit[0], 204]], line, { opacity: 0.4 });
    }
  }
  if (isDress && !details.has('wrap') && garment.fit !== 'loose' && garment.fit !== 'oversized') {
    seam(drawing, [[-side(302), 299], [0, 304], [side(302), 299]], line, { opacity: 0.45 });
  }
  if (details.has('tiers')) {
    const steps = hem > 640 ? [430, 560] : [400, 480];
    for (const y of steps) {
      const w = side(y);
      drawing.shade(drawing.line([[-w, y], [0, y + 7], [w, y], [w, y + 5], [0, y + 13], [-w, y + 5]]), line, 0.4, 2.2);
      seam(drawing, [[-w, y], [0, y + 7], [w, y]], line, { opacity: 0.55 });
    }
  }
  if (details.has('wrap') && !isBack) {
    seam(drawing, [[-24, 150], [0, 188], [side(292) - 6, 290]], line, { width: 1.1, opacity: 0.75 });
    if (isDress) seam(drawing, [[side(300) - 16, 302], [22, 420], [10, hem + 5]], line, { width: 1.1, opacity: 0.65 });
  }
  if (details.has('slit') && isDress) {
    seam(drawing, [[side(460) * 0.45, 470], [side(hem) * 0.42, hem + 6]], line, { width: 1.6, opacity: 0.8 });
  }
  if (details.has('ruffle')) {
    const ruffle: Point[] = [];
    for (let step = 0; step <= 14; step++) {
      const x = -side(hem) + (side(hem) * 2 * step) / 14;
      ruffle.push([x * 1.05, hem + 16 + (step % 2 ? 5 : 0) + 5 * (1 - (x / side(hem)) ** 2)]);
    }
    drawing.cloth(
      [[-side(hem), hem - 4, 'corner'], ...ruffle, [side(hem), hem - 4, 'corner'], [0, hem + 3]],
      colour,
      garment,
      [...Array(7)].map((_, index) => ({ points: [[-side(hem) * 0.86 + index * side(hem) * 0.29, hem + 2], [-side(hem) * 0.88 + index * side(hem) * 0.295, hem + 24]] as Point[], width: 3 })),
      { depth: 0.6 },
    );
  }
  if (neck === 'crew' || neck === 'scoop' || neck === 'v' || neck === 'boat') {
    const isKnit = ['knit', 'cable', 'rib', 'matte'].includes(garment.surface);
    if (isKnit && !isDress) {
      const band: Point[] = [[-half, shoulderY(half)], ...neckline(neck, isBack), [half, shoulderY(half)]];
      drawing.add(
        `<path d="${drawing.line(band, false)}" fill="none" stroke="${blend(colour, '#120c12', 0.24)}" stroke-width="6" stroke-linejoin="round"/><path d="${drawing.line(band, false)}" fill="none" stroke="${blend(colour, '#120c12', 0.05)}" stroke-width="4.8" stroke-linejoin="round"/>`,
      );
    }
  }
  if (neck === 'turtle' || neck === 'mock') {
    const high = neck === 'turtle' ? 108 : 119;
    drawing.cloth(
      [[-17.5, high, 'corner'], [0, high + 5], [17.5, high, 'corner'], [19.5, 126], [25, 136], [0, 145], [-25, 136], [-19.5, 126]],
      colour,
      { surface: 'rib' },
      neck === 'turtle' ? [{ points: [[-18, 123], [0, 129], [18, 123]], width: 2.4 }] : [],
      { depth: 0.6 },
    );
  }
  if (neck === 'halter' && !isBack) {
    drawing.cloth([[-16, 126, 'corner'], [0, 132], [16, 126, 'corner'], [17, 136], [0, 143], [-17, 136]], colour, garment, [], { depth: 0.5 });
  }
  if (neck === 'shirt') {
    if (isBack) drawing.cloth([[-22, 118, 'corner'], [0, 122], [22, 118, 'corner'], [25, 134], [0, 140], [-25, 134]], colour, garment, [], { depth: 0.5 });
    else {
      for (const out of [1, -1]) {
        drawing.cloth(
          [[out * 17, 117, 'corner'], [out * 23, 128], [out * 33, 152, 'corner'], [out * 15, 166, 'corner'], [out * 7, 158], [out * 15, 138]],
          colour,
          garment,
          [],
          { depth: 0.45 },
        );
      }
    }
  }
  if (details.has('buttons') && !isBack) {
    const start = neck === 'shirt' ? 172 : neck === 'v' ? 192 : 156;
    const end = isDress ? hem - 10 : hem - 8;
    seam(drawing, [[4, start - 2], [4, end + 14]], line, { opacity: 0.5 });
    const places: [number, number][] = [];
    for (let y = start + 8; y < end; y += isDress ? 36 : 29) places.push([0, y]);
    buttons(drawing, places, colour);
  }
  if (details.has('zip') && !isBack) {
    seam(drawing, [[0, 122], [0, 226]], '#c9c6c2', { width: 2.4, opacity: 0.95 });
    seam(drawing, [[0, 122], [0, 226]], '#6b686a', { width: 1, opacity: 0.9, dash: '1 1' });
  }
  if (details.has('patchPockets') && !isBack) {
    for (const out of garment.cut === 'top' && hem < 420 ? [1] : [1, -1]) {
      drawing.cloth([[out * 15, 205, 'corner'], [out * 37, 205, 'corner'], [out * 37, 228, 'corner'], [out * 26, 233], [out * 15, 228, 'corner']], colour, garment, [], { depth: 0.35 });
    }
  }
  if (details.has('pockets') && !isBack) {
    const y = isDress ? 342 : Math.min(hem - 44, 336);
    for (const out of [1, -1]) seam(drawing, [[out * 30, y], [out * (side(y + 26) - 8), y + 26]], line, { width: 1.2, opacity: 0.7 });
  }
  if (details.has('graphic') && !isBack) {
    const print = garment.printColour ?? (brightness(colour) > 0.5 ? '#2b2a33' : '#f4efe6');
    drawing.add(
      `<g transform="translate(1 238) scale(1.5)" opacity="0.9"><circle r="17" fill="none" stroke="${print}" stroke-width="1.6"/><path d="M-17 3C-9-5-4 8 3 1C8-4 12-2 17 2V4C10 17-10 17-17 4Z" fill="${print}"/><circle cx="5" cy="-7" r="3.6" fill="${print}"/></g>`,
    );
  }
  if (details.has('hood')) {
    drawing.cloth(
      isBack
        ? [[-30, 128], [-26, 170], [0, 192], [26, 170], [30, 128], [0, 138]]
        : [[-20, 120, 'corner'], [-36, 132], [-30, 152], [-8, 166], [0, 160], [8, 166], [30, 152], [36, 132], [20, 120, 'corner'], [15, 142], [0, 152], [-15, 142]],
      colour,
      garment,
      [{ points: [[-24, 140], [-12, 156], [0, 160]], width: 3 }, { points: [[24, 140], [12, 156], [0, 160]], width: 3 }],
      { depth: 0.7 },
    );
    if (!isBack) for (const out of [1, -1]) seam(drawing, [[out * 9, 162], [out * 10, 190], [out * 8, 212]], '#f4f0ea', { width: 1.7, opacity: 0.95 });
  }
  const isRibbed = garment.surface === 'knit' || garment.surface === 'cable' || details.has('cuffs');
  if (isRibbed && !isDress && !tuckedAt && !details.has('buttons')) {
    const w = side(hem);
    drawing.cloth([[-w, hem - 12, 'corner'], [0, hem - 5], [w, hem - 12, 'corner'], [w - 3, hem + 4, 'corner'], [0, hem + 12], [-w + 3, hem + 4, 'corner']], blend(colour, '#120c12', 0.05), { surface: 'rib' }, [], { depth: 0.5 });
  }
  if (details.has('belt') || details.has('tie')) drawBelt(drawing, garment, colour, side(300), isBack || isHollow);
}

function drawBelt(drawing: Drawing, garment: GarmentDrawing, colour: string, half: number, isPlain: boolean) {
  const isTie = garment.details?.includes('tie');
  const belt = isTie ? colour : blend('#3b2417', colour, 0.12);
  const cloth: Fabric = isTie ? garment : { surface: 'leather' };
  drawing.cloth([[-half - 1, 292, 'corner'], [0, 298], [half + 1, 292, 'corner'], [half + 1, 303, 'corner'], [0, 309], [-half - 1, 303, 'corner']], belt, cloth, [], { depth: 0.5 });
  if (isTie) {
    const end = isPlain ? 350 : 384;
    drawing.cloth([[14, 300], [20, 306], [26, 340], [30, end, 'corner'], [21, end + 3, 'corner'], [16, 340]], colour, garment, [], { depth: 0.5 });
    drawing.cloth([[10, 300], [11, 310], [8, 340], [9, end - 16, 'corner'], [0, end - 18, 'corner'], [2, 336]], colour, garment, [], { depth: 0.5 });
    drawing.cloth([[8, 295], [16, 293], [18, 302], [15, 309], [8, 307]], colour, garment, [], { depth: 0.5 });
    drawing.cloth([[10, 300, 'corner'], [-8, 292], [-14, 299], [-6, 306]], colour, garment, [], { depth: 0.5 });
    drawing.cloth([[14, 300, 'corner'], [32, 291], [38, 299], [30, 306]], colour, garment, [], { depth: 0.5 });
  } else {
    drawing.add(`<rect x="-4.5" y="296.5" width="12" height="11" rx="2.2" fill="none" stroke="#d5b274" stroke-width="2"/>`);
  }
}

export function drawSkirt(drawing: Drawing, garment: GarmentDrawing, colour: string, { isBack = false } = {}) {
  const details = new Set(garment.details);
  const side = sideOf({ ...garment, fit: 'slim' });
  const hem = garment.hem ?? 640;
  const fullness = garment.flare ?? 12;
  const sides: Point[] = [];
  for (let y = 316; y < hem - 8; y += y < 400 ? 24 : 46) sides.push([side(y), y]);
  const waist = bodyHalf(300) + 2;
  const right: Point[] = [[waist, 294, 'corner'], ...sides];
  const left = [...right].reverse().map(([x, y, corner]): Point => [-x, y, corner]);
  drawing.cloth([...right, ...hemLine(side(hem), hem, fullness), ...left, [0, 299]], colour, garment, skirtFolds(side, 310, hem, fullness, details.has('pleats')));
  const line = ink(colour);
  drawing.cloth([[-waist - 0.5, 292, 'corner'], [0, 297], [waist + 0.5, 292, 'corner'], [waist + 2, 306, 'corner'], [0, 311], [-waist - 2, 306, 'corner']], colour, garment, [], { depth: 0.45 });
  if (details.has('slit') && !isBack) {
    const x = side(hem) * 0.45;
    seam(drawing, [[x * 0.95, hem - 110], [x, hem + 5]], line, { width: 1.8, opacity: 0.85 });
  }
  if (details.has('buttons') && !isBack) {
    const places: [number, number][] = [];
    for (let y = 302; y < hem - 6; y += 31) places.push([0, y]);
    seam(drawing, [[5, 311], [5, hem + 8]], line, { opacity: 0.5 });
    buttons(drawing, places, colour, 2.5);
  }
  if (details.has('wrap') && !isBack) seam(drawing, [[28, 311], [20, 420], [12, hem + 7]], line, { width: 1.2, opacity: 0.75 });
  if (details.has('tiers')) {
    for (const y of [420, 530].filter((level) => level < hem - 40)) {
      const w = side(y);
      drawing.shade(drawing.line([[-w, y], [0, y + 7], [w, y], [w, y + 5], [0, y + 13], [-w, y + 5]]), line, 0.4, 2.2);
    }
  }
  if (details.has('pockets')) jeansSeams(drawing, colour, isBack);
  if (details.has('belt') || details.has('tie')) drawBelt(drawing, garment, colour, waist, isBack);
}

function jeansSeams(drawing: Drawing, colour: string, isBack: boolean) {
  const thread = brightness(colour) > 0.7 ? '#b9a888' : '#c8965a';
  const stitch = { width: 0.8, opacity: 0.9, dash: '2.4 1.2' };
  if (isBack) {
    for (const out of [1, -1]) {
      seam(drawing, [[out * 12, 342, 'corner'], [out * 40, 339, 'corner'], [out * 39, 368, 'corner'], [out * 26, 377, 'corner'], [out * 13, 369, 'corner'], [out * 12, 342, 'corner']], thread, stitch);
    }
    return;
  }
  for (const out of [1, -1]) seam(drawing, [[out * 18, 310], [out * 24, 326], [out * 48, 334]], thread, stitch);
  seam(drawing, [[5, 310], [6, 350], [0, 372]], thread, stitch);
  buttons(drawing, [[0, 302]], '#b0793a', 2.8);
}

/** At thigh, knee and hem. */
const LEG_ROOM = {
  skinny: [1.5, 1.5, 2],
  straight: [4, 9, 13],
  wide: [6, 21, 33],
  flared: [2, 5, 27],
  barrel: [9, 24, 10],
} as const;

export function drawPants(drawing: Drawing, garment: GarmentDrawing, colour: string, { isBack = false } = {}) {
  const leg = garment.leg ?? 'straight';
  const hem = garment.hem ?? 800;
  const isShort = hem < 600;
  const isDenim = garment.surface === 'denim';
  const details = new Set(garment.details);
  const [thigh, knee, end] = LEG_ROOM[leg];
  const waist = bodyHalf(300) + 2;
  const edge = (joints: readonly Joint[], out: 1 | -1, y: number, isInner: boolean): number => {
    const index = Math.max(joints.findIndex((joint) => joint[1] >= y), 1);
    const [a, b] = [joints[index - 1]!, joints[index]!];
    const t = Math.min(Math.max((y - a[1]) / (b[1] - a[1]), 0), 1);
    const [x, radius] = [a[0] + (b[0] - a[0]) * t, a[2] + (b[2] - a[2]) * t];
    const ease = y < 620 ? thigh + ((knee - thigh) * Math.max(y - 440, 0)) / 180 : knee + ((end - knee) * (y - 620)) / 200;
    const room = isShort ? thigh + 5 + ((y - 400) / 140) * (garment.flare ?? 8) : ease;
    return x + (isInner ? -1 : 1) * out * (radius + room * (isInner ? 0.72 : 1));
  };
  const crotch = 424;
  const legs = (['left', 'right'] as const).map((name) => {
    const out = name === 'right' ? 1 : -1;
    const joints = LEGS[name];
    const levels: number[] = [];
    for (let y = 470; y < hem - 12; y += 50) levels.push(y);
    const outer: Point[] = [[out * waist, 292, 'corner'], [out * (bodyHalf(340) + 2), 340], [out * (bodyHalf(388) + 2 + thigh * 0.4), 388], ...levels.map((y): Point => [edge(joints, out, y, false), y])];
    const inner = [...levels].reverse().map((y): Point => [Math.abs(edge(joints, out, y, true)) < 2 && y < 500 ? out : edge(joints, out, y, true), y]);
    const hemOuter = edge(joints, out, hem, false);
    const hemInner = edge(joints, out, hem, true);
    const middle = (hemOuter + hemInner) / 2;
    const outline: Point[] = [...outer, [hemOuter, hem, 'corner'], [middle, hem + 5], [hemInner, hem, 'corner'], ...inner, [out * 0.5, crotch, 'corner'], [-out * 1.5, 360], [-out * 1.5, 297, 'corner']];
    const centre = (y: number) => (edge(joints, out, y, false) + edge(joints, out, y, true)) / 2;
    const folds: Fold[] = [
      { points: [[out * 3, 420], [out * 20, 408], [out * 44, 404]], width: 3.4, strength: 0.6 },
      { points: [[out * 3, 430], [out * 20, 428], [out * 38, 436]], width: 3, strength: 0.5 },
    ];
    if (!isShort) {
      folds.push({ points: [[centre(450) + 4 * out, 446], [centre(600) + 3 * out, 600], [centre(hem - 20) + 4 * out, hem]], width: 8, isLight: true, strength: 0.85 });
      if (leg === 'skinny' || isDenim) {
        folds.push(
          { points: [[edge(joints, out, 606, true), 606], [centre(612), 614], [edge(joints, out, 604, false), 604]], width: 2.6, strength: 0.6 },
          { points: [[edge(joints, out, 622, true), 624], [centre(628), 630], [edge(joints, out, 626, false), 622]], width: 2.4, strength: 0.5 },
        );
      }
      if (leg === 'wide' || leg === 'flared' || leg === 'barrel') {
        folds.push(
          { points: [[centre(480) - 9 * out, 480], [centre(640) - 12 * out, 640], [centre(hem) - 15 * out, hem + 4]], width: 5.5, strength: 0.75 },
          { points: [[centre(520) + 13 * out, 540], [centre(660) + 17 * out, 660], [centre(hem) + 20 * out, hem + 4]], width: 5, strength: 0.65 },
        );
      }
      if (!isDenim && leg !== 'skinny') folds.push({ points: [[centre(330) + 2 * out, 316], [centre(520), 520], [centre(hem - 10), hem + 4]], width: 1.8, strength: 0.9 });
    }
    return { outline, folds };
  });
  for (const { outline, folds } of legs) drawing.cloth(outline, colour, garment, folds);
  const line = ink(colour);
  // One cloth over both halves, so that the seam in the middle is fine.
  drawing.cloth([[-waist - 0.5, 290, 'corner'], [0, 295], [waist + 0.5, 290, 'corner'], [waist + 2.4, 305, 'corner'], [0, 310], [-waist - 2.4, 305, 'corner']], colour, garment, [], { depth: 0.45 });
  if (isDenim) {
    jeansSeams(drawing, colour, isBack);
    if (details.has('rips') && !isBack) {
      for (const [x, y] of [[30, 588], [-40, 560]] as const) {
        drawing.add(`<g transform="translate(${x} ${y})"><ellipse rx="11" ry="5" fill="#d9a98a"/><path d="M-11-2H11M-12 0H12M-11 2H11M-9 4H9" stroke="#f4f1ea" stroke-width="0.9"/></g>`);
      }
    }
  } else if (!isBack) {
    for (const out of [1, -1]) seam(drawing, [[out * 30, 310], [out * 47, 348]], line, { width: 1, opacity: 0.65 });
    buttons(drawing, [[0, 302]], colour, 2);
  } else {
    for (const out of [1, -1]) seam(drawing, [[out * 14, 346], [out * 38, 344]], line, { width: 1.1, opacity: 0.65 });
  }
  if (details.has('belt') || details.has('tie')) drawBelt(drawing, garment, colour, waist, isBack);
  if (details.has('cuffs') && !isShort) {
    for (const name of ['left', 'right'] as const) {
      const out = name === 'right' ? 1 : -1;
      const a = edge(LEGS[name], out, hem, false) + out;
      const b = edge(LEGS[name], out, hem, true) - out;
      drawing.cloth([[a, hem - 13, 'corner'], [b, hem - 13, 'corner'], [b, hem + 2, 'corner'], [(a + b) / 2, hem + 7], [a, hem + 2, 'corner']], isDenim ? blend(colour, '#ffffff', 0.22) : colour, garment, [], { depth: 0.4 });
    }
  }
}

/** Open jackets and coats with lapels, drawn over what is worn below. */
export function drawJacket(drawing: Drawing, garment: GarmentDrawing, colour: string, { isBack = false } = {}) {
  const details = new Set(garment.details);
  const hem = garment.hem ?? 420;
  const side = sideOf({ ...garment, flare: garment.flare });
  if (isBack) {
    drawBodice(drawing, { ...garment, cut: 'top', neck: 'crew', details: garment.details?.filter((detail) => detail === 'tie' || detail === 'hood') }, colour, { isBack });
    drawing.cloth([[-23, 116, 'corner'], [0, 120], [23, 116, 'corner'], [27, 136], [0, 143], [-27, 136]], colour, garment, [], { depth: 0.6 });
    if (hem > 400) seam(drawing, [[0, hem - 70], [0, hem + 8]], ink(colour), { width: 1.3 });
    return;
  }
  const isClosed = details.has('doubleBreasted') || details.has('tie') || details.has('zip') || details.has('quilted');
  const tip = garment.fit === 'oversized' ? 70 : garment.fit === 'loose' ? 67 : 64;
  const overlap = details.has('doubleBreasted') || details.has('tie') ? 20 : isClosed ? 0.5 : -13;
  const lapel = details.has('zip') || details.has('quilted') ? 160 : details.has('doubleBreasted') ? 238 : 258;
  for (const out of [-1, 1] as const) {
    const sides: Point[] = [];
    for (let y = 226; y < hem - 8; y += y < 400 ? 26 : 50) sides.push([out * side(y), y]);
    const front = -out * overlap;
    const panel: Point[] = [
      [out * 19, 124, 'corner'],
      [out * tip, shoulderY(tip) - 1, 'corner'],
      [out * 57, 180],
      [out * (bodyHalf(206) + EASE[garment.fit ?? 'regular'][0]), 206],
      ...sides,
      [out * side(hem), hem, 'corner'],
      [out * side(hem) * 0.5, hem + 6],
      [front + out * (isClosed ? 0 : hem > 430 ? 8 : 12), hem + (isClosed ? 7 : 4), isClosed ? 'corner' : undefined],
      [front, Math.min(hem - 30, 400)],
      [front, lapel, 'corner'],
    ];
    const folds: Fold[] = [
      { points: [[out * 60, 214], [out * 36, 240], [out * 22, 262]], width: 4, strength: 0.55 },
      { points: [[out * 40, 270], [out * 44, 330], [out * 42, hem]], width: 6, strength: 0.6 },
      { points: [[out * 30, 210], [out * 32, 300], [out * 28, hem]], width: 8, isLight: true, strength: 0.8 },
    ];
    if (hem > 500) {
      folds.push(
        { points: [[out * 24, 330], [out * 22, 450], [out * 26, hem]], width: 6, strength: 0.5 },
        { points: [[out * 52, 350], [out * 60, 480], [out * 62, hem]], width: 6, strength: 0.65 },
      );
    }
    drawing.cloth(panel, colour, garment, folds);
  }
  const line = ink(colour);
  if (details.has('quilted')) {
    for (let y = 190; y < hem; y += 34) {
      const w = side(y + 6);
      drawing.shade(drawing.line([[-w, y], [0, y + 6], [w, y], [w, y + 5], [0, y + 12], [-w, y + 5]]), '#0d070c', 0.42, 1.8);
      seam(drawing, [[-w, y], [0, y + 6], [w, y]], blend(colour, '#0d070c', 0.5), { opacity: 0.8 });
    }
  }
  if (details.has('zip') || details.has('quilted')) {
    seam(drawing, [[0, 140], [0, hem + 6]], '#cfcac4', { width: 2.6, opacity: 1 });
    seam(drawing, [[0, 140], [0, hem + 6]], '#57535a', { width: 1, opacity: 0.9, dash: '1 1' });
    drawing.cloth([[-18, 110, 'corner'], [0, 122], [18, 110, 'corner'], [23, 130], [28, 142], [0, 152], [-28, 142], [-23, 130]], colour, garment, [{ points: [[0, 122], [0, 152]], width: 3 }], { depth: 0.7 });
  } else {
    for (const out of [-1, 1] as const) {
      const front = -out * overlap;
      const wide = details.has('doubleBreasted') ? 44 : 38;
      drawing.cloth(
        [[out * 17, 112, 'corner'], [out * 25, 128], [out * wide, 172, 'corner'], [out * (wide - 6), 180, 'corner'], [out * (wide + 1), 192, 'corner'], [out * 22, 230], [front, lapel, 'corner'], [out * 3, 210], [out * 14, 160]],
        blend(colour, '#ffffff', brightness(colour) < 0.25 ? 0.07 : 0.05),
        garment,
        [],
        { depth: 0.6 },
      );
      seam(drawing, [[out * 18, 158], [out * (wide - 6), 180]], line, { opacity: 0.6 });
    }
  }
  const pocketY = hem > 500 ? 366 : Math.min(hem - 52, 352);
  for (const out of [-1, 1]) {
    drawing.cloth([[out * 24, pocketY, 'corner'], [out * (side(pocketY) - 11), pocketY - 3, 'corner'], [out * (side(pocketY) - 11), pocketY + 6, 'corner'], [out * 24, pocketY + 9, 'corner']], colour, garment, [], { depth: 0.35 });
  }
  if (details.has('doubleBreasted')) {
    buttons(drawing, [[14, 262], [-14, 262], [14, 300], [-14, 300], [14, 338], [-14, 338]], colour, 3.3);
  } else if (!isClosed) buttons(drawing, [[-17, 282], [-17, 314]], colour, 3);
  if (details.has('belt') || details.has('tie')) drawBelt(drawing, garment, colour, side(300), false);
  if (details.has('hood')) {
    drawing.cloth([[-19, 112, 'corner'], [-40, 126], [-36, 150], [-14, 168, 'corner'], [-16, 140]], colour, garment, [], { depth: 0.7 });
    drawing.cloth([[19, 112, 'corner'], [40, 126], [36, 150], [14, 168, 'corner'], [16, 140]], colour, garment, [], { depth: 0.7 });
  }
}

export function drawSwim(drawing: Drawing, garment: GarmentDrawing, colour: string, { isBack = false } = {}) {
  const straps = (from: number) => {
    for (const out of [1, -1]) {
      const strap: Point[] = [[out * 33, from], [out * 34, 158], [out * 29, shoulderY(29) - 1]];
      drawing.add(`<path d="${drawing.line(strap, false)}" fill="none" stroke="${blend(colour, '#120c12', 0.3)}" stroke-width="5"/><path d="${drawing.line(strap, false)}" fill="none" stroke="${colour}" stroke-width="3.8"/>`);
    }
  };
  const bottom = (top: number): Point[] => [[bodyHalf(top) + 1, top, 'corner'], [bodyHalf(388) + 1, 386, 'corner'], [34, 405], [11, 434], [0, 438], [-11, 434], [-34, 405], [-bodyHalf(388) - 1, 386, 'corner'], [-bodyHalf(top) - 1, top, 'corner']];
  straps(isBack ? 205 : 186);
  if (garment.cut === 'bikini') {
    const band: Point[] = isBack
      ? [[-54, 216, 'corner'], [0, 220], [54, 216, 'corner'], [54, 230, 'corner'], [0, 235], [-54, 230, 'corner']]
      : [[-34, 178, 'corner'], [-22, 190], [0, 208], [22, 190], [34, 178, 'corner'], [52, 206], [54, 226, 'corner'], [30, 240], [0, 230], [-30, 240], [-54, 226, 'corner'], [-52, 206]];
    drawing.cloth(band, colour, garment, isBack ? [] : [{ points: [[0, 208], [0, 232]], width: 5 }, { points: [[-28, 200], [-32, 216]], width: 7, isLight: true }, { points: [[26, 200], [30, 214]], width: 7, isLight: true }]);
    drawing.cloth([...bottom(330), [0, 336]], colour, garment, [{ points: [[-20, 372], [10, 380], [34, 372]], width: 4 }]);
    return;
  }
  const side: Point[] = [[54, 214], [50, 256], [42, 298], [51, 336], [61, 366]];
  drawing.cloth(
    [[36, isBack ? 204 : 182, 'corner'], [46, 196], ...side, ...bottom(366).slice(1, 8), ...[...side].reverse().map(([x, y]): Point => [-x, y]), [-46, 196], [-36, isBack ? 204 : 182, 'corner'], ...(isBack ? ([[0, 262]] as Point[]) : neckline('sweetheart', false))],
    colour,
    garment,
    [
      { points: [[50, 290], [20, 304], [-10, 300]], width: 4, strength: 0.6 },
      { points: [[-48, 310], [-16, 322], [16, 316]], width: 4, strength: 0.5 },
      { points: [[-24, 196], [-30, 214], [-20, 226]], width: 7, isLight: true },
      { points: [[24, 194], [30, 211], [20, 224]], width: 7, isLight: true },
      { points: [[-14, 340], [-16, 370], [-8, 400]], width: 8, isLight: true },
    ],
  );
  if (garment.details?.includes('belt') || garment.details?.includes('tie')) drawBelt(drawing, garment, colour, bodyHalf(300) + 2, true);
}
