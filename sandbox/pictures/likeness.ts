import sharp from 'sharp';

import type { ColourProduct } from '../world';
import { Drawing } from './drawing';
import { COLUMNS, isSkin, type Item, itemOf, labOfHex, labPixels, type Look } from './items';
import { drawHollow, isStillLife } from './productPicture';
import { drawStillLife } from './stillLife';

type Known = { product: ColourProduct; look: Look };

const WIDTH = 132;
const HEIGHT = 198;

/** What a product looks like without a person and a wall. */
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

/** Draws each style once: in its other colours, folds and prints shift the colour of the cloth alike. */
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
    // Other requests are answered meanwhile.
    await new Promise(setImmediate);
  }
  return (await Promise.all(known)).flat();
}

/** How much two looks differ: in shape, in tone, and altogether, where any other colour counts much the same. */
function compare(one: Look, other: Look): { shape: number; tone: number; all: number } {
  // Of a garment that is cut off, only the upper part of others can be compared.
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
    // Prints lighten or darken a cloth, its hue stays.
    tone: 2 * (1 - Math.exp(-Math.hypot(0.4 * light, a, b) / 20)) + pattern / 3,
    all: shape + 1.7 * (1 - Math.exp(-apart / 8.4)) + pattern,
  };
}

/** Kinds that people take for each other. */
const GROUPS: readonly (readonly string[])[] = [
  ['blouse', 'tshirt', 'knit', 'sweatshirt'],
  ['pants', 'jeans'],
  ['dress'],
  ['coat'],
  ['blazer'],
  ['skirt'],
  ['shorts'],
  ['swimwear'],
  ['bag'],
  ['scarf'],
];
const FOR_LEGS: readonly string[] = ['pants', 'jeans', 'skirt', 'shorts'];
const groupOf = ({ product }: Known) => GROUPS.findIndex((kinds) => kinds.includes(product.style.kind));

/** The products in the order in which they look like this: those of the same kind first, the closest colour leading. */
export function mostAlike(look: Look, known: readonly Known[]): ColourProduct[] {
  const compared = known.map((one) => ({ one, ...compare(look, one.look) }));
  const votes = new Map<number, number>();
  compared
    .filter(({ one }) => !look.isForLegs || FOR_LEGS.includes(one.product.style.kind))
    .toSorted((a, b) => a.all + a.shape / 2 - b.all - b.shape / 2)
    .slice(0, 3)
    .forEach(({ one }, place) => votes.set(groupOf(one), (votes.get(groupOf(one)) ?? 0) + 1 / (place + 1)));
  const [kind] = [...votes].sort(([, a], [, b]) => b - a)[0] ?? [];
  const rank = ({ one, shape, tone }: (typeof compared)[number]) =>
    tone + shape / 3 + (groupOf(one) === kind ? 0 : 2);
  return compared.sort((a, b) => rank(a) - rank(b)).map(({ one }) => one.product);
}

/** What a picture is most likely about comes first: large, in the middle, not cut off, and like something we know. */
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
