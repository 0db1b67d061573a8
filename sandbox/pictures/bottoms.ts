/*
 * Draws skirts and trousers in body coordinates, where x = 0 is the centre line and y grows
 * downwards. Both kinds follow the same path: compute an outline from the body, fill it with
 * `drawing.cloth`, then add waistband, seams, buttons and belt. Later parts cover earlier ones, so
 * this order must stay. Mirrored parts are calculated once and multiplied by a sign of 1 or -1,
 * and `isBack` selects the details of the rear view.
 */
import type { Drawing, Fold } from './drawing';
import { bodyHalf, LEGS } from './figure';
import type { GarmentDrawing } from './garments';
import { blend, brightness, type Joint, type Point } from './geometry';
import { buttons, drawBelt, hemLine, ink, seam, sideOf, skirtFolds } from './tailoring';

export function drawSkirt(
  drawing: Drawing,
  garment: GarmentDrawing,
  colour: string,
  { isBack = false } = {},
) {
  const details = new Set(garment.details);
  // Returns half the skirt's width at a height. The garment's own `fit` is replaced, so it has no
  // influence on the skirt.
  const side = sideOf({ ...garment, fit: 'slim' });
  const hem = garment.hem ?? 640;
  const fullness = garment.flare ?? 12;
  const sides: Point[] = [];
  // Samples the hip curve more densely than the rest: with the hem at 640, the heights are 316,
  // 340, 364, 388, 412 and then every 46 up to 596. Stopping 8 units early keeps the last point
  // from crowding the hem.
  for (let y = 316; y < hem - 8; y += y < 400 ? 24 : 46) sides.push([side(y), y]);
  const waist = bodyHalf(300) + 2;
  const right: Point[] = [[waist, 294, 'corner'], ...sides];
  // Mirrors the right side and reverses it, so that the outline continues from the hem up to the
  // waist. The copy is needed because `reverse` changes the array in place and `right` is used
  // again below.
  const left = [...right].reverse().map(([x, y, corner]): Point => [-x, y, corner]);
  drawing.cloth(
    [...right, ...hemLine(side(hem), hem, fullness), ...left, [0, 299]],
    colour,
    garment,
    skirtFolds(side, 310, hem, fullness, details.has('pleats')),
  );
  const line = ink(colour);
  // The waistband covers the raw upper edge of the skirt. A `depth` of at most 0.5 makes `cloth`
  // use a thin dark line instead of its wide soft shading, which would fill such a narrow strip.
  drawing.cloth(
    [
      [-waist - 0.5, 292, 'corner'], [0, 297], [waist + 0.5, 292, 'corner'],
      [waist + 2, 306, 'corner'], [0, 311], [-waist - 2, 306, 'corner'],
    ],
    colour,
    garment,
    [],
    { depth: 0.45 },
  );
  if (details.has('slit') && !isBack) {
    const x = side(hem) * 0.45;
    seam(
      drawing,
      [[x * 0.95, hem - 110], [x, hem + 5]],
      line,
      { width: 1.8, opacity: 0.85 },
    );
  }
  if (details.has('buttons') && !isBack) {
    const places: [number, number][] = [];
    // The first button sits on the waistband. With the hem at 640 there are 11 buttons, from 302
    // to 612, because the next one at 643 would be below the limit of 634.
    for (let y = 302; y < hem - 6; y += 31) places.push([0, y]);
    seam(
      drawing,
      [[5, 311], [5, hem + 8]],
      line,
      { opacity: 0.5 },
    );
    buttons(drawing, places, colour, 2.5);
  }
  if (details.has('wrap') && !isBack)
    seam(
      drawing,
      [[28, 311], [20, 420], [12, hem + 7]],
      line,
      { width: 1.2, opacity: 0.75 },
    );
  if (details.has('tiers')) {
    // Leaves out a tier that is within 40 units of the hem: a skirt that ends at 560 keeps the one
    // at 420 but loses the one at 530.
    for (const y of [420, 530].filter((level) => level < hem - 40)) {
      const w = side(y);
      drawing.shade(
        drawing.line([[-w, y], [0, y + 7], [w, y], [w, y + 5], [0, y + 13], [-w, y + 5]]),
        line,
        0.2,
        2.2,
      );
    }
  }
  if (details.has('pockets')) jeansSeams(drawing, colour, isBack);
  if (details.has('belt') || details.has('tie')) drawBelt(drawing, garment, colour, waist, isBack);
}

/**
 * Adds contrasting stitches: two patch pockets on the back, or curved pockets, a fly and a button
 * on the front. Skirts with pockets use it for every fabric, trousers only for denim.
 */
