/*
 * Draws upper-body garments: the inside seen at the neck, the body of a top or dress, the sleeves
 * and the rear of a jacket collar. drawBodice joins the side line, hem and neckline into one
 * closed outline, fills it with folds, and then lays the details over it in a fixed order.
 * drawSleeve works separately, wrapping a tube round the joints of one arm. All of them add shapes
 * to the same drawing, where later shapes cover earlier ones, so the order of calls is part of the
 * result.
 */
import type { Drawing, Fold } from './drawing';
import { bodyHalf, shoulderY } from './figure';
import type { GarmentDrawing, Sleeve } from './garments';
import { blend, brightness, type Joint, type Point, tube } from './geometry';
import {
  buttons,
  drawBelt,
  EASE,
  hemLine,
  ink,
  isStrappy,
  NECK_HALF,
  neckline,
  seam,
  sideOf,
  skirtFolds,
} from './tailoring';

/**
 * The chest creases are shared by every fit. A slim garment adds only two short waist creases, and
 * those only if it reaches below 300, while other fits get long folds down to end.
 */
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
    {
      points: [[side(end - 40), end - 46], [34, end - 30], [8, end - 24]],
      width: 4,
      strength: 0.45,
    },
  );
  return folds;
}

/**
 * Share of the joint path that each sleeve covers, as handed to tube. The none entry only
 * completes the Record, since drawSleeve returns before reading it.
 */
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

/**
 * arm is read by index. The x of arm[0] must not be 0, as its sign picks the side; every sleeve
 * needs arm[1] and arm[2], and those ending past 0.6 also need arm[3]. widen takes effect through
 * base, so puff, balloon and bell sleeves ignore it.
 */
export function drawSleeve(
  drawing: Drawing,
  garment: GarmentDrawing,
  colour: string,
  arm: readonly Joint[],
  widen = 0,
) {
  const sleeve = garment.sleeve ?? 'none';
  if (sleeve === 'none') return;
  const out = Math.sign(arm[0]![0]);
  // The added joint starts the sleeve at 46, well inside the bodice's shoulder tip of 61 or more,
  // so that the two overlap.
  const joints: Joint[] = [[out * 46, 153, 9], ...arm];
  const end = SLEEVE_END[sleeve];
  const base =
    { slim: 1.6, regular: 4, loose: 7.5, oversized: 11 }[garment.fit ?? 'regular'] + widen;
  // Starts with a quarter of the room and reaches all of it at t 0.125, which keeps the shoulder
  // end narrow. It can name roomAt before that constant is set because neither function runs until
  // tube is called.
  const ease = (t: number): number => roomAt(t) * Math.min(0.25 + t * 6, 1);
  const roomAt = (t: number): number => {
    // A puff swells to about 18 near the middle and closes to 1 at the end, where the sine is 0
    // and 4 is taken off the 5.
    if (sleeve === 'puff')
      return 5 + 13 * Math.sin(Math.PI * Math.min(t * 1.02, 1)) - (t > 0.93 ? 4 : 0);
    // The power of 1.7 moves the widest point down to about two thirds of the way.
    if (sleeve === 'balloon')
      return 4 + 13 * Math.sin(Math.PI * Math.min(t, 1) ** 1.7) - (t > 0.92 ? 2 : 0);
    if (sleeve === 'bell') return 2.5 + 20 * t ** 2.6;
    // Long sleeves taper and the others open: a regular base of 4 ends at 2.6 when long and at 5
    // when short.
    return base * (sleeve === 'long' ? 1 - 0.35 * t : 1 + 0.25 * t);
  };
  // Keep the upper part of the sleeve away from the neck, where a wide neckline would show it.
  const outline = tube(joints, 0, end, ease, 12).map(([x, y, corner]): Point => [
    y < 205 ? out * Math.max(out * x, 44) : x,
    y,
    corner,
  ]);
  const [ex, ey] = arm[2]!;
  const [mx, my] = arm[1]!;
  const folds: Fold[] = [
    {
      points: [[mx - out * 8, my - 34], [mx + out * 2, my - 14], [mx - out * 3, my + 26]],
      width: 5,
      isLight: true,
      strength: 0.8,
    },
    {
      points: [[mx - out * 14, my - 22], [mx - out * 2, my - 10], [mx + out * 9, my - 14]],
      width: 2.6,
      strength: 0.5,
    },
  ];
  // Long, balloon and bell sleeves pass this test, but elbow, at exactly 0.6, does not.
  if (end > 0.6) {
    folds.push(
      {
        points: [[ex - out * 13, ey - 6], [ex, ey + 1], [ex + out * 10, ey - 5]],
        width: 3,
        strength: 0.8,
      },
      {
        points: [[ex - out * 13, ey + 5], [ex - out * 2, ey + 9], [ex + out * 8, ey + 4]],
        width: 2.4,
        strength: 0.6,
      },
      {
        points: [[ex - out * 10, ey - 20], [ex + out * 1, ey - 13], [ex + out * 9, ey - 19]],
        width: 2.4,
        strength: 0.5,
      },
      {
        points: [
          [ex + out * 2, ey + 16],
          [(ex + arm[3]![0]) / 2, ey + 34],
          [arm[3]![0], arm[3]![1] + 16],
        ],
        width: 4,
        isLight: true,
        strength: 0.8,
      },
    );
  }
  drawing.cloth(outline, colour, garment, folds, { depth: 0.8 });
  const hasCuff = garment.details?.includes('cuffs') || sleeve === 'puff' || sleeve === 'balloon';
  if (hasCuff) {
    // The cuff overlaps the sleeve's end and runs 0.006 past it, hiding the edge drawn before. On
    // a long sleeve it goes from 0.93 to 0.991.
    const cuff = tube(
      joints,
      end - (sleeve === 'puff' ? 0.025 : 0.055),
      end + 0.006,
      () => (sleeve === 'puff' ? 3 : 2),
      3,
    );
    drawing.cloth(
      cuff,
      garment.surface === 'knit' || garment.surface === 'cable'
        ? blend(colour, '#1a1014', 0.06)
        : colour,
      garment.surface === 'knit' || garment.surface === 'cable' ? { surface: 'rib' } : garment,
      [],
      { depth: 0.5 },
    );
  }
}

