/*
 * Paints the scenery of a picture as SVG strings in the colours of a cast. `drawBackdrop` fills
 * the view with wall and floor and then places one entry of `SHAPES` on the floor, while
 * `drawGround` paints a foreground along the lower edge. `Drawing` stacks its parts in the order
 * they are added, so the backdrop must come before the people and objects it stands behind.
 * Scattered details take their positions from generators seeded with a cast colour.
 */
import type { Drawing } from './drawing';
import { blend, seededRandom } from './geometry';
import type { Cast } from './sceneCasts';

/** Half the width of the sea and the hills, which must extend beyond both edges of the picture. */
const FAR = 2000;

/**
 * Defines a new gradient on each call and returns it as a `fill` value. The gradient starts at the
 * top left corner of the filled shape; `turn` moves its end sideways, so 0 runs straight down and
 * 0.35 leans to the right.
 */
const fade = (drawing: Drawing, from: string, to: string, turn = 0.35) =>
  `url(#${drawing.define(
    (id) =>
      `<linearGradient id="${id}" x2="${turn}" y2="1"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`,
  )})`;

/** Draws the wall, the floor and the shape behind the people or objects. The shape stands on the floor at `middle`. */
export function drawBackdrop(drawing: Drawing, cast: Cast, middle: number, floorY: number, scale: number) {
  const { x, y, width, height } = drawing.view;
  const { wall, backdrop } = cast;
  const floor = blend(wall, '#7d6a5a', 0.16);
  const isOutside = backdrop === 'snow';
  drawing.add(
    `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${isOutside ? fade(drawing, wall, cast.accent, 0) : fade(drawing, blend(wall, '#ffffff', 0.3), blend(wall, '#5a4638', 0.08))}"/>`,
  );
  // Skips the floor if the view ends above it, because the height would be negative, which SVG
  // does not allow. Snow needs no floor, since its hills continue below the floor line.
  if (y + height > floorY && !isOutside)
    drawing.add(
      `<rect x="${x}" y="${floorY}" width="${width}" height="${y + height - floorY}" fill="${fade(drawing, floor, blend(floor, '#ffffff', 0.2))}"/>`,
    );
  // The group moves the origin to the foot of the shape, so shapes use y = 0 as the floor and
  // negative y as up. At scale 0.5, the sun's centre at -560 is 280 units above the floor.
  drawing.add(
    `<g transform="translate(${middle} ${floorY}) scale(${scale})">${SHAPES[backdrop](drawing, cast)}</g>`,
  );
}

/**
 * The functions return their shapes as a string but define gradients directly on `drawing`, so the
 * result must be added to that same drawing.
 */
