import { addressOf, Refusal, type SandboxService } from '../service';
import { createBasket, newId } from '../world/baskets';
import { addCustomer, findCustomer } from '../world/customers';
import { setStock } from '../world/stock';
import { setLine } from './baskets';

/** Lets tests and developers simulate what other people do in the shop while the app is open. */
const shopTraffic: SandboxService = async (app, { world }) => {
  // Sets the stock of sizes: {"<sku>": units}.
  app.post<{ Body: Record<string, number> | undefined }>('/stock', async (request) => {
    const { body = {} } = request;
    for (const [sku, stock] of Object.entries(body)) {
      if (!world.catalogue.variantBySku.has(sku)) throw new Refusal(404, { message: `No size "${sku}".` });
      if (!Number.isInteger(stock) || stock < 0)
        throw new Refusal(400, { message: 'The stock must be a whole number from 0 up.' });
      setStock(world, sku, stock, addressOf(request));
    }
    return body;
  });

  // Registers a customer with the default password of the sample accounts.
  app.post<{ Body: { email?: string; firstName?: string; lastName?: string } | undefined }>(
    '/customer',
    async ({ body = {} }) => {
      const { email = '', firstName = 'Priya', lastName = 'Raman' } = body;
      if (!email || findCustomer(world.customers, email))
        throw new Refusal(409, { message: 'The e-mail address is missing or already registered.' });
      return { id: addCustomer(world.customers, { email: email.toLowerCase(), firstName, lastName }).id };
    },
  );

  // Changes the quantity of a size in the customer's basket, as another device would. 0 removes the size.
  app.post<{ Body: { customer?: string; sku?: string; quantity?: number } | undefined }>(
    '/bag',
    async ({ body = {} }) => {
      const { sku = '', quantity = 1 } = body;
      const customer = findCustomer(world.customers, body.customer ?? '');
      if (!customer) throw new Refusal(404, { message: 'No such customer.' });
      const basket =
        world.baskets.find(({ customerId }) => customerId === customer.id) ?? createBasket(world.baskets, customer.id);
      const present = basket.lines.find((line) => line.sku === sku);
      if (quantity === 0) {
        basket.lines = basket.lines.filter((line) => line !== present);
      } else {
        const line = present ?? { id: newId(), sku, quantity };
        setLine(world, line, sku, quantity);
        if (!present) basket.lines.push(line);
      }
      return { basket_id: basket.id, lines: basket.lines };
    },
  );

  app.post<{ Body: { code?: string; isExpired?: boolean } | undefined }>('/promo-code', async ({ body = {} }) => {
    const promo = world.promoCodes.find(({ code }) => code === body.code);
    if (!promo) throw new Refusal(404, { message: 'No such promo code.' });
    promo.isExpired = body.isExpired ?? true;
    return promo;
  });

  // Lists all orders, charges, refunds and gift cards. Amounts are in cents.
  app.get('/books', async () => ({
    orders: world.orders.map(({ number, customerId, status, total }) => ({ number, customerId, status, total })),
    entries: world.books,
    giftCards: world.giftCards,
  }));
};

export default shopTraffic;