function jeansSeams(drawing: Drawing, colour: string, isBack: boolean) {
  const thread = brightness(colour) > 0.7 ? '#b9a888' : '#c8965a';
  const stitch = { width: 0.8, opacity: 0.9, dash: '2.4 1.2' };
  if (isBack) {
    for (const out of [1, -1]) {
      seam(
        drawing,
        [
          [out * 12, 342, 'corner'], [out * 40, 339, 'corner'], [out * 39, 368, 'corner'],
          [out * 26, 377, 'corner'], [out * 13, 369, 'corner'], [out * 12, 342, 'corner'],
        ],
        thread,
        stitch,
      );
    }
    return;
  }
  for (const out of [1, -1])
    seam(
      drawing,
      [[out * 18, 310], [out * 24, 326], [out * 48, 334]],
      thread,
      stitch,
    );
  seam(
    drawing,
    [[5, 310], [6, 350], [0, 372]],
    thread,
    stitch,
  );
  buttons(drawing, [[0, 302]], '#b0793a', 2.8);
}

/** Room between leg and fabric at the thigh, knee and hem. */
const LEG_ROOM = {
  skinny: [1.5, 1.5, 2],
  straight: [4, 9, 13],
  wide: [6, 21, 33],
  flared: [2, 5, 27],
  barrel: [9, 24, 10],
} as const;

/**
 * Builds each leg as a separate closed outline, then draws one waistband over both. Trousers that
 * end above 600 count as shorts, which have their own width rule and get neither the long folds
 * nor cuffs.
 */
