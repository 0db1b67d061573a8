import { blend, brightness, curve, type Point } from './geometry';

/** How a cloth catches light, and what is woven or printed on it. */
export type Fabric = {
  surface: 'matte' | 'satin' | 'leather' | 'knit' | 'cable' | 'rib' | 'denim' | 'linen';
  print?: Print;
  /** Second colour of the print. */
  printColour?: string;
};
export type Print = 'stripes' | 'pinstripes' | 'dots' | 'flowers' | 'check' | 'leopard';

/** A crease in the cloth: dark ones are valleys, light ones catch the light. */
export type Fold = { points: readonly Point[]; width: number; isLight?: boolean; strength?: number };

export type View = { x: number; y: number; width: number; height: number };

/** Collects the parts of one picture, back to front, and writes them as SVG. */
export class Drawing {
  private count = 0;
  private defs = '';
  private parts = '';

  constructor(
    readonly view: View,
    /** Moves every point: gives the figure its stance, and its clothes with it. */
    private readonly stance: (x: number, y: number) => readonly [number, number] = (x, y) => [x, y],
    /** Tells the parts of several drawings in one scene apart. */
    private readonly prefix = 'd',
  ) {}

  add(svg: string) {
    this.parts += svg;
  }

  define(svg: (id: string) => string): string {
    const id = `${this.prefix}${++this.count}`;
    this.defs += svg(id);
    return id;
  }

  line(points: readonly Point[], isClosed = true): string {
    return curve(
      points.map(([x, y, corner]): Point => [...this.stance(x, y), corner]),
      isClosed,
    );
  }

  /** A soft shade of a shape, such as the shadow on the floor. */
  shade(path: string, colour: string, opacity: number, blur: number) {
    this.add(`<path d="${path}" fill="${colour}" opacity="${opacity}" filter="url(#${this.blur(blur, path)})"/>`);
  }

  /**
   * Blurring is what takes time: the filter covers no more than the shape (its path given) and what
   * of it is in view.
   */
  blur(size: number, path: string): string {
    const numbers = path.match(/-?[\d.]+/g)!.map(Number);
    const xs = numbers.filter((_, index) => index % 2 === 0);
    const ys = numbers.filter((_, index) => index % 2 === 1);
    const { view } = this;
    const room = size * 3;
    const left = Math.max(Math.min(...xs) - room, view.x - room);
    const top = Math.max(Math.min(...ys) - room, view.y - room);
    const width = Math.min(Math.max(...xs) + room, view.x + view.width + room) - left;
    const height = Math.min(Math.max(...ys) + room, view.y + view.height + room) - top;
    if (width <= 0 || height <= 0) return 'none';
    return this.define(
      (name) =>
        `<filter id="${name}" filterUnits="userSpaceOnUse" x="${Math.floor(left)}" y="${Math.floor(top)}" width="${Math.ceil(width)}" height="${Math.ceil(height)}"><feGaussianBlur stdDeviation="${size}"/></filter>`,
    );
  }

  cloth(
    outline: readonly Point[],
    colour: string,
    fabric: Fabric,
    folds: readonly Fold[] = [],
    { depth = 1, edge = true }: { depth?: number; edge?: boolean } = {},
  ) {
    this.clothPath(this.line(outline), colour, fabric, folds, { depth, edge });
  }

