/*
 * Holds the colours, backdrop and garments that `drawScene` looks up by brand and scene when its
 * caller passes no cast. Small helpers supply the usual values of a cut, so an entry names just
 * what differs. The first entry of a list does more than stand in front: its cut decides whether
 * the scene is a still life and how a wide picture of people is framed. The position of an entry
 * is also part of its seed in `drawScene`, so reordering a list can change poses and companion
 * clothes as well as places.
 */
import type { Scene } from '../world/pictureAddresses';
import type { GarmentDrawing } from './garments';

/**
 * The list of people must not be empty, because `drawScene` reads its first entry to choose the
 * kind of scene. Tall pictures have three places, in the order middle, left, right: a fourth
 * person would be left out, and a fourth object would have no x coordinate. Wide pictures show as
 * many people as fit, starting from the first, so the most important one belongs there. A rail
 * repeats its list from the start when it has more slots than clothes, so that list may have any
 * length above zero.
 */
export type Cast = {
  /**
   * Applies to the scene as a whole. `drawThings` deliberately gives `drawStillLife` no wall for
   * the single objects, since a background on each of their sheets would cover the backdrop and
   * the objects placed before it.
   */
  wall: string;
  /** Colour of the foreground in tall pictures. It must be dark, since white text is shown on it. */
  ground: string;
  /** Colour of the shape behind the people. With the backdrop "snow", the colour of the sky at the horizon. */
  accent: string;
  /**
   * Mostly scenery, but "rail" also changes the content: the garments then hang empty from a rail,
   * and no people are drawn. This is tested after the check for a still life, so a cast that
   * begins with a bag or gift card shows objects on a table whatever its backdrop. The scenery is
   * centred on the part of the picture meant for people or objects, not on the whole picture, and
   * stands on the floor or the table accordingly.
   */
  backdrop: 'arch' | 'sun' | 'window' | 'sea' | 'rail' | 'panels' | 'snow' | 'lights';
  /** Whether wide pictures have room for text in the right half instead of the left one. */
  hasRoomAtRight?: boolean;
  /** The people, the objects of a still life, or the clothes on a rail. The first person or object stands in front. */
  people: readonly (readonly [GarmentDrawing, colour: string, person: number])[];
};

/**
 * The argument is spread last, so its values replace the defaults one by one. `dress({ neck:
 * 'straps', sleeve: 'none', hem: 690, flare: 20, surface: 'satin' })` keeps only the cut and the
 * slim fit from here. A key given as undefined would replace its default too. `hem` is a y
 * coordinate on the figure, not a length: 660 ends 178 above the floor at 838, and a larger number
 * makes a longer dress.
 */
const dress = (more: Partial<GarmentDrawing>): GarmentDrawing => ({
  cut: 'dress',
  fit: 'slim',
  neck: 'v',
  sleeve: 'short',
  hem: 660,
  flare: 36,
  surface: 'matte',
  ...more,
});
/**
 * The fit also decides how the top is worn. With the default "regular", `drawPerson` draws the
 * pants first and lets the top hang over them down to its hem; with "slim" it tucks the top in at
 * 304 and draws the pants over it. An entry that switches to "slim" therefore loses its visible
 * hem on a person, though not on a rail, where the garment hangs alone. Entries needn't name
 * pants, because `drawPerson` adds matching ones.
 */
const top = (more: Partial<GarmentDrawing>): GarmentDrawing => ({
  cut: 'top',
  fit: 'regular',
  neck: 'crew',
  sleeve: 'long',
  hem: 390,
  surface: 'matte',
  ...more,
});
/**
 * The sleeve is left out on purpose: the drawing code takes "long" for a jacket that has none. The
 * hem turns the same cut into different garments, from cropped ones at 368 to 372, through the
 * default of 425, to coats at 640 to 665. Coats in the table also widen the fit and set a flare,
 * which has no default here. On a person, a plain top and pants are added beneath, so entries list
 * the jacket alone.
 */
const jacket = (more: Partial<GarmentDrawing>): GarmentDrawing => ({
  cut: 'jacket',
  fit: 'regular',
  hem: 425,
  surface: 'matte',
  ...more,
});
/**
 * Bags need no hem, fit or neck, because `drawStillLife` draws them from fixed outlines and takes
 * only the cut and surface from here. In a scene the first bag is shown at full size and the
 * others behind it at 0.74, so the same cut can appear twice in a list without looking like a
 * copy. Gift cards use another surface and are written out in the table.
 */
const bag = (cut: 'tote' | 'crossbody'): GarmentDrawing => ({ cut, surface: 'leather' });

