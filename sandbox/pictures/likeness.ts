import sharp from 'sharp';

import type { ColourProduct, GarmentKind } from '../world';
import { Drawing } from './drawing';
import { COLUMNS, isSkin, type Item, itemOf, labOfHex, labPixels, type Look } from './items';
import { drawHollow, isStillLife } from './productPicture';
import { drawStillLife } from './stillLife';

type Known = { product: ColourProduct; look: Look };

const WIDTH = 132;
const HEIGHT = 198;

/** Returns the look of a product, drawn without a person or background. */
async function lookOfProduct({ style, colour }: ColourProduct): Promise<Look> {
  const { drawing: garment, brand, id } = style;
  const drawing = new Drawing({ x: -300, y: -20, width: 600, height: 900 });
  if (isStillLife(garment)) {
    drawStillLife({ seed: id, brand, drawing: garment, colour: colour.hex }, 'worn', undefined, drawing);
  } else {
    drawHollow(drawing, garment, colour.hex);
  }
  const picture = Buffer.from(drawing.svg(WIDTH, HEIGHT));
  const data = await sharp(picture).ensureAlpha().raw().toBuffer();
  const inside: number[] = [];
  for (let pixel = 0; pixel < WIDTH * HEIGHT; pixel++) if (data[pixel * 4 + 3]! > 200) inside.push(pixel);
  return itemOf({ width: WIDTH, height: HEIGHT, lab: labPixels(data, 4) }, inside).look;
}

/** Draws a style in its first colour, and calculates the looks of its other colours from the fabric colours. */
async function looksOfStyle(products: readonly [ColourProduct, ...ColourProduct[]]): Promise<Known[]> {
  const look = await lookOfProduct(products[0]);
  const drawn = labOfHex(products[0].colour.hex);
  return products.map((product) => {
    const cloth = labOfHex(product.colour.hex);
    const [light, a, b] = look.colour.map((value, channel) => value + cloth[channel]! - drawn[channel]!);
    return { product, look: { ...look, colour: [light!, a!, b!] } };
  });
}

export async function lookAt(products: readonly ColourProduct[]): Promise<Known[]> {
  const known: Promise<Known[]>[] = [];
  for (const style of new Set(products.map((product) => product.style))) {
    const [first, ...others] = products.filter((product) => product.style === style);
    if (first) known.push(looksOfStyle([first, ...others]));
    // Let the server handle other requests in between.
    await new Promise(setImmediate);
  }
  return (await Promise.all(known)).flat();
}

/** Returns how much two looks differ in shape, in colour (`tone`), and overall (`all`). */
function compare(one: Look, other: Look): { shape: number; tone: number; all: number } {
  // If the picture shows only the upper part of a garment, compare it with the upper part of the other garment.
  const isShort = one.isCutBelow && one.proportion < other.proportion;
  const seen = isShort ? Math.exp(one.proportion - other.proportion) : 1;
  let shape = isShort ? 0.1 : Math.abs(one.proportion - other.proportion);
  one.outline.forEach((share, cell) => {
    const row = Math.floor(Math.floor(cell / COLUMNS) * seen);
    shape += (3.5 * Math.abs(share - other.outline[row * COLUMNS + (cell % COLUMNS)]!)) / one.outline.length;
  });
  const [light, a, b] = one.colour.map((value, channel) => value - other.colour[channel]!) as [number, number, number];
  const apart = Math.hypot(0.75 * light, a, b);
  const pattern = 0.03 * Math.abs(one.spread - other.spread);
  return {
    shape,
    // Brightness counts less than hue, since a print changes the brightness of a fabric more than its hue.
    tone: 2 * (1 - Math.exp(-Math.hypot(0.4 * light, a, b) / 20)) + pattern / 3,
    all: shape + 1.7 * (1 - Math.exp(-apart / 8.4)) + pattern,
  };
}

const TOPS: readonly GarmentKind[] = ['blouse', 'tshirt', 'knit', 'sweatshirt'];
const JACKETS: readonly GarmentKind[] = ['coat', 'blazer'];
const TROUSERS: readonly GarmentKind[] = ['pants', 'jeans'];

const average = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

