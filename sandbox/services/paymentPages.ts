import { escapeHtml, sendPage } from '../pages';
import { addressOf, type SandboxService } from '../service';
import { APPROVED } from './orders';

/** Where Klarna and PayPal ask the customer; the answer travels back to the app in its address. */
const paymentPages: SandboxService = async (app, { world }) => {
  app.get<{ Params: { number: string }; Querystring: { returnUrl?: string } }>('/:number', async (request, reply) => {
    const order = world.orders.find(({ number }) => number === request.params.number);
    const payment = order?.payments.findLast(({ returnUrl }) => returnUrl);
    if (!order || !payment?.returnUrl) {
      return sendPage(reply, { title: 'Payment', body: '<p>There is nothing to pay here.</p>' }, 404);
    }
    // An app that runs in the browser can't be opened by a scheme of its own: it names a page beside the shop.
    const { returnUrl = '' } = request.query;
    const host = URL.canParse(returnUrl) && new URL(returnUrl);
    const isLocal = host && /^https?:$/.test(host.protocol) && host.hostname === new URL(addressOf(request)).hostname;
    const back = isLocal ? returnUrl : payment.returnUrl;
    const link = (result: string, text: string) =>
      `<a class="button" href="${escapeHtml(`${back}${back.includes('?') ? '&' : '?'}redirectResult=${result}`)}">${text}</a>`;
    const name = payment.type === 'paypal' ? 'PayPal' : 'Klarna';
    return sendPage(reply, {
      title: name,
      body: `<h1>Pay $${(payment.amount / 100).toFixed(2)}?</h1>${link(APPROVED, 'Pay now')}${link('refused', 'Cancel')}`,
    });
  });
};

export default paymentPages;
