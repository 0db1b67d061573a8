import type { FastifyReply } from 'fastify';
import sharp from 'sharp';

import { drawCustomerPhoto } from '../pictures/customerPhoto';
import { seededRandom } from '../pictures/geometry';
import { drawProduct, type Shot, type Subject } from '../pictures/productPicture';
import { drawScene } from '../pictures/scenes';
import { badRequest, type SandboxService } from '../service';
import type { Brand, ColourProduct, World } from '../world';
import { categoriesOf } from '../world/categories';
import { type ProductView, type Scene, SCENES } from '../world/pictureAddresses';

type Size = { width: number; height: number };
type Format = 'jpg' | 'png' | 'webp';
const TYPES: Record<Format, string> = { jpg: 'image/jpeg', png: 'image/png', webp: 'image/webp' };

const LARGEST_SIDE = 3000;
/** Size limit of the cache for rendered pictures. The oldest pictures are removed first. */
const MEMORY = 192 * 1024 * 1024;

/** Default size of each view. The query parameters `sw` (width) and `sh` (height) override it. */
const USUAL: Record<ProductView, Size> = {
  worn: { width: 480, height: 720 },
  look: { width: 480, height: 720 },
  front: { width: 480, height: 720 },
  back: { width: 480, height: 720 },
  detail: { width: 480, height: 720 },
  small: { width: 240, height: 360 },
  swatch: { width: 96, height: 96 },
};
const SHOTS: Record<Exclude<ProductView, 'swatch'>, Shot> = {
  worn: 'worn',
  look: 'look',
  front: 'front',
  back: 'back',
  detail: 'detail',
  small: 'worn',
};

function sizeOf(query: Record<string, unknown>, usual: Size): Size {
  const side = (name: string) => {
    const value = Math.round(Number(query[name]));
    if (value > LARGEST_SIDE) throw badRequest(`${name} is larger than ${LARGEST_SIDE}.`);
    return value > 0 ? value : undefined;
  };
  const [width, height] = [side('sw'), side('sh')];
  const shape = usual.width / usual.height;
  return {
    width: width ?? Math.round(height ? height * shape : usual.width),
    height: height ?? Math.round(width ? width / shape : usual.height),
  };
}

const subjectOf = (product: ColourProduct): Subject => ({
  seed: product.style.id,
  brand: product.style.brand,
  drawing: product.style.drawing,
  colour: product.colour.hex,
});

/** Draws a close-up of the fabric that shows its pattern. */
function swatch(product: ColourProduct, size: Size): string {
  const drawing = drawProduct(
    {
      ...subjectOf(product),
      drawing: { ...product.style.drawing, cut: 'top', details: [], neck: 'crew', fit: 'loose' },
    },
    'front',
  );
  Object.assign(drawing.view, { x: -24, y: 262, width: 48, height: 48 });
  return drawing.svg(size.width, size.height);
}

/**
 * Returns the product to show on a category's picture. The choice depends on the category's id, so that categories with
 * the same products can have different pictures.
 */
function categoryCover(world: World, categoryId: string): ColourProduct | undefined {
  const products = world.catalogue.products.filter(
    (product) => product.isSearchable && categoriesOf(product, world.categories).has(categoryId),
  );
  const choice = Math.min(products.length, 12);
  return products[Math.floor(seededRandom(categoryId)() * choice)];
}

const pictures: SandboxService = async (app, { world }) => {
  const kept = new Map<string, Promise<Buffer>>();
  let bytes = 0;

  async function render(svg: string, format: Format): Promise<Buffer> {
    const image = sharp(Buffer.from(svg));
    if (format === 'png') return image.png({ compressionLevel: 6 }).toBuffer();
    if (format === 'webp') return image.webp({ quality: 84 }).toBuffer();
    return image.flatten({ background: '#ffffff' }).jpeg({ quality: 86, chromaSubsampling: '4:4:4' }).toBuffer();
  }

  /** Concurrent requests for the same picture share one rendering. */
  async function send(reply: FastifyReply, name: string, size: Size, format: Format, draw: () => string) {
    const key = `${name} ${size.width}x${size.height}.${format}`;
    let picture = kept.get(key);
    if (!picture) {
      picture = Promise.resolve().then(() => render(draw(), format));
      kept.set(key, picture);
      picture.then(
        (buffer) => {
          bytes += buffer.length;
          for (const [oldKey, old] of kept) {
            if (bytes <= MEMORY || oldKey === key) break;
            kept.delete(oldKey);
            void old.then((gone) => (bytes -= gone.length));
          }
        },
        () => kept.delete(key),
      );
    }
    return reply
      .header('Cache-Control', 'public, max-age=86400')
      .header('Cross-Origin-Resource-Policy', 'cross-origin')
      .type(TYPES[format])
      .send(await picture);
  }

  type Route = { Params: Record<'id' | 'file', string>; Querystring: Record<string, unknown> };
  const split = (file: string): [name: string, format: Format | undefined] => {
    const [, name = '', ending] = /^([\w-]+)\.(jpg|png|webp)$/.exec(file) ?? [];
    return [name, ending as Format | undefined];
  };

  app.get<Route>('/products/:id/:file', (request, reply) => {
    const [name, format] = split(request.params.file);
    const product = world.catalogue.productById.get(request.params.id);
    if (!product || !format || !Object.hasOwn(USUAL, name)) return reply.callNotFound();
    const view = name as ProductView;
    const size = sizeOf(request.query, USUAL[view]);
    return send(reply, `${product.id} ${view}`, size, format, () =>
      view === 'swatch'
        ? swatch(product, size)
        : drawProduct(subjectOf(product), SHOTS[view]).svg(size.width, size.height),
    );
  });

  app.get<Route>('/reviews/:id/:file', (request, reply) => {
    const [photo, format] = split(request.params.file);
    const product = world.catalogue.productById.get(request.params.id);
    if (!product || !format) return reply.callNotFound();
    const size = sizeOf(request.query, { width: 480, height: 640 });
    return send(reply, `review ${product.id} ${photo}`, size, format, () =>
      drawCustomerPhoto(subjectOf(product), photo).svg(size.width, size.height),
    );
  });

  app.get<Route>('/categories/:file', (request, reply) => {
    const [id, format] = split(request.params.file);
    const product = categoryCover(world, id);
    if (!product || !format) return reply.callNotFound();
    const size = sizeOf(request.query, { width: 400, height: 600 });
    return send(reply, `category ${id}`, size, format, () =>
      drawProduct(subjectOf(product), 'worn').svg(size.width, size.height),
    );
  });

  app.get<Route>('/scenes/:id/:file', (request, reply) => {
    const [name, format] = split(request.params.file);
    const brand = request.params.id;
    const scene = SCENES.find((one) => one === name);
    if (!scene || !format || (brand !== 'kestrine' && brand !== 'tovrin')) return reply.callNotFound();
    const size = sizeOf(request.query, { width: 780, height: 1170 });
    return send(reply, `${brand} ${scene}`, size, format, () =>
      drawScene(brand as Brand, scene as Scene, size.width / size.height).svg(size.width, size.height),
    );
  });
};

export default pictures;