/** Guesses the kind of garment from its outline. The limits were tuned with photos, not with our own drawings. */
function kindsOfShape({ outline, proportion }: Look): readonly GarmentKind[] {
  const rows = Array.from({ length: outline.length / COLUMNS }, (_, row) =>
    outline.slice(row * COLUMNS, (row + 1) * COLUMNS),
  );
  const widths = rows.map(average);
  const sides = (part: typeof rows) => average(part.flatMap((row) => [row[0]!, row[COLUMNS - 1]!]));
  const betweenLegs = average(
    rows.slice(7).map((row) => {
      const [left, middle, right] = [row.slice(0, 3), row.slice(3, 5), row.slice(5)];
      return Math.max(0, Math.min(Math.max(...left), Math.max(...right)) - Math.min(...middle));
    }),
  );
  const waist = Math.max(
    ...[2, 3, 4, 5, 6, 7, 8].map(
      (row) => Math.min(Math.max(...widths.slice(0, row)), Math.max(...widths.slice(row + 1))) - widths[row]!,
    ),
  );
  const isLong = proportion > 0.5;
  const widensDownwards = sides(rows.slice(0, 5)) < 0.2 && sides(rows.slice(8)) > 0.5 && waist < 0.05;
  const hasHandle = !isLong && Math.max(...widths.slice(0, 3)) < 0.35;

  // Tops with spread sleeves can be as wide as bags, but are narrower below the sleeves.
  if ((proportion < 0.03 && sides(rows.slice(8)) > 0.2) || hasHandle) return ['bag'];
  if (betweenLegs > (isLong ? 0.1 : 0.35) && proportion > 0.2) return TROUSERS;
  if (widensDownwards) return betweenLegs > 0.05 && !isLong ? ['shorts'] : ['skirt'];
  if (!isLong) return [...TOPS, ...JACKETS];
  const upper = average(widths.slice(0, 3));
  // Trousers with closed legs are widest at the top and narrow at the ankles.
  return proportion > 0.72 && upper > 0.86 && widths.at(-1)! < upper ? TROUSERS : ['dress'];
}

/** Kinds that are easily confused count as one group. */
const GROUPS: readonly (readonly GarmentKind[])[] = [
  TOPS,
  TROUSERS,
  ['dress'],
  ['coat'],
  ['blazer'],
  ['skirt'],
  ['shorts'],
  ['swimwear'],
  ['bag'],
  ['scarf'],
];
const FOR_LEGS: readonly GarmentKind[] = [...TROUSERS, 'skirt', 'shorts'];
/** Maximum difference in shape between garments of the same cut. */
const SAME_SHAPE = 0.25;
/** Penalty for products of a kind that doesn't fit the outline. */
const UNLIKELY = 1;
const groupOf = ({ product }: Known) => GROUPS.findIndex((kinds) => kinds.includes(product.style.kind));

/** Sorts products by similarity to a look: the most likely kind of garment comes first, sorted by colour and shape. */
export function mostAlike(look: Look, known: readonly Known[]): ColourProduct[] {
  const compared = known.map((one) => ({ one, ...compare(look, one.look) }));
  const certain = look.kinds ?? (look.isForLegs ? FOR_LEGS : undefined);
  const isFamiliar = compared.some(({ shape }) => shape < SAME_SHAPE);
  const likely = look.isCutBelow || isFamiliar ? undefined : kindsOfShape(look);
  const votes = new Map<number, number>();
  compared
    .filter(({ one }) => !certain || certain.includes(one.product.style.kind))
    .map(({ one, all, shape }) => {
      const isLikely = !likely || likely.includes(one.product.style.kind);
      return { one, distance: all + shape / 2 + (isLikely ? 0 : UNLIKELY) };
    })
    .toSorted((a, b) => a.distance - b.distance)
    .slice(0, 3)
    .forEach(({ one }, place) => votes.set(groupOf(one), (votes.get(groupOf(one)) ?? 0) + 1 / (place + 1)));
  const [kind] = [...votes].sort(([, a], [, b]) => b - a)[0] ?? [];
  const rank = ({ one, shape, tone }: (typeof compared)[number]) =>
    tone + shape / 3 + (groupOf(one) === kind ? 0 : 2);
  return compared.sort((a, b) => rank(a) - rank(b)).map(({ one }) => one.product);
}

/**
 * Sorts items by importance and drops unimportant ones. An item is important if it is large, central, fully visible
 * and similar to a product.
 */
export function byImportance(items: readonly Item[], known: readonly Known[], leastShare = 0.35): Item[] {
  const weighed = items.map((item) => {
    const { left, top, right, bottom } = item.box;
    const aside = Math.hypot((left + right) / 2 - 0.5, (top + bottom) / 2 - 0.5);
    const cutOff = [left, top, 1 - right, 1 - bottom].filter((gap) => gap < 0.01).length;
    const strangeness = Math.min(...known.map((one) => compare(item.look, one.look).all));
    const weight = item.size ** 0.21 * (1 - aside) * 0.6 ** cutOff * Math.exp(-strangeness);
    return { item, weight: weight * (isSkin(item.look) ? 0.6 : 1) };
  });
  weighed.sort((one, other) => other.weight - one.weight);
  return weighed.filter(({ weight }) => weight > weighed[0]!.weight * leastShare).map(({ item }) => item);
}
