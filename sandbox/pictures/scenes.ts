import type { Scene } from '../world/pictureAddresses';
import { Drawing, type View } from './drawing';
import { stance } from './figure';
import { blend, dice } from './geometry';
import { drawHollow, drawPerson, turnOf, type Subject } from './productPicture';
import { CASTS, type Cast } from './sceneCasts';
import { drawStillLife } from './stillLife';

/** Seen from 0 to 900 from head to floor, as wide as the picture asked for. */
function viewFor(aspect: number, isStillLife: boolean): View {
  // Wide pictures come closer, so that people don't turn into a frieze.
  const height = isStillLife
    ? aspect > 1.2
      ? 330
      : 480
    : aspect > 1.6
      ? 430
      : aspect > 0.9
        ? 640
        : 970;
  const top = isStillLife
    ? aspect > 1.2
      ? -70
      : -150
    : aspect > 1.6
      ? 20
      : aspect > 0.9
        ? -30
        : -72;
  return { x: (-height * aspect) / 2, y: top, width: height * aspect, height };
}

function drawBackdrop(drawing: Drawing, cast: Cast, floorY: number, scale: number) {
  const { x, y, width, height } = drawing.view;
  const { wall, floor, accent, backdrop } = cast;
  const gradient = (from: string, to: string) =>
    drawing.define(
      (id) =>
        `<linearGradient id="${id}" x2="0.35" y2="1"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`,
    );
  const full = `x="${x}" width="${width}"`;
  drawing.add(
    `<rect ${full} y="${y}" height="${height}" fill="url(#${gradient(blend(wall, '#ffffff', 0.35), blend(wall, '#5a4638', 0.08))})"/>`,
  );
  if (backdrop === 'sea') {
    drawing.add(
      `<circle cx="${width * 0.2}" cy="${floorY - 430 * scale}" r="${92 * scale}" fill="${accent}" opacity="0.9"/>` +
        `<rect ${full} y="${floorY - 290 * scale}" height="${250 * scale}" fill="url(#${gradient(blend(wall, '#3b8a97', 0.55), blend(wall, '#3b8a97', 0.22))})"/>` +
        [0, 1, 2, 3, 4, 5]
          .map(
            (row) =>
              `<path d="M${x} ${floorY - (270 - row * 42) * scale}q${40 * scale} ${-6 * scale} ${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0t${80 * scale} 0" fill="none" stroke="#fff" stroke-width="${2 * scale}" opacity="0.4"/>`,
          )
          .join(''),
    );
    drawing.add(
      `<path d="M${x} ${floorY - 48 * scale}Q0 ${floorY - 80 * scale} ${x + width} ${floorY - 40 * scale}V${y + height}H${x}Z" fill="url(#${gradient(blend(floor, '#ffffff', 0.25), floor)})"/>`,
    );
    return;
  }
  drawing.add(
    `<rect ${full} y="${floorY}" height="${Math.max(y + height - floorY, 1)}" fill="url(#${gradient(floor, blend(floor, '#ffffff', 0.2))})"/>`,
  );
  const shade = blend(accent, wall, 0.25);
  if (backdrop === 'arch') {
    const [half, head] = [190 * scale, floorY - 640 * scale];
    drawing.add(
      `<path d="M${-half} ${floorY}V${head}A${half} ${half} 0 0 1 ${half} ${head}V${floorY}Z" fill="url(#${gradient(blend(accent, '#ffffff', 0.2), shade)})"/><path d="M${-half + 16 * scale} ${floorY}V${head}A${half - 16 * scale} ${half - 16 * scale} 0 0 1 ${half - 16 * scale} ${head}" fill="none" stroke="#ffffff" stroke-width="${1.5 * scale}" opacity="0.35"/>`,
    );
  } else if (backdrop === 'sun') {
    drawing.add(
      `<circle cx="${20 * scale}" cy="${floorY - 560 * scale}" r="${250 * scale}" fill="url(#${gradient(blend(accent, '#ffffff', 0.3), accent)})"/>`,
    );
  } else if (backdrop === 'panels') {
    [-250, -85, 80].forEach((left, index) =>
      drawing.add(
        `<rect x="${left * scale}" y="${floorY - (700 - index * 60) * scale}" width="${165 * scale}" height="${(700 - index * 60) * scale}" fill="${blend(accent, wall, 0.3 + index * 0.2)}"/>`,
      ),
    );
  } else if (backdrop === 'window') {
    // Afternoon light through a window that stands outside the picture.
    const pane = (left: number, top: number) =>
      `M${left * scale} ${floorY - top * scale}l${130 * scale} ${-60 * scale}v${-190 * scale}l${-130 * scale} ${60 * scale}Z`;
    drawing.add(
      `<path d="${pane(-240, 440)}${pane(-98, 506)}${pane(44, 572)}${pane(-240, 646)}${pane(-98, 712)}${pane(44, 778)}" fill="${blend(accent, '#ffffff', 0.4)}" opacity="0.5"/>`,
    );
    const stem = dice(cast.wall);
    for (let index = 0; index < 9; index++) {
      const [lx, ly, turn] = [
        (150 + stem() * 120) * scale,
        floorY - (260 + index * 62) * scale,
        -70 + stem() * 140,
      ];
      drawing.add(
        `<path transform="translate(${lx} ${ly}) rotate(${turn}) scale(${scale})" d="M0 0C26-22 74-20 104 0C72 18 28 20 0 0Z" fill="${blend(wall, '#6d5f49', 0.4)}" opacity="0.28"/>`,
      );
    }
  }
}

export function drawScene(brand: 'kestrine' | 'tovrin', scene: Scene, aspect: number): Drawing {
  const cast = CASTS[brand][scene];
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
      const inner = new Drawing(
        { x: -300, y: -300, width: 600, height: 600 },
        undefined,
        `s${index}x`,
      );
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
      const inner = new Drawing(
        { x: -300, y: 0, width: 600, height: 900 },
        undefined,
        `s${slot + shown}x`,
      );
      const { drawing: garment, colour } = subject(index);
      inner.add(
        `<path d="M0 128C0 112 10 108 8 96C6 86-8 88-7 97M-56 150L0 126L56 150" fill="none" stroke="#8d6f45" stroke-width="4" stroke-linecap="round"/>`,
      );
      drawHollow(inner, garment, colour);
      place(inner, slot * step, rail - 92, 1);
    }
    return drawing;
  }
  const crowd = aspect > 0.9 ? cast.people.length : Math.min(cast.people.length, 2);
  const places =
    crowd === 2 ? [-72, 92] : aspect > 1.6 ? [0, -width * 0.31, width * 0.31] : [0, -185, 185];
  for (let index = crowd - 1; index >= 0; index--) {
    const one = subject(index);
    const inner = new Drawing(
      { x: -300, y: -20, width: 600, height: 940 },
      stance(turnOf(one.seed, 'worn')),
      `s${index}x`,
    );
    inner.cast(4, 858, 130, 17, 0.4);
    drawPerson(inner, one, 'worn', cast.people[index]![2]);
    place(
      inner,
      places[index]!,
      index === 0 ? 0 : crowd === 2 ? -22 : -14,
      index === 0 ? 1 : 0.985,
    );
  }
  return drawing;
}
