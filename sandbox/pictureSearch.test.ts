/*
 * Tests the picture search from photo to result with garments drawn as SVG and rendered to JPEG.
 * `inPhoto` returns a photo name and the items it found, and `findLike` then needs that name and
 * an item's box, so the calls must run in this order.
 */
import sharp from 'sharp';

import { createPictureSearch } from './services/pictureSearch';
import { createWorld } from './world';

const TROUSERS = 'M210 80 L390 80 L410 740 L315 740 L300 230 L285 740 L190 740Z';
const SHIRT = 'M230 185 L370 185 L450 240 L420 400 L385 390 L385 470 L215 470 L215 390 L180 400 L150 240Z';
const SKIRT = 'M240 200 L360 200 L440 620 L160 620Z';
const DRESS = 'M245 185 L355 185 L375 260 L350 370 L430 650 L170 650 L250 370 L225 260Z';

const photoOf = (wall: string, clothes: string) =>
  sharp(
    Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="800"><rect width="600" height="800" fill="${wall}"/>${clothes}</svg>`,
    ),
  )
    .blur(1)
    .jpeg()
    .toBuffer();
/**
 * The stroke is a translucent grey, which gives the white shirt a faint outline against the white
 * wall.
 */
const cloth = (outline: string, colour: string) => `<path d="${outline}" fill="${colour}" stroke="#8884"/>`;

const search = createPictureSearch(createWorld());

test.each([
  ['a red dress', '#ffffff', cloth(DRESS, '#c3202b'), ['dress'], /brick|cherry|burgundy/i],
  ['a black skirt', '#ffffff', cloth(SKIRT, '#141414'), ['skirt'], /black/i],
  ['black trousers', '#e9e7e4', cloth(TROUSERS, '#161616'), ['pants', 'jeans'], /black/i],
  ['a white shirt on white', '#ffffff', cloth(SHIRT, '#f8f8f8'), ['blouse', 'tshirt'], /white/i],
])('finds similar clothes first for a photo of %s', async (_name, wall, clothes, kinds, colour) => {
  const photo = await photoOf(wall, clothes);
  for (const brand of ['kestrine', 'tovrin'] as const) {
    const { photo: name, items } = await search.inPhoto(brand, photo);
    // The `!` only satisfies the compiler, so a photo without items throws here. A missing result
    // from `findLike` instead leaves `first` undefined and fails the expectations.
    const [first] = (await search.findLike(brand, name, items[0]!.box)) ?? [];
    expect(kinds).toContain(first?.style.kind);
    expect(first?.colour.name.en).toMatch(colour);
  }
});
