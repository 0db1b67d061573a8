import { blend, brightness, curve, type Point, round } from './geometry';

/** Surface and pattern of a fabric. */
export type Fabric = {
  surface: 'matte' | 'satin' | 'leather' | 'knit' | 'cable' | 'rib' | 'denim' | 'linen';
  print?: Print;
  /** Colour of the print. The fabric itself has the garment's colour. */
  printColour?: string;
};
type Print = 'stripes' | 'pinstripes' | 'dots' | 'flowers' | 'check' | 'leopard';

/** A fold in the fabric, drawn as a dark line (a valley) or a light one (a ridge). */
export type Fold = {
  points: readonly Point[];
  width: number;
  isLight?: boolean;
  strength?: number;
};

export type View = { x: number; y: number; width: number; height: number };

const LAYERS = 5;

/**
 * Draws a line with soft edges. It consists of several overlapping strokes, which look like a blur filter at this size
 * but render eight times as fast.
 */
export function softLine(
  path: string,
  width: number,
  colour: string,
  opacity: number,
  blur: number,
): string {
  // A blur filter makes thin lines lighter, so reduce their opacity here, too.
  const peak = opacity * Math.min(width / (width + blur * 0.9), 1);
  const layer = 1 - (1 - peak) ** (1 / LAYERS);
  let lines = '';
  for (let step = LAYERS; step > 0; step--) {
    lines += `<path d="${path}" stroke-width="${(((width + blur * 3) * step) / LAYERS).toFixed(1)}"/>`;
  }
  return `<g fill="none" stroke="${colour}" stroke-opacity="${layer.toFixed(3)}" stroke-linecap="round" stroke-linejoin="round">${lines}</g>`;
}

/** Collects the parts of a picture from back to front and renders them as SVG. */
export class Drawing {
  private count = 0;
  private defs = '';
  private parts = '';

  constructor(
    readonly view: View,
    /** Moves every point, so that the body and its clothes get the same pose. */
    private readonly stance: (x: number, y: number) => readonly [number, number] = (x, y) => [x, y],
    /** Prefix for SVG ids. Drawings in the same scene need different prefixes. */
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

  /** Returns the position of a point after the pose is applied. */
  at(x: number, y: number): [x: number, y: number] {
    const [left, top] = this.stance(x, y);
    return [round(left), round(top)];
  }

  line(points: readonly Point[], isClosed = true): string {
    return curve(
      points.map(([x, y, corner]): Point => [...this.stance(x, y), corner]),
      isClosed,
    );
  }

  /** Draws the soft shadow of a shape, such as the shadow of a hem on the fabric below. */
  shade(path: string, colour: string, opacity: number, blur: number) {
    const layer = 1 - (1 - opacity) ** (1 / LAYERS);
    for (let step = LAYERS; step > 0; step--) {
      const width = Math.round(((blur * 3.4 * (step - 1)) / LAYERS) * 10) / 10;
      this.add(
        `<path d="${path}" fill="${colour}" fill-opacity="${layer.toFixed(3)}"${width ? ` stroke="${colour}" stroke-width="${width}" stroke-opacity="${layer.toFixed(3)}" stroke-linejoin="round"` : ''}/>`,
      );
    }
  }

  /** Draws a wide, very soft shadow under or behind an object. */
  cast(x: number, y: number, halfWidth: number, halfHeight: number, opacity: number) {
    const id = this.define(
      (name) =>
        `<radialGradient id="${name}"><stop offset="0" stop-color="#33282a" stop-opacity="${opacity}"/><stop offset="0.55" stop-color="#33282a" stop-opacity="${(opacity * 0.45).toFixed(2)}"/><stop offset="1" stop-color="#33282a" stop-opacity="0"/></radialGradient>`,
    );
    this.add(
      `<ellipse cx="${x}" cy="${y}" rx="${halfWidth}" ry="${halfHeight}" fill="url(#${id})"/>`,
    );
  }

  cloth(
    outline: readonly Point[],
    colour: string,
    fabric: Fabric,
    folds: readonly Fold[] = [],
    { depth = 1, edge = true }: { depth?: number; edge?: boolean } = {},
  ) {
    const path = this.line(outline);
    const light = brightness(colour);
    // Use weaker shadows on very light fabric, and weaker highlights on very dark fabric.
    const dark = blend(colour, light > 0.75 ? '#6d6470' : '#120c14', light > 0.75 ? 0.62 : 0.72);
    const bright = blend(colour, '#fff8f0', light < 0.2 ? 0.42 : 0.62);
    const gloss = fabric.surface === 'satin' ? 1.9 : fabric.surface === 'leather' ? 2.4 : 1;
    const clip = this.define((id) => `<clipPath id="${id}"><path d="${path}"/></clipPath>`);
    const isSmall = depth <= 0.5;
    const foldLines = (isLight: boolean) =>
      folds
        .filter((fold) => Boolean(fold.isLight) === isLight)
        .map((fold) => {
          const strength = isLight
            ? Math.min((light < 0.25 ? 0.13 : 0.22) * gloss, 0.6)
            : light > 0.75
              ? 0.36
              : 0.46;
          return softLine(
            this.line(fold.points, false),
            fold.width,
            isLight ? bright : dark,
            strength * (fold.strength ?? 1),
            isSmall ? 1 : 3.2,
          );
        })
        .join('');
    this.add(
      `<path d="${path}" fill="${colour}"/><g clip-path="url(#${clip})">` +
        this.print(path, colour, fabric) +
        `<path d="${path}" fill="url(#${this.volume(light > 0.75)})"/>` +
        (isSmall
          ? `<path d="${path}" fill="none" stroke="${dark}" stroke-width="2" stroke-opacity="0.22"/>`
          : softLine(path, 8 * depth, dark, light > 0.75 ? 0.3 : 0.36, 3.2)) +
        foldLines(false) +
        foldLines(true) +
        this.weave(path, colour, fabric) +
        `</g>` +
        (edge
          ? `<path d="${path}" fill="none" stroke="${dark}" stroke-width="0.5" opacity="0.4"/>`
          : ''),
    );
  }

  private volumes = new Map<boolean, string>();
  /** Returns the id of a gradient for light from the left, which makes the right side a little darker. */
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
    const ink =
      fabric.printColour ?? blend(colour, brightness(colour) > 0.5 ? '#1d1a24' : '#ffffff', 0.8);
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
          [[5, 6, 20], [17, 4, 120], [12, 15, 60], [3, 18, 200], [21, 18, 300]]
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
            .map(
              (petal) =>
                `<ellipse cy="-3.1" rx="1.9" ry="2.9" fill="${ink}" transform="rotate(${petal})"/>`,
            )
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

  /** Returns the SVG parts for use inside another drawing. */
  content(): string {
    return `<defs>${this.defs}</defs>${this.parts}`;
  }

  /** Renders the SVG in the given size in pixels. Crops the edges if `view` has another aspect ratio. */
  svg(width: number, height: number): string {
    const { x, y, width: w, height: h } = this.view;
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${x} ${y} ${w} ${h}" preserveAspectRatio="xMidYMid slice">${this.content()}</svg>`;
  }
}
