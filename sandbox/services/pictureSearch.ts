import { createHash } from 'node:crypto';

import { type Box, cutOut, findItems, type Item, itemOf, readPixels } from '../pictures/items';
import { byImportance, lookAt, mostAlike } from '../pictures/likeness';
import { type OwnPictureItems, readOwnPicture } from '../pictures/ownPictures';
import type { Brand, ColourProduct, World } from '../world';

type Seen = { bytes: Buffer; items: Item[] };

const REMEMBERED_PICTURES = 40;
const MOST_ITEMS = 5;

const sizeOf = ({ left, top, right, bottom }: Box) => Math.max(0, right - left) * Math.max(0, bottom - top);
/** Returns how much two boxes overlap, from 0 (not at all) to 1 (identical). */
function overlap(one: Box, other: Box): number {
  const common = sizeOf({
    left: Math.max(one.left, other.left),
    top: Math.max(one.top, other.top),
    right: Math.min(one.right, other.right),
    bottom: Math.min(one.bottom, other.bottom),
  });
  return common / (sizeOf(one) + sizeOf(other) - common);
}

/**
 * Finds products that look like the items in a picture. The first search for a brand analyses all its products and is
 * slow.
 */
export function createPictureSearch(world: World) {
  const looks = new Map<Brand, ReturnType<typeof lookAt>>();
  const seen = new Map<string, Promise<Seen | undefined>>();

  function looksOf(brand: Brand) {
    const known =
      looks.get(brand) ??
      lookAt(world.catalogue.products.filter(({ isSearchable, style }) => isSearchable && style.brand === brand));
    looks.set(brand, known);
    return known;
  }

  async function look(brand: Brand, bytes: Buffer, drawn?: OwnPictureItems): Promise<Seen> {
    const own = drawn?.items ?? [];
    const [known, pixels] = await Promise.all([looksOf(brand), readPixels(bytes)]);
    const others = findItems(pixels, { visibleDownTo: drawn?.visibleDownTo, isPhoto: !drawn }).filter(({ box }) =>
      own.every((item) => overlap(item.box, box) < 0.3),
    );
    const items = [...byImportance(own, known, 0), ...byImportance(others, known)].slice(0, MOST_ITEMS);
    if (items.length) return { bytes, items };
    // No separate item was found, as in a close-up of fabric. Treat the whole picture as one item.
    return {
      bytes,
      items: [
        itemOf(
          pixels,
          Array.from({ length: pixels.width * pixels.height }, (_, pixel) => pixel),
        ),
      ],
    };
  }

  function remember(key: string, work: () => Promise<Seen | undefined>) {
    const picture = seen.get(key) ?? work();
    seen.delete(key);
    seen.set(key, picture);
    picture.catch(() => seen.delete(key));
    if (seen.size > REMEMBERED_PICTURES) seen.delete(seen.keys().next().value!);
    return picture;
  }

  const ownPicture = (brand: Brand, path: string) =>
    remember(`${brand} ${path}`, async () => {
      const picture = await readOwnPicture(world, path);
      return picture && look(brand, picture.bytes, picture);
    });

  return {
    /** Returns the items in a picture of the shop, or undefined if the picture is unknown or can't be searched. */
    async inPicture(brand: Brand, path: string) {
      return (await ownPicture(brand, path))?.items;
    },

    async inPhoto(brand: Brand, bytes: Buffer) {
      const photo = createHash('sha256').update(bytes).digest('hex').slice(0, 24);
      const picture = await remember(`${brand} ${photo}`, () => look(brand, bytes));
      return { photo, items: picture?.items ?? [] };
    },

    /** Sorts the brand's searchable products by similarity to a part of a picture, most similar first. */
    async findLike(brand: Brand, picture: string, part: Box): Promise<ColourProduct[] | undefined> {
      const found = await (seen.get(`${brand} ${picture}`) ?? ownPicture(brand, picture));
      if (!found) return undefined;
      const [closest] = found.items.toSorted((one, other) => overlap(other.box, part) - overlap(one.box, part));
      const item =
        closest && overlap(closest.box, part) > 0.35
          ? closest
          : (await look(brand, await cutOut(found.bytes, part))).items[0];
      return item && mostAlike(item.look, await looksOf(brand));
    },
  };
}