  clothPath(
    path: string,
    colour: string,
    fabric: Fabric,
    folds: readonly Fold[] = [],
    { depth = 1, edge = true }: { depth?: number; edge?: boolean } = {},
  ) {
    const light = brightness(colour);
    // Black cloth shows its folds by what shines, white cloth by what is shaded.
    const dark = blend(colour, light > 0.75 ? '#6d6470' : '#120c14', light > 0.75 ? 0.62 : 0.72);
    const bright = blend(colour, '#fff8f0', light < 0.2 ? 0.42 : 0.62);
    const gloss = fabric.surface === 'satin' ? 1.9 : fabric.surface === 'leather' ? 2.4 : 1;
    const clip = this.define((id) => `<clipPath id="${id}"><path d="${path}"/></clipPath>`);
    const foldLines = (isLight: boolean) =>
      folds
        .filter((fold) => Boolean(fold.isLight) === isLight)
        .map(
          (fold) =>
            `<path d="${this.line(fold.points, false)}" stroke-width="${fold.width}" opacity="${fold.strength ?? 1}"/>`,
        )
        .join('');
    const isSmall = depth <= 0.5;
    const lights = foldLines(true);
    const darks = foldLines(false);
    const volume = this.volume(light > 0.75);
    const soft = isSmall ? '' : `filter="url(#${this.blur(3.2, path)})"`;
    this.add(
      `<path d="${path}" fill="${colour}"/><g clip-path="url(#${clip})">` +
        this.print(path, colour, fabric) +
        `<path d="${path}" fill="url(#${volume})"/>` +
        (isSmall
          ? `<path d="${path}" fill="none" stroke="${dark}" stroke-width="2" opacity="0.22"/>`
          : `<g fill="none" stroke="${dark}" stroke-linecap="round" ${soft}>` +
            `<path d="${path}" stroke-width="${8 * depth}" opacity="${light > 0.75 ? 0.3 : 0.36}"/>` +
            `<g opacity="${light > 0.75 ? 0.36 : 0.46}">${darks}</g></g>`) +
        (lights
          ? `<g fill="none" stroke="${bright}" stroke-linecap="round" ${soft} opacity="${Math.min((light < 0.25 ? 0.13 : 0.22) * gloss, 0.6)}">${lights}</g>`
          : '') +
        this.weave(path, colour, fabric) +
        `</g>` +
        (edge
          ? `<path d="${path}" fill="none" stroke="${dark}" stroke-width="0.5" opacity="0.4"/>`
          : ''),
    );
  }

  private volumes = new Map<boolean, string>();
  /** Light from the left: every part is a little darker on its far side. */
  private volume(isPale: boolean): string {
    const known = this.volumes.get(isPale);
    if (known) return known;
    const dark = isPale ? '#5a4f58' : '#0d070c';
    const id = this.define(
      (name) =>
        `<linearGradient id="${name}" x1="0" x2="1" y1="0" y2="0.12"><stop offset="0" stop-color="${dark}" stop-opacity="0.1"/><stop offset="0.16" stop-color="#fff" stop-opacity="0.05"/><stop offset="0.34" stop-color="#fff" stop-opacity="${isPale ? 0.3 : 0.11}"/><stop offset="0.6" stop-color="${dark}" stop-opacity="0.02"/><stop offset="1" stop-color="${dark}" stop-opacity="${isPale ? 0.2 : 0.3}"/></linearGradient>`,
    );
    this.volumes.set(isPale, id);
    return id;
  }

  private pattern(size: number, content: string, turn = 0, height = size): string {
    const id = this.define(
      (name) =>
        `<pattern id="${name}" width="${size}" height="${height}" patternUnits="userSpaceOnUse" patternTransform="rotate(${turn})">${content}</pattern>`,
    );
    return `url(#${id})`;
  }

  private patterns = new Map<string, string>();
  private print(path: string, colour: string, fabric: Fabric): string {
    if (!fabric.print) return '';
    const ink = fabric.printColour ?? blend(colour, brightness(colour) > 0.5 ? '#1d1a24' : '#ffffff', 0.8);
    const key = `${fabric.print}${ink}${colour}`;
    let fill = this.patterns.get(key);
    if (!fill) {
      fill = this.drawPrint(fabric.print, ink, colour);
      this.patterns.set(key, fill);
    }
    return `<path d="${path}" fill="${fill}"/>`;
  }