/** Draws the inside of the garment behind the neck. Call it before drawing the body, which must be in front. */
export function drawInside(
  drawing: Drawing,
  garment: GarmentDrawing,
  colour: string,
  isHollow: boolean,
) {
  const neck = garment.neck ?? 'crew';
  const inside = blend(colour, '#120c12', brightness(colour) > 0.5 ? 0.24 : 0.42);
  const half = NECK_HALF[neck];
  // Strappy necks get an inside only when the garment is hollow, as they have no cloth at the
  // shoulders.
  if (isStrappy(neck)) {
    if (isHollow)
      drawing.cloth(
        [[-40, 186, 'corner'], [0, 200], [40, 186, 'corner'], [42, 230], [-42, 230]],
        inside,
        { surface: 'matte' },
      );
    return;
  }
  const top = shoulderY(half);
  // A hollow garment shows its inner back down to 226; otherwise only a strip reaching 18 below
  // the shoulder point is filled.
  drawing.cloth(
    [
      [-half, top, 'corner'], [0, top + 8], [half, top, 'corner'],
      [half * 0.8, isHollow ? 214 : top + 16], [0, isHollow ? 226 : top + 18],
      [-half * 0.8, isHollow ? 214 : top + 16],
    ],
    inside,
    { surface: 'matte' },
    [],
    { edge: false },
  );
  if (isHollow) {
    drawing.add(
      `<rect x="-6" y="${top + 13}" width="12" height="6.5" rx="0.8" fill="#f7f3ec" opacity="0.92"/><rect x="-3.6" y="${top + 15.7}" width="7.2" height="1" fill="#2b2426" opacity="0.7"/>`,
    );
  }
}

/** Draws the part of a jacket's collar behind the neck. */
export const drawCollarBehind = (drawing: Drawing, garment: GarmentDrawing, colour: string) =>
  drawing.cloth(
    [[-18, 113, 'corner'], [0, 119], [18, 113, 'corner'], [25, 130], [0, 139], [-25, 130]],
    blend(colour, '#120c12', 0.2),
    garment,
    [],
    { depth: 0.4 },
  );

