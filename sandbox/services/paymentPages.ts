import { escapeHtml, sendPage } from '../pages';
import { addressOf, type SandboxService } from '../service';

/** Pages of Klarna and PayPal, where the customer approves or cancels a payment. Links return the result to the app. */
const paymentPages: SandboxService = async (app, { world }) => {
  app.get<{ Params: { number: string }; Querystring: { app?: string } }>('/:number', async (request, reply) => {
    const order = world.orders.find(({ number }) => number === request.params.number);
    const payment = order?.payments.findLast(({ returnUrl }) => returnUrl);
    if (!order || !payment?.returnUrl) {
      return sendPage(reply, { title: 'Payment', body: '<p>There is nothing to pay here.</p>' }, 404);
    }
    // Phones open the return link in the app. Browsers can't, so they open the app's web page, which reads the return
    // link from the parameter `link`.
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
