import { type Sandbox, startSandbox } from './server';
import { type Brand, type ColourProduct, createWorld } from './world';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
  const session = { expiresAt: Date.now() + 3_600_000, customerId: 'one', usid: 'one' };
  const { shopperSessions, list } = sandbox.world.customers;
  shopperSessions.set('guest', { ...session, accessToken: 'guest' });
  shopperSessions.set('member', { ...session, accessToken: 'member', customer: list[0] });
});
afterAll(() => sandbox.close());

async function ask(path: string, token: string | undefined = 'guest', body?: object) {
  const response = await fetch(sandbox.url + path, {
    method: body ? 'POST' : 'GET',
    headers: {
      'Content-Type': 'application/json',
      ...(token ? { Authorization: `Bearer ${token}` } : {}),
    },
    body: body && JSON.stringify(body),
  });
  const isJson = response.headers.get('content-type')?.includes('json');
  return { status: response.status, body: isJson ? await response.json() : undefined };
}

type Search = { q?: string; brand?: string; refine?: string[]; start?: number; locale?: string };
async function search({ q = '', brand = 'Kestrine', refine = [], start = 0, locale = 'en-CA' }: Search) {
  const query = new URLSearchParams({
    q,
    expand: 'prices,images',
    start: String(start),
    count: '10',
    locale,
  });
  [`brand=${brand}`, ...refine].forEach((value, index) => query.set(`refine_${index + 1}`, value));
  return (await ask(`/shop/product_search?${query}`)).body;
}

/** Returns the product ids of all pages of a search. */
async function searchAll(options: Search): Promise<string[]> {
  const ids: string[] = [];
  for (let start = 0; ; start += 10) {
    const { hits } = await search({ ...options, start });
    if (!hits) return ids;
    ids.push(...hits.map((hit: { product_id: string }) => hit.product_id));
  }
}

const EXPAND = 'expand=variations,images,prices,promotions&all_images=true';
const stocks = (product: ColourProduct) => product.variants.map(({ stock }) => stock);
const CASES: Record<string, (product: ColourProduct) => unknown> = {
  'sold out for good': (product) => product.variants.every(({ stock, isRestock }) => !stock && !isRestock),
  'sold out, expected back': (product) => product.variants.every(({ stock, isRestock }) => !stock && isRestock),
  'last ones': (product) => product.isAlmostGone && stocks(product).some((stock) => stock > 0 && stock <= 3),
  lengths: (product) => new Set(product.variants.map(({ length }) => length)).size === 3,
  'one size': (product) => product.variants.length === 1,
  sale: (product) => product.offer?.kind === 'sale',
  promotion: (product) => product.offer?.kind === 'promotion',
  'member price': (product) => product.offer?.kind === 'member',
  'price range': (product) =>
    product.isSearchable && product.variants.some(({ prices }) => prices.CA > product.prices.CA),
  'no list price': (product) => product.isSearchable && product.hasNoListPrice,
  new: (product) => product.isNew,
  bestseller: (product) => product.isBestseller,
  'final sale': (product) => product.isFinalSale,
  badge: (product) => product.badges.length,
  unisex: (product) => product.style.categoryIds[0]!.includes('unisex'),
  swimwear: (product) => product.style.kind === 'swimwear',
  'gift card': (product) => product.style.kind === 'giftcard',
  'one colour': (product) => product.isSearchable && product.style.colours.length === 1,
  'ten colours': (product) => product.style.colours.length === 10,
  'early access': (product) => product.listIds.some((id) => id.endsWith('_early_access')),
};

describe('the catalogue', () => {
  test.each<Brand>(['kestrine', 'tovrin'])(
    'contains a %s product for every special case, such as sold out or on sale',
    (brand) => {
      const products = sandbox.world.catalogue.products.filter(({ style }) => style.brand === brand);
      const missing = Object.entries(CASES).filter(([, isCase]) => !products.some(isCase));
      expect(missing.map(([name]) => name)).toEqual([]);
    },
  );

  test('contains the same products after every start', () => {
    const write = () =>
      JSON.stringify(
        createWorld().catalogue.products.map((product) => ({
          ...product,
          style: product.style.id,
        })),
      );
    expect(write()).toBe(write());
  });

  test('refers only to existing categories', () => {
    const { catalogue, categories } = sandbox.world;
    const ids = catalogue.products.flatMap(({ style, listIds }) => [...style.categoryIds, ...listIds]);
    expect(ids.filter((id) => !categories.byId.has(id))).toEqual([]);
  });
});

