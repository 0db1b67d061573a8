/*
 * Checks the order that the app sends for Klarna or PayPal, stores a session with a new token in
 * `world.walletSessions`, and shows the page on which a PayPal payment is approved or cancelled.
 * The create routes run their checks before they store anything, so a refused order leaves no
 * session. Sessions hold their amount in cents. Only PayPal sessions have a `payer`, whose return
 * addresses the page needs, so the page works only after the PayPal create call.
 */
import { escapeHtml, sendPage } from '../pages';
import { Refusal, type SandboxService } from '../service';
import { newId } from '../world/baskets';
import { toCents } from './basketSums';

type KlarnaLine = { type?: string; quantity?: number; unit_price?: number; total_amount?: number };
type KlarnaOrder = {
  purchase_country?: string;
  purchase_currency?: string;
  order_amount?: number;
  order_tax_amount?: number;
  order_lines?: KlarnaLine[];
  billing_address?: { email?: string };
  shipping_address?: { email?: string };
};
/**
 * Amounts are in dollars here, as text or numbers, while Klarna's are in cents. The PayPal route
 * converts them before it compares.
 */
type PayPalOrder = {
  transactions?: {
    amount?: { currency?: string; total?: string; details?: Record<string, string | number> };
    item_list?: { items?: { quantity: number; price: string | number }[] };
  }[];
  redirect_urls?: { return_url?: string; cancel_url?: string };
};

const CURRENCIES: Record<string, string> = { CA: 'CAD', US: 'USD' };

/**
 * As an assertion it also narrows types: after the check of the return addresses, the compiler
 * treats both as present when they are stored.
 */
function check(isRight: unknown, message: string): asserts isRight {
  if (!isRight) throw new Refusal(400, { message });
}

const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);
/** Compares two totals in cents. Unit prices are rounded, so the totals may differ by half a cent for each piece. */
const isNear = (one: number, other: number, pieces: number) => Math.abs(one - other) <= pieces / 2 + 1e-6;

/** Creates the payment sessions of Klarna and PayPal. Only the app's older purchase operations use these sessions. */
export const walletSessions: SandboxService = async (app, { world }) => {
  app.post<{ Body: KlarnaOrder | undefined }>('/gcf/klarnaSessionCreate', async ({ body = {} }) => {
    const { order_lines: lines = [], order_amount: amount = 0, purchase_country: country = '' } = body;
    // A line without `total_amount` makes the sum NaN, which equals no amount, so the order is
    // refused further down.
    const totalOf = (chosen: KlarnaLine[]) => sum(chosen.map((line) => line.total_amount ?? NaN));
    // The first operand refuses an unknown country. Without it, the missing currency would equal a
    // missing `purchase_currency`.
    check(
      CURRENCIES[country] && CURRENCIES[country] === body.purchase_currency,
      'purchase_currency does not match purchase_country.',
    );
    check(body.billing_address?.email && body.shipping_address?.email, 'An address has no email.');
    check(
      lines.some(({ type }) => type === 'physical'),
      'order_lines contain no product.',
    );
    // Three pieces at 333 may total 1000, since the difference of 1 is within 1.5. Two pieces at
    // 333 may not total 668, since 2 is more than 1.
    check(
      lines.every(({ quantity = 0, unit_price = 0, total_amount = 0 }) =>
        isNear(unit_price * quantity, total_amount, quantity),
      ),
      'The total_amount of a line is not its unit_price times its quantity.',
    );
    check(totalOf(lines) === amount, `order_lines add up to ${totalOf(lines)}, not to ${amount}.`);
    // Without tax lines the sum is 0, and `order_tax_amount` must then be sent as 0; leaving it
    // out is refused.
    const tax = totalOf(lines.filter(({ type }) => type === 'sales_tax'));
    check(tax === body.order_tax_amount, 'order_tax_amount differs from the tax in order_lines.');

    const token = newId();
    // The session is stored under the client token. The `session_id` in the reply is a separate id
    // that isn't kept.
    world.walletSessions.push({ token, method: 'KLARNA_PAYMENTS', amount });
    return {
      session_id: newId(),
      client_token: token,
      payment_method_categories: [{ identifier: 'pay_over_time', name: 'Pay over time' }],
    };
  });

  app.post<{ Body: PayPalOrder | undefined; Querystring: { countryCode?: string } }>(
    '/gcf/paypal_setExpressCheckout',
    async ({ body, query }) => {
      const { amount, item_list: list } = body?.transactions?.[0] ?? {};
      const { return_url: returnUrl, cancel_url: cancelUrl } = body?.redirect_urls ?? {};
      const items = list?.items ?? [];
      const details = amount?.details ?? {};
      // A detail that is absent counts as 0.
      const cents = (name: string) => toCents(Number(details[name] ?? 0));
      const total = toCents(Number(amount?.total));
      check(
        amount?.currency && amount.currency === CURRENCIES[query.countryCode ?? ''],
        'currency does not match countryCode.',
      );
      check(returnUrl && cancelUrl, 'redirect_urls are missing.');
      check(total > 0 && items.length, 'There is nothing to pay.');
      // The discount is added like the other details, so it has to be negative: 5000 + 650 + 800 -
      // 800 = 5650.
      check(
        sum(['subtotal', 'tax', 'shipping', 'shipping_discount'].map(cents)) === total,
        'The details do not add up to the total.',
      );
      const pieces = sum(items.map(({ quantity }) => quantity));
      // Multiplying dollars by 100 can leave a tiny floating point error, as 19.99 * 100 does. The
      // small constant in `isNear` absorbs it.
      check(
        isNear(sum(items.map(({ price, quantity }) => Number(price) * quantity * 100)), cents('subtotal'), pieces),
        'The items do not add up to the subtotal.',
      );

      const token = `EC-${newId()}`;
      world.walletSessions.push({
        token,
        method: 'PayPal',
        amount: total,
        payer: { id: newId(), returnUrl, cancelUrl },
      });
      return { TOKEN: token };
    },
  );
};

/** PayPal's page, where the customer approves or cancels the payment. The buttons open the app's return addresses. */
export const payPalPage: SandboxService = async (app, { world }) => {
  app.get<{ Querystring: { token?: string } }>('/paypal', async ({ query }, reply) => {
    const session = world.walletSessions.find(({ token }) => token === query.token);
    // A Klarna token is found but has no payer, so it gets the same 404 page as an unknown token.
    if (!session?.payer) {
      return sendPage(reply, { title: 'PayPal', body: '<p>There is nothing to pay here.</p>' }, 404);
    }
    const { id, returnUrl, cancelUrl } = session.payer;
    // The address is escaped after it is complete, because the "&" between its parameters also
    // needs escaping inside an attribute. Only the link for paying carries `PayerID`; the one for
    // cancelling has just the token.
    const link = (address: string, answer: Record<string, string>, text: string) =>
      `<a class="button" href="${escapeHtml(`${address}?${new URLSearchParams(answer)}`)}">${text}</a>`;
    const { token, amount } = session;
    return sendPage(reply, {
      title: 'PayPal',
      body: `<h1>Pay $${(amount / 100).toFixed(2)}?</h1>${link(returnUrl, { token, PayerID: id }, 'Pay now')}${link(cancelUrl, { token }, 'Cancel')}`,
    });
  });
};