/**
 * The nested `Record` makes the compiler demand an entry for each scene from both brands, so a new
 * scene has to be added twice. "knit-border" is excluded because it has a drawing function of its
 * own and shows no cast. The last number of an entry is an index into `MODELS` and is used without
 * a range check; the highest one here is 7, so shortening that list below eight would break
 * scenes. Zero is a real choice, as `drawPerson` falls back to a random person only when no number
 * is given. Still lifes and rails ignore the number, which is why theirs are all 0. Garments with
 * a print name its colour alongside.
 */
export const CASTS: Record<'kestrine' | 'tovrin', Record<Exclude<Scene, 'knit-border'>, Cast>> = {
  kestrine: {
    'new-season': {
      wall: '#7f93ba',
      ground: '#4d5f82',
      accent: '#f1cfc0',
      backdrop: 'snow',
      people: [
        [jacket({ fit: 'loose', hem: 665, flare: 22, details: ['tie'] }), '#c39a6b', 0],
        [
          jacket({ fit: 'loose', hem: 640, flare: 24, details: ['doubleBreasted', 'belt'] }),
          '#6e2836',
          3,
        ],
        [top({ neck: 'turtle', surface: 'cable', fit: 'loose', details: ['cuffs'] }), '#ece2cd', 4],
      ],
    },
    dresses: {
      wall: '#6b2438',
      ground: '#3a1420',
      accent: '#f3c98a',
      backdrop: 'lights',
      people: [
        [
          dress({
            neck: 'mock',
            sleeve: 'long',
            surface: 'satin',
            hem: 700,
            details: ['pleats', 'cuffs'],
          }),
          '#245a60',
          5,
        ],
        [
          dress({ sleeve: 'long', surface: 'satin', hem: 690, details: ['wrap', 'tie'] }),
          '#2b2930',
          7,
        ],
        [
          dress({ neck: 'straps', sleeve: 'none', hem: 690, flare: 20, surface: 'satin' }),
          '#d9b3a6',
          1,
        ],
      ],
    },
    linen: {
      wall: '#e9e0cf',
      ground: '#6d5a3f',
      accent: '#f7efdd',
      backdrop: 'window',
      people: [
        [
          dress({
            neck: 'shirt',
            sleeve: 'elbow',
            hem: 640,
            flare: 24,
            fit: 'regular',
            surface: 'linen',
            details: ['buttons', 'belt'],
          }),
          '#c27650',
          2,
        ],
        [
          top({
            neck: 'shirt',
            fit: 'loose',
            hem: 405,
            surface: 'linen',
            details: ['buttons', 'patchPockets', 'cuffs'],
          }),
          '#f7f6f3',
          1,
        ],
        [jacket({ fit: 'loose', surface: 'linen' }), '#9cab93', 5],
      ],
    },
    denim: {
      wall: '#cdd5dc',
      ground: '#34465f',
      accent: '#7d95ad',
      backdrop: 'arch',
      people: [
        [{ cut: 'pants', leg: 'wide', surface: 'denim' }, '#34465f', 3],
        [{ cut: 'pants', leg: 'straight', surface: 'denim' }, '#6788aa', 0],
        [{ cut: 'pants', leg: 'straight', surface: 'denim' }, '#ebe3d3', 4],
      ],
    },
    knitwear: {
      wall: '#d6d2c8',
      ground: '#4b5744',
      accent: '#a5ad98',
      backdrop: 'sun',
      people: [
        [top({ neck: 'turtle', surface: 'cable', fit: 'loose', details: ['cuffs'] }), '#9cab93', 5],
        [top({ surface: 'knit', details: ['cuffs'] }), '#bd9263', 1],
        [top({ neck: 'v', surface: 'knit', details: ['buttons', 'cuffs'] }), '#6e2836', 6],
      ],
    },
    tailoring: {
      wall: '#d3cfcb',
      ground: '#3f3a3a',
      accent: '#8d8580',
      backdrop: 'panels',
      hasRoomAtRight: true,
      people: [
        [jacket({ details: ['doubleBreasted'] }), '#4a4a50', 2],
        [jacket({}), '#f2ecdf', 4], [jacket({}), '#bd9263', 7],
      ],
    },
    outerwear: {
      wall: '#a9b9cf',
      ground: '#46566f',
      accent: '#f3e3d6',
      backdrop: 'snow',
      people: [
        [
          jacket({ fit: 'loose', hem: 640, flare: 24, details: ['doubleBreasted', 'belt'] }),
          '#d8c6a8',
          4,
        ],
        [jacket({ fit: 'loose', hem: 665, flare: 22, details: ['tie'] }), '#2d3a35', 0],
        [jacket({ fit: 'loose', hem: 400, surface: 'satin', details: ['quilted'] }), '#8d5a3c', 6],
      ],
    },
    swim: {
      wall: '#cfe0e0',
      ground: '#2d6470',
      accent: '#f4c98d',
      backdrop: 'sea',
      people: [
        [{ cut: 'swimsuit', surface: 'satin', details: ['belt'] }, '#29344f', 3],
        [{ cut: 'bikini', surface: 'satin', print: 'dots', printColour: '#f7efe2' }, '#a34f3a', 1],
        [{ cut: 'swimsuit', surface: 'satin' }, '#245a60', 5],
      ],
    },
    accessories: {
      wall: '#ddd0c1',
      ground: '#5f3f2b',
      accent: '#b78d6c',
      backdrop: 'arch',
      people: [
        [bag('tote'), '#94552f', 0], [bag('crossbody'), '#2f4a3c', 0],
        [bag('crossbody'), '#6e2836', 0],
      ],
    },
    sale: {
      wall: '#e4d6d0',
      ground: '#6b1f33',
      accent: '#8f2f3c',
      backdrop: 'rail',
      people: [
        [jacket({}), '#bd9263', 0],
        [dress({ details: ['wrap', 'tie'] }), '#6e2836', 0],
        [top({ neck: 'shirt', details: ['buttons'], surface: 'linen' }), '#f2ecdf', 0],
        [top({ surface: 'knit' }), '#2f4a3c', 0],
        [dress({ neck: 'straps', sleeve: 'none', surface: 'satin', flare: 18 }), '#c99a98', 0],
      ],
    },
    members: {
      wall: '#cbbfae',
      ground: '#2b4438',
      accent: '#efe4cf',
      backdrop: 'sun',
      people: [
        [
          dress({ neck: 'straps', sleeve: 'none', hem: 690, flare: 20, surface: 'satin' }),
          '#2f4a3c',
          7,
        ],
        [jacket({}), '#232127', 2],
        [dress({ neck: 'square', sleeve: 'cap', hem: 590, flare: 4 }), '#6e2836', 4],
      ],
    },
    'gift-cards': {
      wall: '#d8d2c4',
      ground: '#2f4a3c',
      accent: '#9aa791',
      backdrop: 'arch',
      people: [[{ cut: 'giftcard', surface: 'matte' }, '#2f4a3c', 0]],
    },
  },
  tovrin: {
    'new-season': {
      wall: '#a78be6',
      ground: '#5a3fa8',
      accent: '#ffc9d6',
      backdrop: 'snow',
      people: [
        [
          jacket({ fit: 'oversized', hem: 372, surface: 'satin', details: ['quilted'] }),
          '#f0a3be',
          1,
        ],
        [
          top({ neck: 'turtle', fit: 'loose', surface: 'cable', details: ['cuffs'] }),
          '#f5e4a4',
          2,
        ],
        [top({ fit: 'oversized', hem: 396, details: ['hood', 'cuffs', 'pockets'] }), '#ee8a4b', 4],
      ],
    },
    dresses: {
      wall: '#c23a80',
      ground: '#8a1250',
      accent: '#ffd9a0',
      backdrop: 'lights',
      people: [
        [
          dress({ neck: 'square', sleeve: 'puff', hem: 510, flare: 52, details: ['tiers'] }),
          '#f0a3be',
          5,
        ],
        [
          dress({ neck: 'square', sleeve: 'none', hem: 650, flare: 6, surface: 'satin' }),
          '#b8283a',
          4,
        ],
        [
          dress({
            neck: 'straps',
            sleeve: 'none',
            hem: 530,
            flare: 44,
            print: 'flowers',
            printColour: '#4d78b8',
            details: ['ruffle'],
          }),
          '#f5e4a4',
          0,
        ],
      ],
    },
    linen: {
      wall: '#f6ead0',
      ground: '#7b6420',
      accent: '#fdf8ea',
      backdrop: 'window',
      people: [
        [
          top({
            neck: 'shirt',
            fit: 'loose',
            hem: 352,
            surface: 'linen',
            details: ['buttons', 'cuffs'],
          }),
          '#f7f6f3',
          7,
        ],
        [
          dress({
            neck: 'shirt',
            fit: 'regular',
            hem: 540,
            flare: 18,
            surface: 'linen',
            details: ['buttons'],
          }),
          '#a8b36f',
          2,
        ],
        [
          top({
            neck: 'square',
            sleeve: 'puff',
            fit: 'slim',
            hem: 350,
            print: 'check',
            printColour: '#ffffff',
          }),
          '#b9dcc7',
          1,
        ],
      ],
    },
    denim: {
      wall: '#bcd3ec',
      ground: '#27407e',
      accent: '#f6b7c6',
      backdrop: 'sun',
      people: [
        [{ cut: 'pants', leg: 'wide', surface: 'denim' }, '#6788aa', 4],
        [{ cut: 'pants', leg: 'flared', hem: 815, surface: 'denim' }, '#34465f', 2],
        [{ cut: 'pants', leg: 'straight', surface: 'denim', details: ['rips'] }, '#a3bdd3', 7],
      ],
    },
    knitwear: {
      wall: '#f5d9bd',
      ground: '#9a3f12',
      accent: '#ee8a4b',
      backdrop: 'panels',
      people: [
        [
          top({ neck: 'v', surface: 'knit', hem: 350, details: ['buttons', 'cuffs'] }),
          '#f0a3be',
          1,
        ],
        [
          top({ fit: 'oversized', neck: 'mock', hem: 374, details: ['zip', 'cuffs'] }),
          '#2f51a8',
          5,
        ],
        [top({ neck: 'turtle', fit: 'slim', surface: 'rib' }), '#232127', 2],
      ],
    },
    tailoring: {
      wall: '#d5d3df',
      ground: '#4a3f78',
      accent: '#a99fc8',
      backdrop: 'panels',
      people: [
        [jacket({ fit: 'oversized', hem: 432 }), '#c9b8dd', 4],
        [jacket({ fit: 'oversized', hem: 432 }), '#232127', 5],
        [jacket({ fit: 'oversized', hem: 432 }), '#b3b1b0', 0],
      ],
    },
    outerwear: {
      wall: '#8fd0d6',
      ground: '#1f5a4c',
      accent: '#fff0c9',
      backdrop: 'snow',
      hasRoomAtRight: true,
      people: [
        [
          jacket({ fit: 'oversized', hem: 372, surface: 'satin', details: ['quilted'] }),
          '#f0a3be',
          1,
        ],
        [
          jacket({ fit: 'oversized', hem: 372, surface: 'satin', details: ['quilted'] }),
          '#2f51a8',
          2,
        ],
        [jacket({ hem: 368, surface: 'leather', details: ['zip'] }), '#232127', 5],
      ],
    },
    swim: {
      wall: '#bfe6ec',
      ground: '#0f6678',
      accent: '#f7945e',
      backdrop: 'sea',
      people: [
        [{ cut: 'bikini', surface: 'matte', print: 'check', printColour: '#ffffff' }, '#b8283a', 7],
        [{ cut: 'swimsuit', surface: 'satin' }, '#ee8a4b', 4],
        [
          { cut: 'bikini', surface: 'satin', print: 'leopard', printColour: '#33231b' },
          '#d9b27c',
          2,
        ],
      ],
    },
    accessories: {
      wall: '#f7dbe3',
      ground: '#a8275a',
      accent: '#b9dcc7',
      backdrop: 'sun',
      people: [
        [bag('crossbody'), '#b8283a', 0], [bag('tote'), '#a8b36f', 0],
        [bag('crossbody'), '#c9b8dd', 0],
      ],
    },
    sale: {
      wall: '#f7b6a6',
      ground: '#b8283a',
      accent: '#b8283a',
      backdrop: 'rail',
      people: [
        [
          jacket({ fit: 'oversized', hem: 372, surface: 'satin', details: ['quilted'] }),
          '#2f51a8',
          0,
        ],
        [
          top({ sleeve: 'short', print: 'stripes', printColour: '#d9694f', hem: 370 }),
          '#f5e4a4',
          0,
        ],
        [dress({ neck: 'square', sleeve: 'puff', hem: 510, flare: 50 }), '#c9b8dd', 0],
        [top({ fit: 'oversized', details: ['hood', 'cuffs'] }), '#f0a3be', 0],
        [top({ neck: 'v', surface: 'knit', details: ['buttons'] }), '#a8b36f', 0],
      ],
    },
    members: {
      wall: '#cfc3ea',
      ground: '#5b2f9a',
      accent: '#f5e4a4',
      backdrop: 'sun',
      people: [
        [
          dress({ neck: 'square', sleeve: 'none', hem: 650, flare: 6, surface: 'satin' }),
          '#cf3f7f',
          1,
        ],
        [
          top({ neck: 'sweetheart', sleeve: 'none', fit: 'slim', hem: 346, surface: 'satin' }),
          '#232127',
          7,
        ],
        [jacket({ fit: 'oversized', hem: 432 }), '#f5e4a4', 5],
      ],
    },
    'gift-cards': {
      wall: '#fbe2ea',
      ground: '#a12a62',
      accent: '#c9b8dd',
      backdrop: 'sun',
      people: [[{ cut: 'giftcard', surface: 'matte' }, '#f0a3be', 0]],
    },
  },
};
