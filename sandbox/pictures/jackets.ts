/*
 * Paints the garment in layers on a figure centred on x = 0, with y growing downwards. A back view
 * borrows the bodice of a top, adds a collar and ends early. A front view derives its closure,
 * overlap and lapel height from the details, then paints two mirrored panels, where `out` is -1 or
 * 1 for the side. Quilting, zip or lapels, pockets, buttons, belt and hood follow in that order,
 * and each layer covers what lies below it, so the order matters.
 */
import type { Drawing, Fold } from './drawing';
import { bodyHalf, shoulderY } from './figure';
import type { GarmentDrawing } from './garments';
import { blend, brightness, type Point } from './geometry';
import { buttons, drawBelt, EASE, ink, seam, sideOf } from './tailoring';
import { drawBodice } from './tops';

/** Draws a jacket or coat, open or closed. Call it after drawing the clothes underneath. */
export function drawJacket(
  drawing: Drawing,
  garment: GarmentDrawing,
  colour: string,
  { isBack = false } = {},
) {
  const details = new Set(garment.details);
  const hem = garment.hem ?? 420;
  // Distance from the middle line to the outer edge at a given height; multiplied by `out`, it
  // becomes an x coordinate.
  const side = sideOf(garment);
  if (isBack) {
    // Only the tie and the hood are passed on, so closures such as a zip or double-breasted
    // buttons stay off the back.
    drawBodice(
      drawing,
      {
        ...garment,
        cut: 'top',
        neck: 'crew',
        details: garment.details?.filter((detail) => detail === 'tie' || detail === 'hood'),
      },
      colour,
      { isBack },
    );
    drawing.cloth(
      [[-23, 116, 'corner'], [0, 120], [23, 116, 'corner'], [27, 136], [0, 143], [-27, 136]],
      colour,
      garment,
      [],
      { depth: 0.6 },
    );
    if (hem > 400)
      seam(
        drawing,
        [[0, hem - 70], [0, hem + 8]],
        ink(colour),
        { width: 1.3 },
      );
    return;
  }
  const isClosed =
    details.has('doubleBreasted') ||
    details.has('tie') ||
    details.has('zip') ||
    details.has('quilted');
  const tip = garment.fit === 'oversized' ? 70 : garment.fit === 'loose' ? 67 : 64;
  // How far each front edge reaches past the middle. With 20, the left panel ends at x = 20 and
  // the right one at -20, on top. A negative value leaves a gap: -13 puts the edges at -13 and 13.
  const overlap = details.has('doubleBreasted') || details.has('tie') ? 20 : isClosed ? 0.5 : -13;
  const lapel =
    details.has('zip') || details.has('quilted') ? 160 : details.has('doubleBreasted') ? 238 : 258;
  for (const out of [-1, 1] as const) {
    const sides: Point[] = [];
    // Stops 8 above the hem, so that the last side point doesn't crowd the hem corner. A hem of
    // 420 gives points from 226 to 408.
    for (let y = 226; y < hem - 8; y += y < 400 ? 26 : 50) sides.push([out * side(y), y]);
    const front = -out * overlap;
    // Runs from the neck over the shoulder, down the side, along the hem and up the front edge.
    // Closing the outline from `lapel` back to the neck makes the slanted neckline. An open front
    // swings outwards at the hem, from 13 to 25 on a short jacket.
    const panel: Point[] = [
      [out * 19, 124, 'corner'], [out * tip, shoulderY(tip) - 1, 'corner'], [out * 57, 180],
      [out * (bodyHalf(206) + EASE[garment.fit ?? 'regular'][0]), 206],
      ...sides,
      [out * side(hem), hem, 'corner'], [out * side(hem) * 0.5, hem + 6],
      [
        front + out * (isClosed ? 0 : hem > 430 ? 8 : 12),
        hem + (isClosed ? 7 : 4),
        isClosed ? 'corner' : undefined,
      ],
      [front, Math.min(hem - 30, 400)], [front, lapel, 'corner'],
    ];
    const folds: Fold[] = [
      { points: [[out * 60, 214], [out * 36, 240], [out * 22, 262]], width: 4, strength: 0.55 },
      { points: [[out * 40, 270], [out * 44, 330], [out * 42, hem]], width: 6, strength: 0.6 },
      {
        points: [[out * 30, 210], [out * 32, 300], [out * 28, hem]],
        width: 8,
        isLight: true,
        strength: 0.8,
      },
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
    // The rows run across both panels, which works because quilted jackets count as closed and
    // leave no gap in the middle.
    for (let y = 190; y < hem; y += 34) {
      const w = side(y + 6);
      drawing.shade(
        drawing.line([[-w, y], [0, y + 6], [w, y], [w, y + 5], [0, y + 12], [-w, y + 5]]),
        '#0d070c',
        0.2,
        1.8,
      );
      seam(
        drawing,
        [[-w, y], [0, y + 6], [w, y]],
        blend(colour, '#0d070c', 0.5),
        { opacity: 0.8 },
      );
    }
  }
  if (details.has('zip') || details.has('quilted')) {
    // A thin dashed line on a wider light one gives the teeth. The collar painted next hides the
    // upper end.
    seam(
      drawing,
      [[0, 140], [0, hem + 6]],
      '#cfcac4',
      { width: 2.6, opacity: 1 },
    );
    seam(
      drawing,
      [[0, 140], [0, hem + 6]],
      '#57535a',
      { width: 1, opacity: 0.9, dash: '1 1' },
    );
    drawing.cloth(
      [
        [-18, 110, 'corner'], [0, 122], [18, 110, 'corner'], [23, 130], [28, 142], [0, 152],
        [-28, 142], [-23, 130],
      ],
      colour,
      garment,
      [
        { points: [[0, 122], [0, 152]], width: 3 },
      ],
      { depth: 0.7 },
    );
  } else {
    // Needs its own loop after both panels: where the fronts overlap, the right panel would
    // otherwise cover part of the left lapel. The tip shares the point `front`, `lapel` with the
    // panel.
    for (const out of [-1, 1] as const) {
      const front = -out * overlap;
      const wide = details.has('doubleBreasted') ? 44 : 38;
      drawing.cloth(
        [
          [out * 17, 112, 'corner'], [out * 25, 128], [out * wide, 172, 'corner'],
          [out * (wide - 6), 180, 'corner'], [out * (wide + 1), 192, 'corner'], [out * 22, 230],
          [front, lapel, 'corner'], [out * 3, 210], [out * 14, 160],
        ],
        blend(colour, '#ffffff', brightness(colour) < 0.25 ? 0.07 : 0.05),
        garment,
        [],
        { depth: 0.6 },
      );
      seam(
        drawing,
        [[out * 18, 158], [out * (wide - 6), 180]],
        line,
        { opacity: 0.6 },
      );
    }
  }
  // Keeps pockets at least 52 above the hem of a short jacket: a hem of 380 gives 328, and 420
  // gives 352.
  const pocketY = hem > 500 ? 366 : Math.min(hem - 52, 352);
  for (const out of [-1, 1]) {
    drawing.cloth(
      [
        [out * 24, pocketY, 'corner'], [out * (side(pocketY) - 11), pocketY - 3, 'corner'],
        [out * (side(pocketY) - 11), pocketY + 6, 'corner'], [out * 24, pocketY + 9, 'corner'],
      ],
      colour,
      garment,
      [],
      { depth: 0.35 },
    );
  }
  if (details.has('doubleBreasted')) {
    // Both columns lie on the right panel, which reaches to x = -20.
    buttons(
      drawing,
      [[14, 262], [-14, 262], [14, 300], [-14, 300], [14, 338], [-14, 338]],
      colour,
      3.3,
    );
  } else if (!isClosed)
    buttons(
      drawing,
      [[-17, 282], [-17, 314]],
      colour,
      3,
    );
  if (details.has('belt') || details.has('tie'))
    drawBelt(drawing, garment, colour, side(300), false);
  if (details.has('hood')) {
    drawing.cloth(
      [[-19, 112, 'corner'], [-40, 126], [-36, 150], [-14, 168, 'corner'], [-16, 140]],
      colour,
      garment,
      [],
      { depth: 0.7 },
    );
    drawing.cloth(
      [[19, 112, 'corner'], [40, 126], [36, 150], [14, 168, 'corner'], [16, 140]],
      colour,
      garment,
      [],
      { depth: 0.7 },
    );
  }
}
