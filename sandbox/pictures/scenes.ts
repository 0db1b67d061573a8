import type { Scene } from '../world/pictureAddresses';
import { Drawing, type View } from './drawing';
import { stance } from './figure';
import type { GarmentDrawing } from './garments';
import { blend, dice } from './geometry';
import { drawHollow, drawPerson, turnOf, type Subject } from './productPicture';
import { drawStillLife } from './stillLife';

type Cast = {
  wall: string;
  floor: string;
  /** The shape behind the people. */
  accent: string;
  backdrop: 'arch' | 'sun' | 'window' | 'sea' | 'rail' | 'panels';
  /** First in the middle, the others beside it. */
  people: readonly (readonly [GarmentDrawing, colour: string, person: number])[];
};

const dress = (more: Partial<GarmentDrawing>): GarmentDrawing => ({ cut: 'dress', fit: 'slim', neck: 'v', sleeve: 'short', hem: 660, flare: 36, surface: 'matte', ...more });
const top = (more: Partial<GarmentDrawing>): GarmentDrawing => ({ cut: 'top', fit: 'regular', neck: 'crew', sleeve: 'long', hem: 390, surface: 'matte', ...more });
const jacket = (more: Partial<GarmentDrawing>): GarmentDrawing => ({ cut: 'jacket', fit: 'regular', hem: 425, surface: 'matte', ...more });
const bag = (cut: 'tote' | 'crossbody'): GarmentDrawing => ({ cut, surface: 'leather' });