describe('product search', () => {
  test('returns each product once across all pages, and the same total and refinements after the last page', async () => {
    const { total, refinements } = await search({});
    const ids = await searchAll({});
    expect(ids).toHaveLength(total);
    expect(new Set(ids).size).toBe(total);
    expect(await search({ start: 1000 })).toMatchObject({ total, refinements });
  });

  test('hit counts match the search results, and a filter for two colours returns the products of both', async () => {
    const refine = ['cgid=tvr_clothing', 'c_clothingSize=S|M'];
    const { refinements } = await search({ brand: 'Tovrin', refine });
    for (const { attribute_id: id, values } of refinements) {
      if (id === 'c_clothingSize') continue;
      for (const { value, hit_count: count } of values) {
        const { total } = await search({ brand: 'Tovrin', refine: [...refine, `${id}=${value}`] });
        expect([id, value, total]).toEqual([id, value, count]);
      }
    }
    const colours = (value: string) =>
      searchAll({ brand: 'Tovrin', refine: [...refine, `c_refinementColor=${value}`] });
    const [black, pink, both] = await Promise.all(['Black', 'Pink', 'Black|Pink'].map(colours));
    expect(both!.sort()).toEqual([...black!, ...pink!].sort());
  });

  test('finds the same dresses for "dress" and "robe" in both languages, but nothing for "wardrobe"', async () => {
    const expected = sandbox.world.catalogue.products
      .filter(({ style }) => style.brand === 'kestrine' && style.kind === 'dress')
      .map(({ id }) => id)
      .sort();
    for (const locale of ['en-CA', 'fr-CA']) {
      for (const q of ['dress', 'robe', 'Robes']) {
        expect((await searchAll({ q, locale })).sort()).toEqual(expected);
      }
    }
    expect(await search({ q: 'wardrobe' })).toMatchObject({ total: 0 });
    expect((await search({ q: 'wardrobe' })).hits).toBeUndefined();
  });

  test('sorts the same products by rising or falling price', async () => {
    const prices = async (sort: string) => {
      const query = `/shop/product_search?q=&count=200&refine_1=brand=Tovrin&sort=${sort}`;
      const { hits } = (await ask(query)).body;
      return hits.map((hit: any) => hit.c_promotionalPrice ?? hit.price) as number[];
    };
    const rising = await prices('price-low-to-high');
    expect(rising).toEqual([...rising].sort((a, b) => a - b));
    expect(await prices('price-high-to-low')).toEqual([...rising].reverse());
  });
});

describe('products', () => {
  test('returns every colour of a product with its own large pictures and a swatch', async () => {
    const wide = sandbox.world.catalogue.products.find(({ style }) => style.colours.length === 10)!;
    const { body } = await ask(`/shop/products/${wide.id}?${EXPAND}`);
    for (const { colorId, productId } of body.c_colorInv) {
      const colour = (await ask(`/shop/products/${productId}?${EXPAND}`)).body;
      const groupOf = (type: string) =>
        colour.image_groups.find(
          (group: any) => group.view_type === type && group.variation_attributes[0].values[0].value === colorId,
        );
      expect(colour.c_color).toBe(colorId);
      for (const type of ['large', 'swatch']) {
        const picture = await fetch(`${groupOf(type).images[0].dis_base_link}?sw=60&sh=90`);
        expect([picture.status, picture.headers.get('content-type')]).toEqual([200, 'image/jpeg']);
      }
    }
  });

  test('returns several products in the requested order, accepts SKUs and omits unknown ids', async () => {
    const [first, second] = sandbox.world.catalogue.products;
    const { sku, size } = second!.variants[0]!;
    const { body } = await ask(`/shop/products/(${sku},nothing,${first!.id})?${EXPAND}`);
    expect(body.data.map(({ id }: { id: string }) => id)).toEqual([sku, first!.id]);
    expect(body.data[0].variation_values).toMatchObject({ color: second!.colour.code, size });
  });

  test('applies the member price only for signed-in members', async () => {
    const product = sandbox.world.catalogue.products.find(({ offer }) => offer?.kind === 'member')!;
    const linesFor = async (token: string) =>
      JSON.parse((await ask(`/shop/products/${product.id}?${EXPAND}&c_cacheKey=${token}`, token)).body.c_prices);
    const [guest, member] = [await linesFor('guest'), await linesFor('member')];
    expect(guest).toMatchObject({ list: { applied: true }, loyalty: { applied: false } });
    expect(guest.promo).toBeUndefined();
    expect(member).toMatchObject({ list: { applied: false }, promo: { applied: true } });
    expect(member.promo.value).toBeLessThan(member.list.value);
  });

  test.each([
    ['/shop/products/1', undefined, 401, 'AuthorizationHeaderMissingException'],
    ['/shop/products/1', 'old', 401, 'AuthenticationFailedException'],
    ['/shop/products/1', 'guest', 404, 'ProductNotFoundException'],
    ['/shop/products/1/availability', 'guest', 404, 'ProductNotFoundException'],
    ['/shop/categories/nowhere', 'guest', 404, 'CategoryNotFoundException'],
    ['/shop/product_search?start=-10', 'guest', 400, 'InvalidParameterException'],
  ])('refuses a request to %s (token: %s) with status %i and the error %s', async (path, token, status, type) => {
    const answer = await ask(path, token ?? '');
    expect([answer.status, answer.body.fault.type]).toEqual([status, type]);
  });
});

