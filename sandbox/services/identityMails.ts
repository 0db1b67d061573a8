import type { FastifyRequest } from 'fastify';

import { escapeHtml, LOOKS, sendPage } from '../pages';
import { addressOf, type SandboxService } from '../service';
import type { World } from '../world';
import type { Customer, MailLink } from '../world/customers';
import { addRecord } from '../world/records';
import { newSecret, type Texts } from './identityAccess';

function newLink(world: World, customer: Customer, purpose: MailLink['purpose']): string {
  const code = newSecret();
  world.customers.mailLinks.set(code, { customer, purpose });
  return code;
}

/** Records and logs an e-mail instead of sending it. Its link can be read at /records?kind=mail. */
export function sendMail(
  { world, say }: Pick<Parameters<SandboxService>[1], 'world' | 'say'>,
  request: FastifyRequest,
  customer: Customer,
  purpose: MailLink['purpose'],
) {
  const code = newLink(world, customer, purpose);
  const url = `${addressOf(request)}/identity/${purpose === 'confirm' ? 'confirm' : 'set-password'}?code=${code}`;
  addRecord(world.records, 'mail', { to: customer.email, purpose, url });
  say(`mail to ${customer.email} (${purpose}): ${url}`);
}

/** Identity provider: its e-mails and the pages that they link to. */
const identityMails: SandboxService = async (app, { world }) => {
  const linkUsed = '<h1>This link was used already</h1><p>Ask for a new mail in the app.</p>';

  const passwordForm = (code: string, complaint = '') =>
    `<h1>Choose a new password</h1>${complaint && `<p class="wrong" role="alert">${complaint}</p>`}
<form method="post" action="/identity/set-password">
<input type="hidden" name="code" value="${escapeHtml(code)}">
<label for="password">New password</label>
<input id="password" name="password" type="password" minlength="8" required autocomplete="new-password">
<button class="main">Save</button></form>`;

  app.get<{ Querystring: Texts }>('/confirm', async ({ query }, reply) => {
    const link = world.customers.mailLinks.get(query.code ?? '');
    if (link?.purpose !== 'confirm') {
      return sendPage(reply, { title: 'Confirm your e-mail', body: linkUsed }, 410);
    }
    const { customer } = link;
    customer.isVerified = true;
    // Customers who registered in a store have no password yet, so they choose one on this page.
    const body = customer.password
      ? '<h1>Thank you!</h1><p>Your e-mail address is confirmed. You can now sign in to the app.</p>'
      : `<p>Thank you! Your e-mail address is confirmed.</p>${passwordForm(newLink(world, customer, 'password'))}`;
    return sendPage(reply, { title: 'Confirm your e-mail', body });
  });

  app.get<{ Querystring: Texts }>('/set-password', async ({ query: { code = '' } }, reply) => {
    const isOpen = world.customers.mailLinks.get(code)?.purpose === 'password';
    const body = isOpen ? passwordForm(code) : linkUsed;
    return sendPage(reply, { title: 'New password', body, look: LOOKS.kestrine }, isOpen ? 200 : 410);
  });

  app.post<{ Body: Texts | undefined }>('/set-password', async ({ body = {} }, reply) => {
    const { code = '', password = '' } = body;
    const link = world.customers.mailLinks.get(code);
    if (link?.purpose !== 'password') {
      return sendPage(reply, { title: 'New password', body: linkUsed }, 410);
    }
    if (password.length < 8) {
      const form = passwordForm(code, 'Use at least 8 characters.');
      return sendPage(reply, { title: 'New password', body: form }, 400);
    }
    world.customers.mailLinks.delete(code);
    link.customer.password = password;
    link.customer.isVerified = true;
    const text = '<h1>Saved</h1><p>Sign in to the app with your new password.</p>';
    return sendPage(reply, { title: 'New password', body: text });
  });
};

export default identityMails;