const SCENES: Record<'kestrine' | 'tovrin', Record<Scene, Cast>> = {
  kestrine: {
    'new-season': {
      wall: '#d9cdbd', floor: '#c9bba8', accent: '#b98f6b', backdrop: 'arch',
      people: [[jacket({ fit: 'loose', hem: 665, flare: 22, details: ['tie'] }), '#c39a6b', 0], [dress({ print: 'flowers', details: ['wrap', 'tie'], printColour: '#f1dccb' }), '#6e2836', 3], [top({ neck: 'turtle', surface: 'cable', fit: 'loose', details: ['cuffs'] }), '#ece2cd', 4]],
    },
    dresses: {
      wall: '#e3d5cd', floor: '#d4c3b9', accent: '#c99a8d', backdrop: 'panels',
      people: [[dress({ neck: 'mock', sleeve: 'long', surface: 'satin', hem: 700, details: ['pleats', 'cuffs'] }), '#245a60', 5], [dress({ print: 'dots', sleeve: 'elbow', hem: 610, details: ['belt'], printColour: '#f6efe4' }), '#29344f', 7], [dress({ neck: 'straps', sleeve: 'none', hem: 690, flare: 20, surface: 'satin' }), '#d9b3a6', 1]],
    },
    linen: {
      wall: '#e9e0cf', floor: '#dccfb8', accent: '#f7efdd', backdrop: 'window',
      people: [[dress({ neck: 'shirt', sleeve: 'elbow', hem: 640, flare: 24, fit: 'regular', surface: 'linen', details: ['buttons', 'belt'] }), '#c27650', 2], [top({ neck: 'shirt', fit: 'loose', hem: 405, surface: 'linen', details: ['buttons', 'patchPockets', 'cuffs'] }), '#f7f6f3', 1], [jacket({ fit: 'loose', surface: 'linen' }), '#9cab93', 5]],
    },
    denim: {
      wall: '#cdd5dc', floor: '#b9c3cc', accent: '#7d95ad', backdrop: 'arch',
      people: [[{ cut: 'pants', leg: 'wide', surface: 'denim' }, '#34465f', 3], [{ cut: 'pants', leg: 'straight', surface: 'denim' }, '#6788aa', 0], [{ cut: 'pants', leg: 'straight', surface: 'denim' }, '#ebe3d3', 4]],
    },
    knitwear: {
      wall: '#d6d2c8', floor: '#c6c1b4', accent: '#a5ad98', backdrop: 'sun',
      people: [[top({ neck: 'turtle', surface: 'cable', fit: 'loose', details: ['cuffs'] }), '#9cab93', 5], [top({ surface: 'knit', details: ['cuffs'] }), '#bd9263', 1], [top({ neck: 'v', surface: 'knit', details: ['buttons', 'cuffs'] }), '#6e2836', 6]],
    },
    tailoring: {
      wall: '#d3cfcb', floor: '#bfbab5', accent: '#8d8580', backdrop: 'panels',
      people: [[jacket({ details: ['doubleBreasted'] }), '#4a4a50', 2], [jacket({}), '#f2ecdf', 4], [jacket({}), '#bd9263', 7]],
    },
    outerwear: {
      wall: '#c9ced0', floor: '#b4babd', accent: '#96a0a3', backdrop: 'window',
      people: [[jacket({ fit: 'loose', hem: 640, flare: 24, details: ['doubleBreasted', 'belt'] }), '#d8c6a8', 4], [jacket({ fit: 'loose', hem: 665, flare: 22, details: ['tie'] }), '#2d3a35', 0], [jacket({ fit: 'loose', hem: 400, surface: 'satin', details: ['quilted'] }), '#8d5a3c', 6]],
    },
    swim: {
      wall: '#cfe0e0', floor: '#ead9bb', accent: '#f4c98d', backdrop: 'sea',
      people: [[{ cut: 'swimsuit', surface: 'satin', details: ['belt'] }, '#29344f', 3], [{ cut: 'bikini', surface: 'satin', print: 'dots', printColour: '#f7efe2' }, '#a34f3a', 1], [{ cut: 'swimsuit', surface: 'satin' }, '#245a60', 5]],
    },
    accessories: {
      wall: '#ddd0c1', floor: '#cdbda9', accent: '#b78d6c', backdrop: 'arch',
      people: [[bag('tote'), '#94552f', 0], [bag('crossbody'), '#2f4a3c', 0], [bag('crossbody'), '#6e2836', 0]],
    },
    sale: {
      wall: '#e4d6d0', floor: '#d2c0b8', accent: '#8f2f3c', backdrop: 'rail',
      people: [[jacket({}), '#bd9263', 0], [dress({ details: ['wrap', 'tie'] }), '#6e2836', 0], [top({ neck: 'shirt', details: ['buttons'], surface: 'linen' }), '#f2ecdf', 0], [top({ surface: 'knit' }), '#2f4a3c', 0], [dress({ neck: 'straps', sleeve: 'none', surface: 'satin', flare: 18 }), '#c99a98', 0]],
    },
    members: {
      wall: '#cbbfae', floor: '#b9ab97', accent: '#efe4cf', backdrop: 'sun',
      people: [[dress({ neck: 'straps', sleeve: 'none', hem: 690, flare: 20, surface: 'satin' }), '#2f4a3c', 7], [jacket({}), '#232127', 2], [dress({ neck: 'square', sleeve: 'cap', hem: 590, flare: 4 }), '#6e2836', 4]],
    },
    'gift-cards': {
      wall: '#d8d2c4', floor: '#c7c0af', accent: '#9aa791', backdrop: 'arch',
      people: [[{ cut: 'giftcard', surface: 'matte' }, '#2f4a3c', 0]],
    },
  },
  tovrin: {
    'new-season': {
      wall: '#f3c9d3', floor: '#eab4c2', accent: '#f7e6a6', backdrop: 'sun',
      people: [[top({ fit: 'oversized', hem: 396, details: ['hood', 'cuffs', 'pockets'] }), '#c9b8dd', 1], [dress({ neck: 'straps', sleeve: 'none', hem: 530, flare: 44, print: 'flowers', printColour: '#e2758c', details: ['ruffle'] }), '#f7f6f3', 2], [top({ sleeve: 'short', fit: 'loose', hem: 384, details: ['graphic'] }), '#f5e4a4', 4]],
    },
    dresses: {
      wall: '#dccdee', floor: '#cbb9e2', accent: '#f6dfe6', backdrop: 'arch',
      people: [[dress({ neck: 'square', sleeve: 'puff', hem: 510, flare: 52, details: ['tiers'] }), '#f0a3be', 5], [dress({ neck: 'square', sleeve: 'none', hem: 650, flare: 6, surface: 'satin' }), '#b8283a', 4], [dress({ neck: 'straps', sleeve: 'none', hem: 530, flare: 44, print: 'flowers', printColour: '#4d78b8', details: ['ruffle'] }), '#f5e4a4', 0]],
    },
    linen: {
      wall: '#f6ead0', floor: '#ecdcb8', accent: '#fdf8ea', backdrop: 'window',
      people: [[top({ neck: 'shirt', fit: 'loose', hem: 352, surface: 'linen', details: ['buttons', 'cuffs'] }), '#f7f6f3', 7], [dress({ neck: 'shirt', fit: 'regular', hem: 540, flare: 18, surface: 'linen', details: ['buttons'] }), '#a8b36f', 2], [top({ neck: 'square', sleeve: 'puff', fit: 'slim', hem: 350, print: 'check', printColour: '#ffffff' }), '#b9dcc7', 1]],
    },
    denim: {
      wall: '#bcd3ec', floor: '#a6c1de', accent: '#f6b7c6', backdrop: 'sun',
      people: [[{ cut: 'pants', leg: 'wide', surface: 'denim' }, '#6788aa', 4], [{ cut: 'pants', leg: 'flared', hem: 815, surface: 'denim' }, '#34465f', 2], [{ cut: 'pants', leg: 'straight', surface: 'denim', details: ['rips'] }, '#a3bdd3', 7]],
    },
    knitwear: {
      wall: '#f5d9bd', floor: '#ebc7a4', accent: '#ee8a4b', backdrop: 'panels',
      people: [[top({ neck: 'v', surface: 'knit', hem: 350, details: ['buttons', 'cuffs'] }), '#f0a3be', 1], [top({ fit: 'oversized', neck: 'mock', hem: 374, details: ['zip', 'cuffs'] }), '#2f51a8', 5], [top({ neck: 'turtle', fit: 'slim', surface: 'rib' }), '#232127', 2]],
    },
    tailoring: {
      wall: '#d5d3df', floor: '#c3c0d0', accent: '#a99fc8', backdrop: 'panels',
      people: [[jacket({ fit: 'oversized', hem: 432 }), '#c9b8dd', 4], [jacket({ fit: 'oversized', hem: 432 }), '#232127', 5], [jacket({ fit: 'oversized', hem: 432 }), '#b3b1b0', 0]],
    },
    outerwear: {
      wall: '#c4dcd2', floor: '#aecabf', accent: '#f5e4a4', backdrop: 'sun',
      people: [[jacket({ fit: 'oversized', hem: 372, surface: 'satin', details: ['quilted'] }), '#f0a3be', 1], [jacket({ fit: 'oversized', hem: 372, surface: 'satin', details: ['quilted'] }), '#2f51a8', 2], [jacket({ hem: 368, surface: 'leather', details: ['zip'] }), '#232127', 5]],
    },
    swim: {
      wall: '#bfe6ec', floor: '#f5e0b2', accent: '#f7945e', backdrop: 'sea',
      people: [[{ cut: 'bikini', surface: 'matte', print: 'check', printColour: '#ffffff' }, '#b8283a', 7], [{ cut: 'swimsuit', surface: 'satin' }, '#ee8a4b', 4], [{ cut: 'bikini', surface: 'satin', print: 'leopard', printColour: '#33231b' }, '#d9b27c', 2]],
    },
    accessories: {
      wall: '#f7dbe3', floor: '#eec8d3', accent: '#b9dcc7', backdrop: 'sun',
      people: [[bag('crossbody'), '#b8283a', 0], [bag('tote'), '#a8b36f', 0], [bag('crossbody'), '#c9b8dd', 0]],
    },
    sale: {
      wall: '#f7b6a6', floor: '#efa08e', accent: '#b8283a', backdrop: 'rail',
      people: [[jacket({ fit: 'oversized', hem: 372, surface: 'satin', details: ['quilted'] }), '#2f51a8', 0], [top({ sleeve: 'short', print: 'stripes', printColour: '#d9694f', hem: 370 }), '#f5e4a4', 0], [dress({ neck: 'square', sleeve: 'puff', hem: 510, flare: 50 }), '#c9b8dd', 0], [top({ fit: 'oversized', details: ['hood', 'cuffs'] }), '#f0a3be', 0], [top({ neck: 'v', surface: 'knit', details: ['buttons'] }), '#a8b36f', 0]],
    },
    members: {
      wall: '#cfc3ea', floor: '#bcaedd', accent: '#f5e4a4', backdrop: 'sun',
      people: [[dress({ neck: 'square', sleeve: 'none', hem: 650, flare: 6, surface: 'satin' }), '#cf3f7f', 1], [top({ neck: 'sweetheart', sleeve: 'none', fit: 'slim', hem: 346, surface: 'satin' }), '#232127', 7], [jacket({ fit: 'oversized', hem: 432 }), '#f5e4a4', 5]],
    },
    'gift-cards': {
      wall: '#fbe2ea', floor: '#f4cfdb', accent: '#c9b8dd', backdrop: 'sun',
      people: [[{ cut: 'giftcard', surface: 'matte' }, '#f0a3be', 0]],
    },
  },
};

