import type { FastifyRequest } from 'fastify';

import type { SandboxService } from '../service';
import type { Brand, World } from '../world';
import { recommend } from '../world/recommendations';
import { availabilityDocument, hitDocument, productDocument, readerOf } from './productDocument';
import { searchProducts } from './productSearch';
import { requireShopper, shopFault } from './shopperLogin';

type Query = Record<string, string | string[] | undefined>;

const one = (value: string | string[] | undefined) => (Array.isArray(value) ? value[value.length - 1] : value);

const expandOf = (request: FastifyRequest) =>
  new Set((one((request.query as Query).expand) ?? '').split(',').map((part) => part.trim()));

/** Finds a product by the id of a colour, a size or a style. */
function findProduct(world: World, id: string) {
  const { productById, variantBySku, styleById } = world.catalogue;
  const product = productById.get(id) ?? styleById.get(id)?.colours[0];
  return product ? { product } : variantBySku.get(id);
}

function requireProduct(world: World, id: string) {
  const found = findProduct(world, id);
  if (!found) throw shopFault(404, 'ProductNotFoundException', `No product with the id "${id}" exists.`);
  return found;
}

/** Parses the parameters refine_1, refine_2 and so on. Their form is "attribute=value1|value2". */
function refinementsOf(query: Query): Map<string, string[]> {
  const refinements = new Map<string, string[]>();
  for (const [name, value] of Object.entries(query)) {
    const [attribute, values] = /^refine(_\d+)?$/.test(name)
      ? (/^([^=]+)=(.*)$/s.exec(one(value) ?? '')?.slice(1) ?? [])
      : [];
    if (attribute && values) refinements.set(attribute, values.split('|'));
  }
  return refinements;
}

const BRANDS: Record<string, Brand> = { Kestrine: 'kestrine', Tovrin: 'tovrin' };

type ById = { Params: { id: string } };

const shopApi: SandboxService = async (app, { world }) => {
  app.get('/product_search', (request, reply) => {
    const reader = readerOf(request, world);
    const query = request.query as Query;
    const refinements = refinementsOf(query);
    const number = (name: string, usual: number) => {
      const value = Number(one(query[name]) ?? usual);
      if (!Number.isInteger(value) || value < 0) {
        throw shopFault(400, 'InvalidParameterException', `"${name}" must be a whole number from 0 up.`);
      }
      return value;
    };
    const [start, count] = [number('start', 0), Math.min(number('count', 25), 200)];
    const brand = refinements.get('brand')?.[0];
    const result = searchProducts(
      world,
      {
        text: one(query.q),
        // An unknown brand must return no products instead of all.
        brand: brand === undefined ? undefined : (BRANDS[brand] ?? 'none'),
        categoryId: refinements.get('cgid')?.[0],
        refinements,
        sort: one(query.sort),
        start,
        count,
      },
      reader,
    );
    const expand = expandOf(request);
    const hits = result.products.map((product) => hitDocument(product, reader, expand));
    return reply.send({
      _type: 'product_search_result',
      start,
      count: hits.length,
      total: result.total,
      query: one(query.q) ?? '',
      ...(hits.length ? { hits } : {}),
      refinements: result.refinements,
    });
  });

  app.get<ById>('/products/:id', (request, reply) => {
    const reader = readerOf(request, world);
    const expand = expandOf(request);
    const { id } = request.params;
    const write = (one: string, found: ReturnType<typeof requireProduct>) =>
      productDocument(one, found, reader, expand);
    const list = /^\((.*)\)$/s.exec(id)?.[1];
    if (list === undefined) return reply.send(write(id, requireProduct(world, id)));
    // Return the products in the requested order and omit unknown ids.
    const ids = list
      .split(',')
      .map((part) => part.trim())
      .filter(Boolean);
    if (ids.length > 24) throw shopFault(400, 'InvalidParameterException', 'Ask for no more than 24 products at once.');
    const data = ids.flatMap((part) => {
      const found = findProduct(world, part);
      return found ? [write(part, found)] : [];
    });
    return reply.send({
      _type: 'product_result',
      count: data.length,
      total: ids.length,
      ...(data.length ? { data } : {}),
    });
  });

  app.get<ById>('/products/:id/availability', (request, reply) => {
    requireShopper(request, world);
    const { id } = request.params;
    return reply.send(availabilityDocument(id, requireProduct(world, id).product));
  });

  app.get<ById>('/products/:id/recommendations', (request, reply) => {
    requireShopper(request, world);
    const { id } = request.params;
    const { product } = requireProduct(world, id);
    const isCrossSell = (one((request.query as Query).recommendation_type) ?? '1') === '1';
    const recommended = isCrossSell ? recommend(world, product) : [];
    return reply.send({
      _type: 'product',
      id,
      ...(recommended.length
        ? {
            recommendations: recommended.map((other) => ({
              recommended_item_id: other.id,
              recommended_item_type: 'product',
              recommendation_type: { value: 1 },
            })),
          }
        : {}),
    });
  });

  app.get<ById>('/stores/:id', (request, reply) => {
    requireShopper(request, world);
    const ids = request.params.id.replace(/^\(|\)$/g, '').split(',');
    const data = world.stores
      .filter(({ id }) => ids.includes(id))
      .map((store) => ({
        id: store.id,
        name: store.mall,
        address1: store.address1,
        city: store.city,
        state_code: store.state,
        country_code: store.country,
        postal_code: store.postalCode,
        phone: store.phone,
        c_shipToStore: store.canShipToStore,
        c_pickUpInStore: store.canPickUp,
      }));
    return reply.send({ _type: 'store_result', count: data.length, total: ids.length, data });
  });

  app.get<ById>('/categories/:id', (request, reply) => {
    const { language } = readerOf(request, world);
    const { id } = request.params;
    const category = world.categories.byId.get(id);
    if (!category) throw shopFault(404, 'CategoryNotFoundException', `No category with the id "${id}" exists.`);
    const children = category.childIds.map((childId) => world.categories.byId.get(childId)!);
    return reply.send({
      _type: 'category',
      id,
      name: category.name[language],
      parent_category_id: category.parentId,
      parent_category_tree: world.categories.pathTo(id).map((one) => ({ id: one.id, name: one.name[language] })),
      categories: children.map((child) => ({
        _type: 'category',
        id: child.id,
        name: child.name[language],
        c_showInMenu: child.isInMenu,
      })),
    });
  });
};

export default shopApi;
