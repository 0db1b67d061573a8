import sharp from 'sharp';

import type { GarmentKind, World } from '../world';
import { SCENES } from '../world/pictureAddresses';
import type { Drawing } from './drawing';
import type { GarmentDrawing } from './garments';
import { type Item, itemOf, readPixels } from './items';
import { drawProduct, type Shot } from './productPicture';
import { CASTS } from './sceneCasts';
import { drawScene } from './scenes';

const SHOTS: Record<string, Shot> = { worn: 'worn', small: 'worn', look: 'look', front: 'front', back: 'back', detail: 'detail' };

const WIDTH = 100;
const HEIGHT = 150;

/**
 * Returns a similar colour, for drawing a garment again in another colour. With a much lighter or darker garment, the
 * rest of the outfit would change its colours, too.
 */
function tinted(hex: string): string {
  const [red, green, blue] = [1, 3, 5].map((start) => parseInt(hex.slice(start, start + 2), 16)) as [number, number, number];
  const step = red > 127 ? -24 : 24;
  const other = [red + step, Math.max(0, Math.min(255, Math.round(green - step / 2))), blue];
  return `#${other.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

const KINDS: Record<GarmentDrawing['cut'], readonly GarmentKind[]> = {
  top: ['blouse', 'tshirt', 'knit', 'sweatshirt'],
  dress: ['dress'],
  skirt: ['skirt'],
  pants: ['pants', 'jeans', 'shorts'],
  jacket: ['coat', 'blazer', 'knit'],
  swimsuit: ['swimwear'],
  bikini: ['swimwear'],
  tote: ['bag'],
  crossbody: ['bag'],
  clutch: ['bag'],
  scarf: ['scarf'],
  giftcard: [],
};

type OwnPicture = {
  clothes: readonly { colour: string; kinds: readonly GarmentKind[] }[];
  /** Upper edge of a scene's foreground, which hides the feet. A fraction of the picture's height. */
  visibleDownTo?: number;
  draw: (colours: readonly string[]) => Drawing };

/** Returns the clothes in one of the shop's pictures, and a function that draws the picture with recoloured clothes. */
function findPicture({ catalogue }: World, path: string): OwnPicture | undefined {
  const [, folder, id = '', name = ''] = /\/pictures\/(products|scenes)\/([\w-]+)\/([\w-]+)\.\w+$/.exec(path) ?? [];
  if (folder === 'products') {
    const product = catalogue.productById.get(id);
    const shot = SHOTS[name];
    if (!product || !shot) return undefined;
    const { id: seed, brand, drawing } = product.style;
    return {
      clothes: [{ colour: product.colour.hex, kinds: [product.style.kind] }],
      draw: ([colour]) => drawProduct({ seed, brand, drawing, colour: colour! }, shot),
    };
  }
  const scene = SCENES.find((one) => one === name);
  if (folder !== 'scenes' || (id !== 'kestrine' && id !== 'tovrin') || !scene || scene === 'knit-border') return undefined;
  const cast = CASTS[id][scene];
  return {
    visibleDownTo: 0.615,
    // The search can't locate single garments on a rail, since several of them can look the same.
    clothes:
      cast.backdrop === 'rail' ? [] : cast.people.map(([{ cut }, colour]) => ({ colour, kinds: KINDS[cut] })),
    draw: (colours) =>
      drawScene(id, scene, WIDTH / HEIGHT, {
        ...cast,
        people: cast.people.map(([garment, colour, person], index) => [garment, colours[index] ?? colour, person]),
      }),
  };
}

export type OwnPictureItems = { bytes: Buffer; items: Item[]; visibleDownTo?: number };

const paint = (drawing: Drawing) =>
  sharp(Buffer.from(drawing.svg(WIDTH, HEIGHT))).flatten({ background: '#ffffff' });

/**
 * Draws one of the shop's pictures and locates the clothes in it. To find a garment, the picture is drawn again with
 * another colour for this garment: the pixels that differ belong to it.
 */
export async function readOwnPicture(world: World, path: string): Promise<OwnPictureItems | undefined> {
  const picture = findPicture(world, path);
  if (!picture) return undefined;
  const { clothes, draw, visibleDownTo } = picture;
  const colours = clothes.map(({ colour }) => colour);
  const bytes = await paint(draw(colours)).png().toBuffer();
  const [pixels, shown] = await Promise.all([readPixels(bytes), sharp(bytes).raw().toBuffer()]);
  const items = await Promise.all(
    clothes.map(async ({ colour, kinds }, index) => {
      const changed = await paint(draw(colours.with(index, tinted(colour)))).raw().toBuffer();
      const inside: number[] = [];
      for (let pixel = 0; pixel < WIDTH * HEIGHT; pixel++) {
        const isOther = [0, 1, 2].some((channel) => Math.abs(shown[pixel * 3 + channel]! - changed[pixel * 3 + channel]!) > 4);
        if (isOther) inside.push(pixel);
      }
      if (inside.length <= 40) return [];
      const item = itemOf(pixels, inside, visibleDownTo);
      return { ...item, look: { ...item.look, kinds } };
    }),
  );
  return { bytes, items: items.flat(), visibleDownTo };
}