describe('the gateway', () => {
  test('accepts a restock request only for a sold-out size that will be restocked', async () => {
    const sizes = [...sandbox.world.catalogue.variantBySku.values()].map(({ variant }) => variant);
    const request = async (sku: string) =>
      (await ask('/gateway/gcf/notifyMe', '', { email: 'a@example.com', skus: [sku] })).body.success;
    expect(await request(sizes.find(({ stock, isRestock }) => !stock && isRestock)!.sku)).toBe(true);
    expect(await request(sizes.find(({ stock }) => stock > 0)!.sku)).toBe(false);
    expect(await request(sizes.find(({ stock, isRestock }) => !stock && !isRestock)!.sku)).toBe(false);
  });

  test('finds stores of the brand near a postal code or position, nearest first', async () => {
    const { sku } = sandbox.world.catalogue.products.find(({ style }) => style.brand === 'tovrin')!.variants[0]!;
    const query = `/gateway/gcf/findInStore?sku=${sku}&brand=tovrin&country=ca&radius_meters=50000`;
    const citiesOf = async (place: string) => [
      ...new Set((await ask(`${query}&${place}`, '')).body.map(({ city }: { city: string }) => city)),
    ];
    expect(await citiesOf('postalCode=M5B')).toEqual(['Toronto', 'Mississauga']);
    expect(await citiesOf('latitude=43.6&longitude=-79.64')).toEqual(['Mississauga', 'Toronto']);
  });
});

test('sends one restock e-mail per customer and size, even after repeated requests', async () => {
  const [sku] = [...sandbox.world.catalogue.variantBySku].find(([, { variant }]) => variant.isRestock)!;
  const wish = { email: 'waits@example.com', skus: [sku], language: 'FR', country: 'CA' };
  const request = () => ask('/gateway/gcf/notifyMe', undefined, wish);
  expect([(await request()).body, (await request()).body]).toEqual([{ success: true }, { success: true }]);
  const mails = async () =>
    (await ask('/records?kind=mail')).body.filter(({ to }: { to: string }) => to === wish.email);
  expect(await mails()).toEqual([]);
  await ask('/control/stock', undefined, { [sku]: 3 });
  await ask('/control/stock', undefined, { [sku]: 9 });
  const [mail, ...others] = await mails();
  expect([mail.sku, others]).toEqual([sku, []]);
  expect((await fetch(mail.url)).status).toBe(200);
});

test('recommends products similar to the viewed ones, but not the viewed products themselves', async () => {
  const { products } = sandbox.world.catalogue;
  const opened = products.find(({ style }) => style.kind === 'dress' && style.brand === 'kestrine')!;
  const pick = (feed: string, session_skus: string[]) =>
    ask(`/visual-search/personalization?fields=*&account_id=a&sig=s&feed=${feed}`, undefined, { session_skus });
  const [list] = Object.values<any>((await pick('kestrine_en', [opened.id])).body);
  const found = list.map(({ sku }: { sku: string }) => sandbox.world.catalogue.productById.get(sku)!.style);
  expect(found[0].kind).toBe('dress');
  expect(found).not.toContain(opened.style);
  expect((await pick('nobody', [])).status).toBe(403);
});
