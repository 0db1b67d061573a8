import { type Sandbox, startSandbox } from './server';
import type { ColourProduct, Offer } from './world';

/**
 * Starts a local shop for a test file. Before each test, all data is reset and all customers are signed in. The access
 * token of `tier1@example.com` is "tier1", and so on. Guests use the token "guest".
 */
export function openTestShop() {
  let sandbox: Sandbox;
  beforeAll(async () => {
    sandbox = await startSandbox({ quiet: true });
  });
  afterAll(() => sandbox.close());
  beforeEach(async () => {
    await fetch(`${sandbox.url}/control/reset`, { method: 'POST' });
    const { shopperSessions, list } = sandbox.world.customers;
    const session = { expiresAt: Date.now() + 3_600_000, usid: 'one' };
    shopperSessions.set('guest', { ...session, accessToken: 'guest', customerId: 'guest' });
    for (const customer of list) {
      const accessToken = customer.email.split('@')[0]!;
      shopperSessions.set(accessToken, { ...session, accessToken, customerId: customer.id, customer });
    }
  });

  async function ask(method: string, path: string, body?: unknown, token = ''): Promise<{ status: number; body: any }> {
    const isForm = body instanceof FormData;
    const response = await fetch(`${sandbox.url}/${path}`, {
      method,
      headers: { ...(!isForm && { 'Content-Type': 'application/json' }), Authorization: `Bearer ${token}` },
      body: isForm || body === undefined ? body : JSON.stringify(body),
    });
    const text = await response.text();
    const isJson = response.headers.get('content-type')?.includes('json');
    return { status: response.status, body: isJson ? JSON.parse(text) : text };
  }

  const as =
    (token: string, locale = 'en-CA') =>
    (method: string, path: string, body?: unknown) =>
      ask(method, `shop/${path}${path.includes('?') ? '&' : '?'}locale=${locale}`, body, token);

  /** Finds a size with at least 6 in stock and this kind of offer. Without `kind`, the size has no offer. */
  function find(kind?: Offer['kind'], isRight: (product: ColourProduct) => boolean = () => true) {
    for (const product of sandbox.world.catalogue.products) {
      const variant = product.variants.find(({ stock }) => stock >= 6);
      if (variant && product.isSearchable && product.offer?.kind === kind && isRight(product)) {
        return { product, variant, sku: variant.sku };
      }
    }
    throw new Error(`No matching product with the offer "${kind}" is in stock.`);
  }

  /** Creates a basket with the given sizes and returns its path. */
  async function fill(shop: ReturnType<typeof as>, ...items: (readonly [sku: string, quantity: number])[]) {
    const basket = `baskets/${(await shop('POST', 'baskets')).body.basket_id}`;
    for (const [product_id, quantity] of items) await shop('POST', `${basket}/items`, [{ product_id, quantity }]);
    return basket;
  }

  return { ask, as, control: (path: string, body: object) => ask('POST', `control/${path}`, body), find, fill };
}