/** Draws tops and dresses without their sleeves, and the back of jackets. */
export function drawBodice(
  drawing: Drawing,
  garment: GarmentDrawing,
  colour: string,
  { isBack = false, isHollow = false, tuckedAt = 0 } = {},
) {
  const neck = garment.neck ?? 'crew';
  const details = new Set(garment.details);
  const side = sideOf(garment);
  // A tuckedAt of 0 means not tucked. Tucking only cuts the garment off at another height; side
  // still takes its shape from the garment's own hem.
  const hem = tuckedAt || (garment.hem ?? 390);
  // A dress without a flare has fullness 0 here, so it gets a smooth hem and, unless pleated,
  // three skirt folds, although sideOf still widens it by 12.
  const fullness = garment.flare ?? 0;
  const isDress = garment.cut === 'dress';
  const half = NECK_HALF[neck];
  const hasSleeves = (garment.sleeve ?? 'none') !== 'none';
  // Outer end of the shoulder. Fit is tested before sleeves, so a loose sleeveless top still
  // reaches 64, and the halter's 30 applies only without sleeves.
  const tip =
    garment.fit === 'oversized'
      ? 67
      : garment.fit === 'loose'
        ? 64
        : hasSleeves
          ? 61
          : neck === 'halter'
            ? 30
            : 54;
  const ease = EASE[garment.fit ?? 'regular'][0];
  const armpit: Point = [bodyHalf(206) + ease * 0.8, 204, 'corner'];
  const sides: Point[] = [];
  // Samples the side every 24, then every 48 from 400 down, and stops short of the hem corner. A
  // hem of 390 gives seven heights, from 224 to 368.
  for (let y = 224; y < hem - 8; y += y < 400 ? 24 : 48) sides.push([side(y), y]);
  const top: Point[] = isStrappy(neck)
    ? [[half, isBack ? 200 : 182, 'corner'], [half + 9, 196]]
    : [
        [half, shoulderY(half), 'corner'],
        [tip, shoulderY(tip) + (hasSleeves ? 0.5 : 0), 'corner'],
        [hasSleeves ? 58 : neck === 'halter' ? 38 : 47, 178],
      ];
  const right: Point[] = [...top, armpit, ...sides];
  const left = [...right].reverse().map(([x, y, corner]): Point => [-x, y, corner]);
  const bottom = hemLine(side(hem), hem, isDress ? fullness : 0);
  // The parts must join end to end: down the right, along the hem to the left, up the left and
  // across the neckline to the right. Another order would make the outline cross itself.
  const outline: Point[] = [...right, ...bottom, ...left, ...neckline(neck, isBack)];

  // Straps go in before the body so that its cloth covers their lower ends, which start 4 below
  // the top edge in front and 3 below it behind.
  if (isStrappy(neck)) {
    for (const out of [1, -1]) {
      const strap: Point[] = [
        [out * 36, isBack ? 203 : 186], [out * 36, 160], [out * 31, shoulderY(31) - 1],
      ];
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
      seam(
        drawing,
        [
          [out * tip, shoulderY(tip)], [out * 55, 178],
          [out * armpit[0], 204],
        ],
        line,
        { opacity: 0.4 },
      );
    }
  }
  // Wrap dresses get a crossing line of their own and wide fits hang free, so neither has a waist
  // seam.
  if (isDress && !details.has('wrap') && garment.fit !== 'loose' && garment.fit !== 'oversized') {
    seam(
      drawing,
      [[-side(302), 299], [0, 304], [side(302), 299]],
      line,
      { opacity: 0.45 },
    );
  }
  if (details.has('tiers')) {
    const steps = hem > 640 ? [430, 560] : [400, 480];
    for (const y of steps) {
      const w = side(y);
      drawing.shade(
        drawing.line([[-w, y], [0, y + 7], [w, y], [w, y + 5], [0, y + 13], [-w, y + 5]]),
        line,
        0.2,
        2.2,
      );
      seam(
        drawing,
        [[-w, y], [0, y + 7], [w, y]],
        line,
        { opacity: 0.55 },
      );
    }
  }
  if (details.has('wrap') && !isBack) {
    seam(
      drawing,
      [[-24, 150], [0, 188], [side(292) - 6, 290]],
      line,
      { width: 1.1, opacity: 0.75 },
    );
    if (isDress)
      seam(
        drawing,
        [[side(300) - 16, 302], [22, 420], [10, hem + 5]],
        line,
        { width: 1.1, opacity: 0.65 },
      );
  }
  if (details.has('slit') && isDress) {
    // The slit is only a line on the cloth, ending 6 past hem to reach the sagging edge; the
    // outline itself is not cut.
    seam(
      drawing,
      [[side(460) * 0.45, 470], [side(hem) * 0.42, hem + 6]],
      line,
      { width: 1.6, opacity: 0.8 },
    );
  }
  if (details.has('ruffle')) {
    const ruffle: Point[] = [];
    // Fifteen points run from left to right. Odd steps hang 5 lower to make the frill, and the
    // squared term adds up to 5 towards the middle, so step 7 lies at hem + 26 and both ends at
    // hem + 16.
    for (let step = 0; step <= 14; step++) {
      const x = -side(hem) + (side(hem) * 2 * step) / 14;
      ruffle.push([x * 1.05, hem + 16 + (step % 2 ? 5 : 0) + 5 * (1 - (x / side(hem)) ** 2)]);
    }
    drawing.cloth(
      [[-side(hem), hem - 4, 'corner'], ...ruffle, [side(hem), hem - 4, 'corner'], [0, hem + 3]],
      colour,
      garment,
      [...Array(7)].map((_, index) => ({
        points: [
          [-side(hem) * 0.86 + index * side(hem) * 0.29, hem + 2],
          [-side(hem) * 0.88 + index * side(hem) * 0.295, hem + 24],
        ] as Point[],
        width: 3,
      })),
      { depth: 0.6 },
    );
  }
  if (neck === 'crew' || neck === 'scoop' || neck === 'v' || neck === 'boat') {
    // matte counts as knitted for this neck band, but not for the ribbed hem further down.
    const isKnit = ['knit', 'cable', 'rib', 'matte'].includes(garment.surface);
    if (isKnit && !isDress) {
      const band: Point[] = [
        [-half, shoulderY(half)],
        ...neckline(neck, isBack),
        [half, shoulderY(half)],
      ];
      // The darker stroke is 1.2 wider than the one on top of it, which leaves a rim of 0.6 along
      // each edge. The straps are outlined in the same way.
      drawing.add(
        `<path d="${drawing.line(band, false)}" fill="none" stroke="${blend(colour, '#120c12', 0.24)}" stroke-width="6" stroke-linejoin="round"/><path d="${drawing.line(band, false)}" fill="none" stroke="${blend(colour, '#120c12', 0.05)}" stroke-width="4.8" stroke-linejoin="round"/>`,
      );
    }
  }
  if (neck === 'turtle' || neck === 'mock') {
    const high = neck === 'turtle' ? 108 : 119;
    drawing.cloth(
      [
        [-17.5, high, 'corner'], [0, high + 5], [17.5, high, 'corner'], [19.5, 126], [25, 136],
        [0, 145], [-25, 136], [-19.5, 126],
      ],
      colour,
      { surface: 'rib' },
      neck === 'turtle'
        ? [
            { points: [[-18, 123], [0, 129], [18, 123]], width: 2.4 },
          ]
        : [],
      { depth: 0.6 },
    );
  }
  if (neck === 'halter' && !isBack) {
    drawing.cloth(
      [[-16, 126, 'corner'], [0, 132], [16, 126, 'corner'], [17, 136], [0, 143], [-17, 136]],
      colour,
      garment,
      [],
      { depth: 0.5 },
    );
  }
  if (neck === 'shirt') {
    if (isBack)
      drawing.cloth(
        [[-22, 118, 'corner'], [0, 122], [22, 118, 'corner'], [25, 134], [0, 140], [-25, 134]],
        colour,
        garment,
        [],
        { depth: 0.5 },
      );
    else {
      for (const out of [1, -1]) {
        drawing.cloth(
          [
            [out * 17, 117, 'corner'], [out * 23, 128], [out * 33, 152, 'corner'],
            [out * 15, 166, 'corner'], [out * 7, 158], [out * 15, 138],
          ],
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
    seam(
      drawing,
      [[4, start - 2], [4, end + 14]],
      line,
      { opacity: 0.5 },
    );
    const places: [number, number][] = [];
    // A buttoned crew top with a hem of 390 gets eight buttons, from 164 to 367.
    for (let y = start + 8; y < end; y += isDress ? 36 : 29) places.push([0, y]);
    buttons(drawing, places, colour);
  }
  if (details.has('zip') && !isBack) {
    seam(
      drawing,
      [[0, 122], [0, 226]],
      '#c9c6c2',
      { width: 2.4, opacity: 0.95 },
    );
    // Repeats the same path with a thinner dashed line, which turns the solid strip beneath into
    // zip teeth.
    seam(
      drawing,
      [[0, 122], [0, 226]],
      '#6b686a',
      { width: 1, opacity: 0.9, dash: '1 1' },
    );
  }
  if (details.has('patchPockets') && !isBack) {
    for (const out of garment.cut === 'top' && hem < 420 ? [1] : [1, -1]) {
      drawing.cloth(
        [
          [out * 15, 205, 'corner'], [out * 37, 205, 'corner'], [out * 37, 228, 'corner'],
          [out * 26, 233], [out * 15, 228, 'corner'],
        ],
        colour,
        garment,
        [],
        { depth: 0.35 },
      );
    }
  }
  if (details.has('pockets') && !isBack) {
    // Keeps the pocket's lower end, at y + 26, at least 18 above the hem of a short top: a hem of
    // 360 gives 316 and 342.
    const y = isDress ? 342 : Math.min(hem - 44, 336);
    for (const out of [1, -1])
      seam(
        drawing,
        [[out * 30, y], [out * (side(y + 26) - 8), y + 26]],
        line,
        { width: 1.2, opacity: 0.7 },
      );
  }
  if (details.has('graphic') && !isBack) {
    const print = garment.printColour ?? (brightness(colour) > 0.5 ? '#2b2a33' : '#f4efe6');
    drawing.add(
      `<g transform="translate(1 238) scale(1.5)" opacity="0.9"><circle r="17" fill="none" stroke="${print}" stroke-width="1.6"/><path d="M-17 3C-9-5-4 8 3 1C8-4 12-2 17 2V4C10 17-10 17-17 4Z" fill="${print}"/><circle cx="5" cy="-7" r="3.6" fill="${print}"/></g>`,
    );
  }
  // The hood comes after the collar and zip so that it lies over them, and its cords follow
  // because they hang in front of it.
  if (details.has('hood')) {
    drawing.cloth(
      isBack
        ? [[-30, 128], [-26, 170], [0, 192], [26, 170], [30, 128], [0, 138]]
        : [
            [-20, 120, 'corner'], [-36, 132], [-30, 152], [-8, 166], [0, 160], [8, 166], [30, 152],
            [36, 132], [20, 120, 'corner'], [15, 142], [0, 152], [-15, 142],
          ],
      colour,
      garment,
      [
        { points: [[-24, 140], [-12, 156], [0, 160]], width: 3 },
        { points: [[24, 140], [12, 156], [0, 160]], width: 3 },
      ],
      { depth: 0.7 },
    );
    if (!isBack)
      for (const out of [1, -1])
        seam(
          drawing,
          [[out * 9, 162], [out * 10, 190], [out * 8, 212]],
          '#f4f0ea',
          { width: 1.7, opacity: 0.95 },
        );
  }
  const isRibbed =
    garment.surface === 'knit' || garment.surface === 'cable' || details.has('cuffs');
  // The ribbed band is left out on dresses, when the garment is tucked in, and on buttoned
  // garments, where it would run across the opening.
  if (isRibbed && !isDress && !tuckedAt && !details.has('buttons')) {
    const w = side(hem);
    drawing.cloth(
      [
        [-w, hem - 12, 'corner'], [0, hem - 5], [w, hem - 12, 'corner'],
        [w - 3, hem + 4, 'corner'], [0, hem + 12], [-w + 3, hem + 4, 'corner'],
      ],
      blend(colour, '#120c12', 0.05),
      { surface: 'rib' },
      [],
      { depth: 0.5 },
    );
  }
  // Comes last so that the belt lies over seams, folds and buttons. A back or hollow view asks for
  // the shorter tie ends.
  if (details.has('belt') || details.has('tie'))
    drawBelt(drawing, garment, colour, side(300), isBack || isHollow);
}
