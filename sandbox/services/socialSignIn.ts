import type { FastifyRequest } from 'fastify';

import { escapeHtml, sendPage } from '../pages';
import type { SandboxService } from '../service';
import { addCustomer, findCustomer } from '../world/customers';
import { newSecret, type Texts } from './identityAccess';

const SOCIAL_PROVIDER = /^(Kestrine|Tovrin)_(Google|Facebook|Apple)$/;
/** Value of the `app` parameter for each brand. */
const APPS: Record<string, string> = { Kestrine: 'KST', Tovrin: 'TVR' };
const SOCIAL_LOOKS = {
  Google: { accent: '#1a5fd0', onAccent: '#fff', font: 'system-ui, Arial, sans-serif' },
  Facebook: { accent: '#1259c3', onAccent: '#fff', font: 'system-ui, Arial, sans-serif' },
  Apple: { accent: '#000', onAccent: '#fff', font: 'system-ui, Arial, sans-serif' },
};

const PAGE = '/services/oauth2/authorize';

type SocialRequest = {
  redirectUri: string;
  clientId: string;
  state?: string;
  challenge?: string;
  network: keyof typeof SOCIAL_LOOKS;
};

/** Identity provider: simulates the sign-in page of a social network, which opens in the system browser. */
const socialSignIn: SandboxService = async (app, provider) => {
  const { world } = provider;

  const socialRequests = new Map<string, SocialRequest>();

  /** Allows the URL schemes of the apps, and pages on the sandbox's own host, where the browser version runs. */
  function mayRedirectTo(address: string, request: FastifyRequest): boolean {
    if (!URL.canParse(address)) return false;
    const { protocol, hostname } = new URL(address);
    if (/^com\.ostrell\.(kestrine|tovrin)\.(ca|us)(\.\w+)?:$/.test(protocol)) return true;
    return (
      (protocol === 'http:' || protocol === 'https:') && ['localhost', '127.0.0.1', request.hostname].includes(hostname)
    );
  }

  function backToApp(social: SocialRequest, fields: Record<string, string>): string {
    const address = new URL(social.redirectUri);
    for (const [name, value] of Object.entries(fields)) address.searchParams.set(name, value);
    if (social.state !== undefined) address.searchParams.set('state', social.state);
    return address.href;
  }

  app.get<{ Querystring: Texts }>(PAGE, async (request, reply) => {
    const { query } = request;
    const provider = SOCIAL_PROVIDER.exec(query.sso_provider ?? '');
    const wrong =
      (!provider && 'sso_provider is unknown.') ||
      (query.app !== APPS[provider?.[1] ?? ''] && "sso_provider is another app's.") ||
      (query.response_type !== 'code' && 'response_type must be code.') ||
      (!query.client_id && 'client_id is missing.') ||
      (!mayRedirectTo(query.redirect_uri ?? '', request) && 'redirect_uri is none of the apps.') ||
      (query.code_challenge_method === 'plain' && 'code_challenge_method must be S256.');
    if (wrong || !provider) {
      return sendPage(reply, { title: 'Sign-in', body: `<p>${wrong}</p>` }, 400);
    }
    const network = provider[2] as SocialRequest['network'];
    const id = newSecret();
    socialRequests.set(id, {
      network,
      redirectUri: query.redirect_uri ?? '',
      clientId: query.client_id ?? '',
      state: query.state,
      challenge: query.code_challenge,
    });
    const people = world.customers.list.filter((one) => !one.isDeleted && one.isVerified);
    return sendPage(reply, {
      title: `Sign in with ${network}`,
      look: SOCIAL_LOOKS[network],
      body: `<h1>Choose an account</h1>
<p class="quiet">to continue to ${provider[1]}. This page stands in for ${network}.</p>
<form method="post" action="/identity${PAGE}/${id}">
${people
  .map(
    (one) => `<button name="email" value="${escapeHtml(one.email)}">
<span class="face" aria-hidden="true">${escapeHtml(one.firstName.slice(0, 1) || '?')}</span>
<span class="who">${escapeHtml(`${one.firstName} ${one.lastName}`.trim())}<small>${escapeHtml(one.email)}</small></span>
</button>`,
  )
  .join('\n')}
</form>
<h2>Somebody new</h2>
<form method="post" action="/identity${PAGE}/${id}">
<label for="name">First name</label><input id="name" name="firstName" autocomplete="given-name">
<label for="email">E-mail</label><input id="email" name="email" type="email" required autocomplete="email">
<button class="main">Continue</button>
</form>
<form method="post" action="/identity${PAGE}/${id}"><button name="cancel" value="yes">Cancel</button></form>`,
    });
  });

  app.post<{ Params: { id: string }; Body: Texts | undefined }>(`${PAGE}/:id`, async ({ params, body = {} }, reply) => {
    const social = socialRequests.get(params.id);
    socialRequests.delete(params.id);
    if (!social) {
      const text = '<p>This page was used already. Go back to the app and start again.</p>';
      return sendPage(reply, { title: 'Sign-in', body: text }, 400);
    }
    const email = (body.email ?? '').trim().toLowerCase();
    if (body.cancel || !email.includes('@')) {
      const error_description = 'end-user denied authorization';
      return reply.redirect(backToApp(social, { error: 'access_denied', error_description }), 303);
    }
    const customer =
      findCustomer(world.customers, email) ??
      addCustomer(world.customers, {
        email,
        // With a random password, the customer can't sign in by e-mail before choosing a password.
        password: newSecret(),
        firstName: body.firstName ?? '',
        lastName: 'Customer',
      });
    const code = newSecret();
    world.customers.identityCodes.set(code, { customer, signedInBy: social.network, ...social });
    return reply.redirect(backToApp(social, { code }), 303);
  });
};

export default socialSignIn;