  private drawPrint(print: Print, ink: string, colour: string): string {
    switch (print) {
      case 'stripes':
        return this.pattern(13, `<rect width="13" height="4.6" fill="${ink}"/>`);
      case 'pinstripes':
        return this.pattern(7, `<rect width="0.7" height="7" fill="${ink}" opacity="0.75"/>`);
      case 'dots':
        return this.pattern(
          12,
          `<circle cx="3" cy="3" r="1.5" fill="${ink}"/><circle cx="9" cy="9" r="1.5" fill="${ink}"/>`,
        );
      case 'check':
        return this.pattern(
          20,
          `<rect width="20" height="7" fill="${ink}" opacity="0.34"/><rect width="7" height="20" fill="${ink}" opacity="0.34"/><rect x="13" width="0.9" height="20" fill="${ink}" opacity="0.6"/><rect y="13" width="20" height="0.9" fill="${ink}" opacity="0.6"/>`,
        );
      case 'leopard':
        return this.pattern(
          24,
          [
            [5, 6, 20],
            [17, 4, 120],
            [12, 15, 60],
            [3, 18, 200],
            [21, 18, 300],
          ]
            .map(
              ([x, y, turn]) =>
                `<g transform="translate(${x} ${y}) rotate(${turn})"><ellipse rx="2.2" ry="1.7" fill="${blend(colour, ink, 0.35)}"/><path d="M-3 .6C-3-2.6 0-3.2 2.4-2.2M2.9 0C2.6 2.4.4 2.9-1.2 2.5" fill="none" stroke="${ink}" stroke-width="1.5" stroke-linecap="round"/></g>`,
            )
            .join(''),
        );
      case 'flowers': {
        const heart = blend(ink, '#f4c66a', 0.6);
        const leaf = blend(blend(colour, ink, 0.5), '#5d7a58', 0.55);
        const flower = (x: number, y: number, size: number, turn: number) =>
          `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})"><path d="M0 5C3 7 5 10 3 13C0 11-1 8 0 5" fill="${leaf}"/>` +
          [0, 72, 144, 216, 288]
            .map((petal) => `<ellipse cy="-3.1" rx="1.9" ry="2.9" fill="${ink}" transform="rotate(${petal})"/>`)
            .join('') +
          `<circle r="1.3" fill="${heart}"/></g>`;
        return this.pattern(
          46,
          flower(10, 10, 1.05, 10) +
            flower(33, 17, 0.8, 130) +
            flower(17, 34, 0.75, 250) +
            flower(38, 38, 1, 40) +
            `<circle cx="25" cy="4" r="1" fill="${ink}"/><circle cx="4" cy="24" r="1" fill="${ink}"/><circle cx="28" cy="29" r="1" fill="${ink}"/>`,
          12,
        );
      }
    }
  }

  private weave(path: string, colour: string, { surface }: Fabric): string {
    const light = brightness(colour);
    const thread = light > 0.5 ? '#1b1410' : '#ffffff';
    const key = `${surface}${thread}`;
    let fill = this.patterns.get(key);
    if (!fill) {
      if (surface === 'knit') {
        fill = this.pattern(
          4,
          `<path d="M0 0.4L2 2.4L4 0.4" fill="none" stroke="${thread}" stroke-width="0.55" opacity="0.17"/>`,
          0,
          3,
        );
      } else if (surface === 'cable') {
        fill = this.pattern(
          22,
          `<g fill="none" stroke="${thread}" opacity="0.22"><path d="M6 0C6 5 14 5 14 11C14 17 6 17 6 22M14 0C14 5 6 5 6 11C6 17 14 17 14 22" stroke-width="1.5"/><path d="M1 0V22M19 0V22" stroke-width="0.8"/></g>`,
        );
      } else if (surface === 'rib') {
        fill = this.pattern(
          4.4,
          `<rect width="1.3" height="4.4" fill="${thread}" opacity="0.13"/><rect x="2.4" width="0.9" height="4.4" fill="#fff" opacity="0.08"/>`,
        );
      } else if (surface === 'denim') {
        fill = this.pattern(
          2.2,
          `<rect width="0.8" height="2.2" fill="#ffffff" opacity="0.07"/>`,
          -38,
        );
      } else if (surface === 'linen') {
        fill = this.pattern(
          3,
          `<rect width="0.5" height="3" fill="${thread}" opacity="0.05"/><rect width="3" height="0.5" fill="${thread}" opacity="0.05"/>`,
        );
      } else fill = '';
      this.patterns.set(key, fill);
    }
    return fill ? `<path d="${path}" fill="${fill}"/>` : '';
  }

  /** To be placed into another drawing. */
  content(): string {
    return `<defs>${this.defs}</defs>${this.parts}`;
  }

  /** Size in pixels; the view keeps its middle when the shapes differ. */
  svg(width: number, height: number): string {
    const { x, y, width: w, height: h } = this.view;
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${x} ${y} ${w} ${h}" preserveAspectRatio="xMidYMid slice">${this.content()}</svg>`;
  }
}