const SHAPES: Record<Cast['backdrop'], (drawing: Drawing, cast: Cast) => string> = {
  rail: () => '',

  // The sides rise 640 units and a half circle of radius 190 closes the top, at 830. The thin
  // inner line stays 16 units inside and is left open at the floor.
  arch: (drawing, { accent, wall }) =>
    `<path d="M-190 0V-640A190 190 0 0 1 190-640V0Z" fill="${fade(drawing, blend(accent, '#ffffff', 0.2), blend(accent, wall, 0.25))}"/><path d="M-174 0V-640A174 174 0 0 1 174-640V0" fill="none" stroke="#ffffff" stroke-width="1.5" opacity="0.35"/>`,

  sun: (drawing, { accent }) =>
    `<circle cx="20" cy="-560" r="250" fill="${fade(drawing, blend(accent, '#ffffff', 0.3), accent)}"/>`,

  // Each panel starts 60 units lower and is 60 units shorter than the one before, so all of them
  // end on the floor: -700 + 700, -640 + 640 and -580 + 580 are 0.
  panels: (_, { accent, wall }) =>
    [-165, -55, 55]
      .map(
        (left, index) =>
          `<rect x="${left}" y="${-700 + index * 60}" width="110" height="${700 - index * 60}" fill="${blend(accent, wall, 0.3 + index * 0.2)}"/>`,
      )
      .join(''),

  // Sunlight on the wall from a window outside the picture.
  window(_, { accent, wall }) {
    // `top` counts upwards from the floor to the lower left corner. Neighbouring panes are 142
    // units apart and 66 higher, which keeps the slope of 60 per 130 and leaves a gap of 12 for
    // the window bars.
    const pane = (left: number, top: number) => `M${left} ${-top}l130-60v-190l-130 60Z`;
    const leaf = seededRandom(wall);
    const leaves = [...Array(9).keys()].map(
      (index) =>
        `<path transform="translate(${150 + leaf() * 120} ${-260 - index * 62}) rotate(${-70 + leaf() * 140})" d="M0 0C26-22 74-20 104 0C72 18 28 20 0 0Z" fill="${blend(wall, '#6d5f49', 0.4)}" opacity="0.28"/>`,
    );
    return `<path d="${pane(-240, 440)}${pane(-98, 506)}${pane(44, 572)}${pane(-240, 646)}${pane(-98, 712)}${pane(44, 778)}" fill="${blend(accent, '#ffffff', 0.4)}" opacity="0.5"/>${leaves.join('')}`;
  },

  sea(drawing, { accent, wall }) {
    // Each `t80 0` continues the curve by 80 units. The first 80 and 50 repeats reach from -2000
    // to 2080, past the right end of the water.
    const waves = [0, 1, 2, 3, 4, 5].map(
      (row) => `M${-FAR} ${-450 + row * 62}q40-6 80 0${'t80 0'.repeat(FAR / 40)}`,
    );
    // The beach comes last. Its upper edge runs from -48 over about -62 to -40, so it covers the
    // lower edge of the water at -40 without a gap, and it continues down over the floor.
    return `<circle cx="130" cy="-590" r="92" fill="${accent}" opacity="0.9"/><rect x="${-FAR}" y="-470" width="${2 * FAR}" height="430" fill="${fade(drawing, blend(wall, '#3b8a97', 0.55), blend(wall, '#3b8a97', 0.22), 0)}"/><path d="${waves.join('')}" fill="none" stroke="#ffffff" stroke-width="2" opacity="0.4"/><path d="M${-FAR}-48Q0-80 ${FAR}-40V400H${-FAR}Z" fill="${blend(accent, '#fff3dc', 0.6)}"/>`;
  },

  // Snowy hills with fir trees at dusk.
  snow(drawing, { ground, accent }) {
    // Flakes and firs share this generator. The flakes take their numbers first, then the far
    // firs, then the near ones, so a change to the order or the number of calls moves everything
    // after it.
    const random = seededRandom(ground);
    const hill = (height: number, colour: string) =>
      `<path d="M${-FAR} ${-height}${`q125-46 250 0t250 0`.repeat(FAR / 250)}V400H${-FAR}Z" fill="${colour}"/>`;
    const fir = (x: number, foot: number, size: number, colour: string) =>
      `<path transform="translate(${x} ${-foot}) scale(${size})" d="M0-150L26-100H14L40-52H22L54 0H-54L-22-52H-40L-14-100H-26Z" fill="${colour}" stroke="${colour}" stroke-width="6" stroke-linejoin="round"/>`;
    const firs = (foot: number, size: number, colour: string) =>
      [...Array(22).keys()]
        .map((index) => fir(-1000 + index * 95 + random() * 50, foot, size * (0.75 + random() * 0.5), colour))
        .join('');
    const flakes = [...Array(150).keys()]
      .map(() => `<circle cx="${Math.round(random() * 2000 - 1000)}" cy="${Math.round(-random() * 800 - 240)}" r="${(1.6 + random() * 3.2).toFixed(1)}"/>`)
      .join('');
    // Goes from far to near. Each hill is painted after its row of firs and hides most of their
    // feet: the far firs stand at 478, while the ridge in front of them swings around 500.
    return `${firs(478, 0.8, blend(accent, ground, 0.34))}${hill(500, blend(ground, '#ffffff', 0.55))}${firs(384, 1.25, blend(accent, ground, 0.68))}${hill(400, fade(drawing, blend(ground, '#ffffff', 0.62), blend(ground, '#ffffff', 0.4), 0))}<g fill="#ffffff" opacity="0.8">${flakes}</g>`;
  },

  // Strings of light bulbs that hang down the wall.
  lights(drawing, { accent }) {
    const random = seededRandom(accent);
    const glow = drawing.define(
      (id) =>
        `<radialGradient id="${id}"><stop offset="0" stop-color="#fffbe8"/><stop offset="0.2" stop-color="${accent}"/><stop offset="0.32" stop-color="${accent}" stop-opacity="0.34"/><stop offset="1" stop-color="${accent}" stop-opacity="0"/></radialGradient>`,
    );
    const strings = [...Array(32).keys()].map((index) => {
      const x = -960 + index * 62;
      const length = 200 + Math.round(random() * 440);
      // Places bulbs from the lower end upwards. A string of length 300 gets 5 bulbs, from y =
      // -740 to -972, and the wire continues above them to -1100.
      const bulbs = [...Array(Math.floor(length / 58)).keys()].map(
        (bulb) => `<circle cx="${x}" cy="${-1040 + length - bulb * 58}" r="${13 + Math.round(random() * 6)}" fill="url(#${glow})"/>`,
      );
      return `<path d="M${x}-1100V${-1040 + length}" stroke="${accent}" stroke-width="0.8" opacity="0.4"/>${bulbs.join('')}`;
    });
    return strings.join('');
  },
};

/** Draws the plain, dark foreground for white text. It covers `share` of the picture's height. */
export function drawGround(drawing: Drawing, { ground }: Cast, share: number) {
  const { x, y, width, height } = drawing.view;
  const top = y + height * (1 - share);
  // Builds a wavy upper edge from four offsets to `top`, where positive values are lower. The
  // shape ends 40 units below the view, which keeps its bottom edge out of sight.
  const slope = (left: number, first: number, second: number, right: number) =>
    `M${x} ${top + left}C${x + width * 0.28} ${top + first} ${x + width * 0.62} ${top + second} ${x + width} ${top + right}V${y + height + 40}H${x}Z`;
  drawing.shade(slope(-4, 40, -40, 4), '#1d1420', 0.3, 7);
  // The second shape starts 48 units lower at the left and 18 at the right, so the first one
  // remains visible as a lighter band along the edge.
  drawing.add(
    `<path d="${slope(-4, 40, -40, 4)}" fill="${blend(ground, '#ffffff', 0.16)}"/><path d="${slope(44, -4, 64, 22)}" fill="${fade(drawing, ground, blend(ground, '#0d0a14', 0.28), 0)}"/>`,
  );
}