/** Seen from 0 to 900 from head to floor, as wide as the picture asked for. */
function viewFor(aspect: number, isStillLife: boolean): View {
  // Wide pictures come closer, so that people don't turn into a frieze.
  const height = isStillLife ? (aspect > 1.2 ? 330 : 480) : aspect > 1.6 ? 430 : aspect > 0.9 ? 640 : 970;
  const top = isStillLife ? (aspect > 1.2 ? -70 : -150) : aspect > 1.6 ? 20 : aspect > 0.9 ? -30 : -72;
  return { x: (-height * aspect) / 2, y: top, width: height * aspect, height };
}

function drawBackdrop(drawing: Drawing, cast: Cast, floorY: number, scale: number) {
  const { x, y, width, height } = drawing.view;
  const { wall, floor, accent, backdrop } = cast;
  const gradient = (from: string, to: string) =>
    drawing.define((id) => `<linearGradient id="${id}" x2="0.35" y2="1"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`);
  const full = `x="${x}" width="${width}"`;
  drawing.add(`<rect ${full} y="${y}" height="${height}" fill="url(#${gradient(blend(wall, '#ffffff', 0.35), blend(wall, '#5a4638', 0.08))})"/>`);
  if (backdrop === 'sea') {
    drawing.add(
      `<circle cx="${width * 0.2}" cy="${floorY - 430 * scale}" r="${92 * scale}" fill="${accent}" opacity="0.9"/>` +
        `<rect ${full} y="${floorY - 290 * scale}" height="${250 * scale}" fill="url(#${gradient(blend(wall, '#3b8a97', 0.55), blend(wall, '#3b8a97', 0.22))})"/>` +
        [0, 1, 2, 3, 4, 5].map((row) => `<path d="M${x} ${floorY - (270 - row * 42) * scale}q${40 * scale} ${-6 * scale} ${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0" fill="none" stroke="#fff" stroke-width="${2 * scale}" opacity="0.4"/>`).join(''),
    );
    drawing.add(`<path d="M${x} ${floorY - 48 * scale}Q0 ${floorY - 80 * scale} ${x + width} ${floorY - 40 * scale}V${y + height}H${x}Z" fill="url(#${gradient(blend(floor, '#ffffff', 0.25), floor)})"/>`);
    return;
  }
  drawing.add(`<rect ${full} y="${floorY}" height="${Math.max(y + height - floorY, 1)}" fill="url(#${gradient(floor, blend(floor, '#ffffff', 0.2))})"/>`);
  const shade = blend(accent, wall, 0.25);
  if (backdrop === 'arch') {
    const [half, head] = [190 * scale, floorY - 640 * scale];
    drawing.add(`<path d="M${-half} ${floorY}V${head}A${half} ${half} 0 0 1 ${half} ${head}V${floorY}Z" fill="url(#${gradient(blend(accent, '#ffffff', 0.2), shade)})"/><path d="M${-half + 16 * scale} ${floorY}V${head}A${half - 16 * scale} ${half - 16 * scale} 0 0 1 ${half - 16 * scale} ${head}" fill="none" stroke="#ffffff" stroke-width="${1.5 * scale}" opacity="0.35"/>`);
  } else if (backdrop === 'sun') {
    drawing.add(`<circle cx="${20 * scale}" cy="${floorY - 560 * scale}" r="${250 * scale}" fill="url(#${gradient(blend(accent, '#ffffff', 0.3), accent)})"/>`);
  } else if (backdrop === 'panels') {
    [-250, -85, 80].forEach((left, index) =>
      drawing.add(`<rect x="${left * scale}" y="${floorY - (700 - index * 60) * scale}" width="${165 * scale}" height="${(700 - index * 60) * scale}" fill="${blend(accent, wall, 0.3 + index * 0.2)}"/>`),
    );
  } else if (backdrop === 'window') {
    // Afternoon light through a window that stands outside the picture.
    const pane = (left: number, top: number) =>
      `M${left * scale} ${floorY - top * scale}l${130 * scale} ${-60 * scale}v${-190 * scale}l${-130 * scale} ${60 * scale}Z`;
    drawing.add(`<path d="${pane(-240, 440)}${pane(-98, 506)}${pane(44, 572)}${pane(-240, 646)}${pane(-98, 712)}${pane(44, 778)}" fill="${blend(accent, '#ffffff', 0.4)}" opacity="0.5"/>`);
    const stem = dice(cast.wall);
    for (let index = 0; index < 9; index++) {
      const [lx, ly, turn] = [(150 + stem() * 120) * scale, floorY - (260 + index * 62) * scale, -70 + stem() * 140];
      drawing.add(`<path transform="translate(${lx} ${ly}) rotate(${turn}) scale(${scale})" d="M0 0C26-22 74-20 104 0C72 18 28 20 0 0Z" fill="${blend(wall, '#6d5f49', 0.4)}" opacity="0.28"/>`);
    }
  }
}