export function drawPants(
  drawing: Drawing,
  garment: GarmentDrawing,
  colour: string,
  { isBack = false } = {},
) {
  const leg = garment.leg ?? 'straight';
  const hem = garment.hem ?? 800;
  const isShort = hem < 600;
  const isDenim = garment.surface === 'denim';
  const details = new Set(garment.details);
  const [thigh, knee, end] = LEG_ROOM[leg];
  const waist = bodyHalf(300) + 2;
  // Returns the x of the trouser edge at height `y`: it interpolates the leg's centre and radius
  // between two joints and adds room for the fabric. `out` is 1 for the right leg and -1 for the
  // left.
  const edge = (joints: readonly Joint[], out: 1 | -1, y: number, isInner: boolean): number => {
    // The minimum of 1 ensures that there is a joint before the chosen one. Above the first joint,
    // `t` is then clamped to 0, which gives that joint's own position.
    const index = Math.max(
      joints.findIndex((joint) => joint[1] >= y),
      1,
    );
    const [a, b] = [joints[index - 1]!, joints[index]!];
    const t = Math.min(Math.max((y - a[1]) / (b[1] - a[1]), 0), 1);
    const [x, radius] = [a[0] + (b[0] - a[0]) * t, a[2] + (b[2] - a[2]) * t];
    // Room stays at the thigh value down to 440, reaches the knee value at 620 and then heads for
    // the hem value at 820. For wide legs, this is 13.5 at 530 and 31.8 at 800.
    const ease =
      y < 620
        ? thigh + ((knee - thigh) * Math.max(y - 440, 0)) / 180
        : knee + ((end - knee) * (y - 620)) / 200;
    // Shorts widen evenly from 400 downwards. A straight leg with the default flare has 4 + 5 + 4
    // = 13 units of room at 470.
    const room = isShort ? thigh + 5 + ((y - 400) / 140) * (garment.flare ?? 8) : ease;
    // The inner side gets only 72% of the room. For a right leg with its centre at 40, radius 30
    // and room 10, the edges are at 80 and 2.8.
    return x + (isInner ? -1 : 1) * out * (radius + room * (isInner ? 0.72 : 1));
  };
  const crotch = 424;
  const legs = (['left', 'right'] as const).map((name) => {
    const out = name === 'right' ? 1 : -1;
    const joints = LEGS[name];
    const levels: number[] = [];
    for (let y = 470; y < hem - 12; y += 50) levels.push(y);
    const outer: Point[] = [
      [out * waist, 292, 'corner'], [out * (bodyHalf(340) + 2), 340],
      [out * (bodyHalf(388) + 2 + thigh * 0.4), 388],
      ...levels.map((y): Point => [edge(joints, out, y, false), y]),
    ];
    // Runs upwards, because the outline returns from the hem to the crotch. At 470, an edge within
    // 2 units of the centre line is set to 1 unit on the leg's own side, so the two legs do not
    // cross there.
    const inner = [...levels]
      .reverse()
      .map((y): Point => [
        Math.abs(edge(joints, out, y, true)) < 2 && y < 500 ? out : edge(joints, out, y, true),
        y,
      ]);
    const hemOuter = edge(joints, out, hem, false);
    const hemInner = edge(joints, out, hem, true);
    const middle = (hemOuter + hemInner) / 2;
    // Goes down the outer side, across the hem and back up the inner side. Above the crotch, each
    // leg extends 1.5 units past the centre line, and this overlap of 3 units prevents a gap
    // between the halves.
    const outline: Point[] = [
      ...outer,
      [hemOuter, hem, 'corner'], [middle, hem + 5], [hemInner, hem, 'corner'],
      ...inner,
      [out * 0.5, crotch, 'corner'], [-out * 1.5, 360], [-out * 1.5, 297, 'corner'],
    ];
    const centre = (y: number) => (edge(joints, out, y, false) + edge(joints, out, y, true)) / 2;
    const folds: Fold[] = [
      { points: [[out * 3, 420], [out * 20, 408], [out * 44, 404]], width: 3.4, strength: 0.6 },
      { points: [[out * 3, 430], [out * 20, 428], [out * 38, 436]], width: 3, strength: 0.5 },
    ];
    if (!isShort) {
      folds.push({
        points: [
          [centre(450) + 4 * out, 446], [centre(600) + 3 * out, 600],
          [centre(hem - 20) + 4 * out, hem],
        ],
        width: 8,
        isLight: true,
        strength: 0.85,
      });
      // Adds two creases across the knee, just above and below 620, where close-fitting or stiff
      // fabric bunches.
      if (leg === 'skinny' || isDenim) {
        folds.push(
          {
            points: [
              [edge(joints, out, 606, true), 606], [centre(612), 614],
              [edge(joints, out, 604, false), 604],
            ],
            width: 2.6,
            strength: 0.6,
          },
          {
            points: [
              [edge(joints, out, 622, true), 624], [centre(628), 630],
              [edge(joints, out, 626, false), 622],
            ],
            width: 2.4,
            strength: 0.5,
          },
        );
      }
      // Loose legs get two dark folds that spread towards the hem: their distance from the middle
      // grows from 9 to 15 units on the inner side and from 13 to 20 on the outer side.
      if (leg === 'wide' || leg === 'flared' || leg === 'barrel') {
        folds.push(
          {
            points: [
              [centre(480) - 9 * out, 480], [centre(640) - 12 * out, 640],
              [centre(hem) - 15 * out, hem + 4],
            ],
            width: 5.5,
            strength: 0.75,
          },
          {
            points: [
              [centre(520) + 13 * out, 540], [centre(660) + 17 * out, 660],
              [centre(hem) + 20 * out, hem + 4],
            ],
            width: 5,
            strength: 0.65,
          },
        );
      }
      if (!isDenim && leg !== 'skinny')
        folds.push({
          points: [[centre(330) + 2 * out, 316], [centre(520), 520], [centre(hem - 10), hem + 4]],
          width: 1.8,
          strength: 0.9,
        });
    }
    return { outline, folds };
  });
  // The left leg comes first, so the right one lies on top where they overlap at the centre.
  for (const { outline, folds } of legs) drawing.cloth(outline, colour, garment, folds);
  const line = ink(colour);
  // Draw the waistband as one piece: two halves would have dark edges in the middle.
  drawing.cloth(
    [
      [-waist - 0.5, 290, 'corner'], [0, 295], [waist + 0.5, 290, 'corner'],
      [waist + 2.4, 305, 'corner'], [0, 310], [-waist - 2.4, 305, 'corner'],
    ],
    colour,
    garment,
    [],
    { depth: 0.45 },
  );
  if (isDenim) {
    jeansSeams(drawing, colour, isBack);
    if (details.has('rips') && !isBack) {
      for (const [x, y] of [[30, 588], [-40, 560]] as const) {
        drawing.add(
          `<g transform="translate(${x} ${y})"><ellipse rx="11" ry="5" fill="#d9a98a"/><path d="M-11-2H11M-12 0H12M-11 2H11M-9 4H9" stroke="#f4f1ea" stroke-width="0.9"/></g>`,
        );
      }
    }
  } else if (!isBack) {
    for (const out of [1, -1])
      seam(
        drawing,
        [[out * 30, 310], [out * 47, 348]],
        line,
        { width: 1, opacity: 0.65 },
      );
    buttons(drawing, [[0, 302]], colour, 2);
  } else {
    for (const out of [1, -1])
      seam(
        drawing,
        [[out * 14, 346], [out * 38, 344]],
        line,
        { width: 1.1, opacity: 0.65 },
      );
  }
  if (details.has('belt') || details.has('tie')) drawBelt(drawing, garment, colour, waist, isBack);
  // The cuffs run from 13 units above the hem to slightly below it and extend 1 unit past the leg
  // on both sides, so they cover its edges. They are drawn last, over the finished legs.
  if (details.has('cuffs') && !isShort) {
    for (const name of ['left', 'right'] as const) {
      const out = name === 'right' ? 1 : -1;
      const a = edge(LEGS[name], out, hem, false) + out;
      const b = edge(LEGS[name], out, hem, true) - out;
      drawing.cloth(
        [
          [a, hem - 13, 'corner'], [b, hem - 13, 'corner'], [b, hem + 2, 'corner'],
          [(a + b) / 2, hem + 7], [a, hem + 2, 'corner'],
        ],
        isDenim ? blend(colour, '#ffffff', 0.22) : colour,
        garment,
        [],
        { depth: 0.4 },
      );
    }
  }
}
