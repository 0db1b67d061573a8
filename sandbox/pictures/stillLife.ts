/*
 * Draws a bag or gift card from fixed outlines, either as a picture of its own or onto a sheet
 * supplied by a scene. The layers go from back to front: background, table, shadow, rear handle,
 * body, flap and metal parts. This module and the product picture module import each other, which
 * works because both use the imports only inside functions; a call at the top level could run
 * before the other module is ready.
 */
import { Drawing } from './drawing';
import { blend, brightness, mirrored, type Point } from './geometry';
import { type Shot, studio, type Subject } from './productPicture';

/** Draws a bag or gift card. */
export function drawStillLife(
  { drawing: garment, colour, brand }: Subject,
  shot: Shot,
  /** Colour of the background. If it is undefined, no background is drawn. */
  wall?: string,
  into?: Drawing,
): Drawing {
  // The usual view spans x from -110 to 110 and y from -60 to 270. A detail is about half that
  // size and shifted 22 to the right. Neither applies when `into` is given, as that drawing has
  // its own view.
  const zoom = shot === 'detail' ? 170 : 330;
  const drawing =
    into ??
    new Drawing({
      x: -zoom / 3 + (shot === 'detail' ? 22 : 0),
      y: shot === 'detail' ? 40 : -60,
      width: (zoom * 2) / 3,
      height: zoom,
    });
  if (wall) studio(drawing, wall, { hasFloor: false });
  // The card returns before the table and its shadow are drawn, since it brings its own shadow.
  if (garment.cut === 'giftcard') {
    drawGiftCard(drawing, colour, brand);
    return drawing;
  }
  // The table edge at 172 must agree with `TABLE` in the scenes, which relies on it to set smaller
  // objects down. The shadow follows at 176, so it falls on the table.
  if (wall) {
    drawing.add(
      `<rect x="-260" y="172" width="520" height="260" fill="${blend(wall, '#ffffff', 0.35)}"/><rect x="-260" y="172" width="520" height="1.2" fill="#ffffff" opacity="0.7"/>`,
    );
  }
  drawing.cast(10, 176, 118, 15, 0.62);
  const metal = '#cfa968';
  // Strokes one path three times to make it look round: a wider dark edge, the colour, and a thin
  // pale shine. A width of 5.4 gives strokes of 6.6, 5.4 and 1.62.
  const handle = (points: Point[], width: number) => {
    const path = drawing.line(points, false);
    drawing.add(
      `<path d="${path}" fill="none" stroke="${blend(colour, '#120c12', 0.5)}" stroke-width="${width + 1.2}" stroke-linecap="round"/><path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/><path d="${path}" fill="none" stroke="#ffffff" stroke-width="${width * 0.3}" opacity="0.22"/>`,
    );
  };
  // The thread is darker than a bright bag and lighter than a dark one, so that it stays visible
  // on both.
  const stitch = (points: Point[]) =>
    drawing.add(
      `<path d="${drawing.line(points, false)}" fill="none" stroke="${brightness(colour) > 0.5 ? blend(colour, '#120c12', 0.4) : blend(colour, '#ffffff', 0.4)}" stroke-width="0.7" stroke-dasharray="2.6 1.6" opacity="0.85"/>`,
    );
  if (garment.cut === 'tote') {
    // The rear handle comes before the body, which hides its ends. The front one comes after the
    // body and is left out from behind.
    handle(
      [[-38, 72], [-34, 16], [0, -8], [34, 16], [38, 72]],
      5.4,
    );
    drawing.cloth(
      mirrored([[0, 58], [76, 54, 'corner'], [80, 110], [70, 174, 'corner'], [0, 177]]),
      colour,
      garment,
      [
        { points: [[-50, 66], [-46, 120], [-54, 170]], width: 12, isLight: true },
        { points: [[22, 70], [30, 120], [20, 170]], width: 9 },
        { points: [[-74, 160], [0, 166], [70, 160]], width: 5 },
      ],
    );
    if (shot !== 'back')
      handle(
        [[-38, 74], [-36, 26], [0, 2], [36, 26], [38, 74]],
        5.8,
      );
    // These patches cover the ends of the front handle at y 74, so they have to be drawn after it.
    for (const x of [-38, 38])
      drawing.add(
        `<rect x="${x - 5}" y="68" width="10" height="16" rx="2" fill="${blend(colour, '#120c12', 0.18)}"/><circle cx="${x}" cy="76" r="2.3" fill="${metal}"/>`,
      );
    stitch([[-74, 60], [0, 64], [74, 60]]);
    drawing.add(
      `<rect x="-13" y="108" width="26" height="9" rx="1.5" fill="${metal}" opacity="0.9"/>`,
    );
  } else if (garment.cut === 'crossbody') {
    handle(
      [[-54, 92], [-62, 20], [-10, -40], [46, 10], [54, 92]],
      2.8,
    );
    drawing.cloth(
      mirrored([[0, 84], [56, 84], [64, 96], [64, 160], [54, 174], [0, 175]]),
      colour,
      garment,
      [
        { points: [[-40, 130], [-38, 168]], width: 9, isLight: true },
      ],
    );
    // The flap is slightly wider than the body and a little paler, which sets it apart from the
    // cloth beneath although both have the same colour.
    drawing.cloth(
      mirrored([[0, 82], [56, 82], [65, 94], [62, 126], [38, 142], [0, 145]]),
      blend(colour, '#ffffff', 0.04),
      garment,
      [
        { points: [[-44, 90], [-40, 116], [-20, 134]], width: 10, isLight: true },
        { points: [[56, 100], [40, 130], [10, 138]], width: 5 },
      ],
    );
    if (shot !== 'back')
      drawing.add(
        `<rect x="-8" y="134" width="16" height="18" rx="4" fill="${metal}"/><rect x="-3" y="139" width="6" height="8" rx="2" fill="${blend(metal, '#3d2a12', 0.45)}"/>`,
      );
    stitch([[-60, 96], [-57, 124], [-34, 138], [0, 141], [34, 138], [57, 124], [60, 96]]);
    // The rings sit over the points where the strap, drawn before the body, disappears behind it.
    for (const x of [-55, 55])
      drawing.add(
        `<circle cx="${x}" cy="92" r="4.4" fill="none" stroke="${metal}" stroke-width="1.9"/>`,
      );
  } else {
    // Any cut not handled above ends up here; among those accepted by `isStillLife` that is the
    // clutch.
    drawing.cloth(
      mirrored([[0, 92], [82, 92, 'corner'], [84, 172, 'corner'], [0, 175]]),
      colour,
      garment,
      [
        { points: [[-60, 100], [-50, 170]], width: 12, isLight: true },
      ],
    );
    drawing.cloth(
      [[-83, 91, 'corner'], [83, 91, 'corner'], [0, 146]],
      blend(colour, '#ffffff', 0.05),
      garment,
      [
        { points: [[-50, 96], [0, 130]], width: 8, isLight: true },
      ],
    );
    // The clasp sits near the tip of the flap at y 146 and belongs to the front, so the back view
    // omits it.
    if (shot !== 'back')
      drawing.add(
        `<circle cx="0" cy="141" r="5" fill="${metal}"/><circle cx="-1.4" cy="139.5" r="1.6" fill="#fff" opacity="0.6"/>`,
      );
    handle(
      [[83, 104], [104, 118], [100, 156], [86, 150]],
      3.4,
    );
  }
  return drawing;
}

