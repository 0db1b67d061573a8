/*
 * Draws a bikini or a one-piece swimsuit, front or back, as shapes added to the shared drawing.
 * The body's centre line is at x 0 and y grows downwards, so one half of an outline can be
 * mirrored to give the other. The straps go in first and the cloth after them, while a belt or tie
 * comes last and on the one-piece only.
 */
import type { Drawing } from './drawing';
import { bodyHalf, shoulderY } from './figure';
import type { GarmentDrawing } from './garments';
import { blend, type Point } from './geometry';
import { drawBelt, neckline } from './tailoring';

export function drawSwim(
  drawing: Drawing,
  garment: GarmentDrawing,
  colour: string,
  { isBack = false } = {},
) {
  const straps = (from: number) => {
    for (const out of [1, -1]) {
      const strap: Point[] = [[out * 33, from], [out * 34, 158], [out * 29, shoulderY(29) - 1]];
      drawing.add(
        `<path d="${drawing.line(strap, false)}" fill="none" stroke="${blend(colour, '#120c12', 0.3)}" stroke-width="5"/><path d="${drawing.line(strap, false)}" fill="none" stroke="${colour}" stroke-width="3.8"/>`,
      );
    }
  };
  // Runs from the right waist corner round the legs to the left one. The nine points must keep
  // this order, because the one-piece takes the middle seven by index.
  const bottom = (top: number): Point[] => [
    [bodyHalf(top) + 1, top, 'corner'], [bodyHalf(388) + 1, 386, 'corner'], [34, 405], [11, 434],
    [0, 438], [-11, 434], [-34, 405], [-bodyHalf(388) - 1, 386, 'corner'],
    [-bodyHalf(top) - 1, top, 'corner'],
  ];
  straps(isBack ? 205 : 186);
  if (garment.cut === 'bikini') {
    const band: Point[] = isBack
      ? [
          [-54, 216, 'corner'], [0, 220], [54, 216, 'corner'], [54, 230, 'corner'], [0, 235],
          [-54, 230, 'corner'],
        ]
      : [
          [-34, 178, 'corner'], [-22, 190], [0, 208], [22, 190], [34, 178, 'corner'], [52, 206],
          [54, 226, 'corner'], [30, 240], [0, 230], [-30, 240], [-54, 226, 'corner'], [-52, 206],
        ];
    drawing.cloth(
      band,
      colour,
      garment,
      isBack
        ? []
        : [
            { points: [[0, 208], [0, 232]], width: 5 },
            { points: [[-28, 200], [-32, 216]], width: 7, isLight: true },
            { points: [[26, 200], [30, 214]], width: 7, isLight: true },
          ],
    );
    drawing.cloth([...bottom(330), [0, 336]], colour, garment, [
      { points: [[-20, 372], [10, 380], [34, 372]], width: 4 },
    ]);
    return;
  }
  const side: Point[] = [[54, 214], [50, 256], [42, 298], [51, 336], [61, 366]];
  // The outline goes down the right side, round the legs, up the mirrored left side and back along
  // the neckline from left to right. slice(1, 8) drops both waist corners, since side already ends
  // at y 366.
  drawing.cloth(
    [
      [36, isBack ? 204 : 182, 'corner'], [46, 196],
      ...side,
      ...bottom(366).slice(1, 8),
      ...[...side].reverse().map(([x, y]): Point => [-x, y]),
      [-46, 196], [-36, isBack ? 204 : 182, 'corner'],
      ...(isBack ? ([[0, 262]] as Point[]) : neckline('sweetheart', false)),
    ],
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
  // The final true asks for the shorter tie ends, which stop near 350 instead of 384.
  if (garment.details?.includes('belt') || garment.details?.includes('tie'))
    drawBelt(drawing, garment, colour, bodyHalf(300) + 2, true);
}