export function drawScene(brand: 'kestrine' | 'tovrin', scene: Scene, aspect: number): Drawing {
  const cast = SCENES[brand][scene];
  const first = cast.people[0]![0].cut;
  const isStillLife = first === 'tote' || first === 'crossbody' || first === 'giftcard';
  const drawing = new Drawing(viewFor(aspect, isStillLife), undefined, 's');
  const { width } = drawing.view;
  const place = (content: Drawing, x: number, y: number, size: number) =>
    drawing.add(`<g transform="translate(${x} ${y}) scale(${size})">${content.content()}</g>`);
  const subject = (index: number): Subject => {
    const [garment, colour] = cast.people[index]!;
    return { seed: `${brand} ${scene} ${index}`, brand, drawing: garment, colour };
  };

  if (isStillLife) {
    drawBackdrop(drawing, cast, 172, 0.5);
    const places = cast.people.length === 1 ? [0] : width > 420 ? [-170, 170, 0] : [-92, 92, 0];
    [...cast.people.keys()].reverse().forEach((index, order) => {
      const inner = new Drawing({ x: -300, y: -300, width: 600, height: 600 }, undefined, `s${index}x`);
      drawStillLife(subject(index), 'worn', undefined, inner);
      const size = index === 0 ? 1 : 0.74;
      place(inner, places[order]!, 172 * (1 - size) - (index === 0 ? 0 : 8), size);
    });
    return drawing;
  }

  const floorY = 838;
  drawBackdrop(drawing, cast, floorY, 1);
  if (cast.backdrop === 'rail') {
    const rail = 76;
    drawing.add(
      `<g fill="none" stroke="#b58f55" stroke-linecap="round"><path d="M${-width / 2 - 10} ${rail}H${width / 2 + 10}" stroke-width="7"/><path d="M${-width / 2} ${rail - 1.8}H${width / 2}" stroke="#f0d9a8" stroke-width="1.6"/></g>`,
    );
    const step = 118;
    const shown = Math.ceil(width / step / 2);
    for (let slot = -shown; slot <= shown; slot++) {
      const index = (slot + cast.people.length * 20) % cast.people.length;
      const inner = new Drawing({ x: -300, y: 0, width: 600, height: 900 }, undefined, `s${slot + shown}x`);
      const { drawing: garment, colour } = subject(index);
      inner.add(`<path d="M0 128C0 112 10 108 8 96C6 86-8 88-7 97M-56 150L0 126L56 150" fill="none" stroke="#8d6f45" stroke-width="4" stroke-linecap="round"/>`);
      drawHollow(inner, garment, colour);
      place(inner, slot * step, rail - 92, 1);
    }
    return drawing;
  }
  const crowd = aspect > 0.9 ? cast.people.length : Math.min(cast.people.length, 2);
  const places = crowd === 2 ? [-72, 92] : aspect > 1.6 ? [0, -width * 0.31, width * 0.31] : [0, -185, 185];
  for (let index = crowd - 1; index >= 0; index--) {
    const one = subject(index);
    const inner = new Drawing({ x: -300, y: -20, width: 600, height: 940 }, stance(turnOf(one.seed, 'worn')), `s${index}x`);
    const dark = inner.define((id) => `<radialGradient id="${id}"><stop offset="0" stop-color="#2d201c" stop-opacity="0.4"/><stop offset="1" stop-color="#2d201c" stop-opacity="0"/></radialGradient>`);
    inner.add(`<ellipse cx="4" cy="858" rx="130" ry="17" fill="url(#${dark})"/>`);
    drawPerson(inner, one, 'worn', cast.people[index]![2]);
    place(inner, places[index]!, index === 0 ? 0 : crowd === 2 ? -22 : -14, index === 0 ? 1 : 0.985);
  }
  return drawing;
}