function drawGiftCard(drawing: Drawing, colour: string, brand: Subject['brand']) {
  const paper = blend(colour, '#ffffff', 0.82);
  // Shadow, envelope and card are stacked in this order. The envelope turns by -5 degrees and the
  // card by 3 around the same point, so the envelope shows behind the card at an angle of 8
  // degrees.
  drawing.cast(8, 128, 124, 74, 0.6);
  drawing.add(
    `<g transform="rotate(-5 0 110)"><rect x="-84" y="34" width="168" height="106" rx="5" fill="${paper}"/><path d="M-84 42L0 100L84 42" fill="none" stroke="${blend(paper, '#3d3230', 0.25)}" stroke-width="1"/></g>`,
  );
  const shine = drawing.define(
    (id) =>
      `<linearGradient id="${id}" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${blend(colour, '#ffffff', 0.28)}"/><stop offset="0.5" stop-color="${colour}"/><stop offset="1" stop-color="${blend(colour, '#120c12', 0.28)}"/></linearGradient>`,
  );
  const name = brand === 'kestrine' ? 'KESTRINE' : 'tovrin';
  // Keeps the name and ribbon readable: dark ink on bright cards, pale ink on the others.
  const ink = brightness(colour) > 0.55 ? '#2b2428' : '#fbf7f1';
  drawing.add(
    `<g transform="rotate(3 0 110)"><rect x="-76" y="66" width="152" height="94" rx="7" fill="url(#${shine})"/><path d="M24 66C18 100 44 128 76 122V73A7 7 0 0 0 69 66Z" fill="#ffffff" opacity="0.1"/><path d="M-40 66V160M-76 96H76" stroke="${ink}" stroke-width="1.6" opacity="0.32"/><g fill="none" stroke="${ink}" stroke-width="2" opacity="0.8"><path d="M-40 96C-62 78-66 92-40 96C-14 92-18 78-40 96"/><path d="M-40 96L-50 112M-40 96L-30 112"/></g><text x="66" y="146" text-anchor="end" font-family="${brand === 'kestrine' ? 'Liberation Serif, DejaVu Serif, serif' : 'Liberation Sans, DejaVu Sans, sans-serif'}" font-size="${brand === 'kestrine' ? 13 : 16}" letter-spacing="${brand === 'kestrine' ? 3.4 : 0.4}" font-weight="${brand === 'kestrine' ? 400 : 700}" fill="${ink}">${name}</text></g>`,
  );
}
