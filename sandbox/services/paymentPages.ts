import { escapeHtml, sendPage } from '../pages';
import { addressOf, type SandboxService } from '../service';

/** Where Klarna and PayPal ask the customer; the answer travels back to the app in its address. */
const paymentPages: SandboxService = async (app, { world }) => {
  app.get<{ Params: { number: string }; Querystring: { app?: string } }>('/:number', async (request, reply) => {
    const order = world.orders.find(({ number }) => number === request.params.number);
    const payment = order?.payments.findLast(({ returnUrl }) => returnUrl);
    if (!order || !payment?.returnUrl) {
      return sendPage(reply, { title: 'Payment', body: '<p>There is nothing to pay here.</p>' }, 404);
    }
    // Phones open the app by its own scheme. In a browser it is a page beside the shop that takes the link.
    const { app: appPage = '' } = request.query;
    const page = URL.canParse(appPage) ? new URL(appPage) : undefined;
    const isLocal = page && /^https?:$/.test(page.protocol) && page.hostname === new URL(addressOf(request)).hostname;
    const link = (result: string, text: string) => {
      const back = `${payment.returnUrl}?redirectResult=${result}`;
      if (isLocal) page.searchParams.set('link', back);
      return `<a class="button" href="${escapeHtml(isLocal ? page.href : back)}">${text}</a>`;
    };
    const name = payment.type === 'paypal' ? 'PayPal' : 'Klarna';
    return sendPage(reply, {
      title: name,
      body: `<h1>Pay $${(payment.amount / 100).toFixed(2)}?</h1>${link(payment.results.paid, 'Pay now')}${link(payment.results.refused, 'Cancel')}`,
    });
  });
};

export default paymentPages;
