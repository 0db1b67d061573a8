import { createHash, randomBytes } from 'node:crypto';

import type { FastifyRequest } from 'fastify';

import { escapeHtml, LOOKS, sendPage } from '../pages';
import { addressOf, Refusal, type SandboxService } from '../service';
import { addCustomer, BRAND_CODES, type Customer, findCustomer, type IdentitySession } from '../world/customers';
import { addRecord } from '../world/records';
import { adminToken, userNameSuffix } from './remoteConfig';
import { basicCredentials, bearerOf, challengeOf } from './shopperLogin';

type Texts = Record<string, string | undefined>;

const SOCIAL_PROVIDER = /^(Kestrine|Tovrin)_(Google|Facebook|Apple)$/;
const SOCIAL_LOOKS = {
  Google: { accent: '#1a5fd0', onAccent: '#fff', font: 'system-ui, Arial, sans-serif' },
  Facebook: { accent: '#1259c3', onAccent: '#fff', font: 'system-ui, Arial, sans-serif' },
  Apple: { accent: '#000', onAccent: '#fff', font: 'system-ui, Arial, sans-serif' },
};

type SocialRequest = {
  redirectUri: string;
  clientId: string;
  state?: string;
  challenge?: string;
  network: keyof typeof SOCIAL_LOOKS;
};
type PendingCode = {
  customer: Customer;
  clientId: string;
  redirectUri: string;
  challenge?: string;
};
type MailLink = { customer: Customer; purpose: 'confirm' | 'password' };

/** Data requests are refused with a list of errors, sign-in requests with one record. */
const refuseData = (status: number, errorCode: string, message: string) =>
  new Refusal(status, [{ errorCode, message }]);
const refuseSignIn = (error: string, why: string) => new Refusal(400, { error, error_description: why });

const today = () => new Date().toISOString().slice(0, 10);

const identityProvider: SandboxService = async (app, { world, settings, say }) => {
  const codes = new Map<string, PendingCode>();
  const socialRequests = new Map<string, SocialRequest>();
  const mailLinks = new Map<string, MailLink>();

  const expiry = () => Date.now() + settings.tokenLifeSeconds * 1000;
  const secret = () => randomBytes(24).toString('base64url');

  /** A user name is the e-mail address with the provider's suffix. */
  function findByUserName(userName: string): Customer | undefined {
    const suffix = userNameSuffix(settings);
    if (!userName.endsWith(suffix)) return undefined;
    return findCustomer(world.customers, userName.slice(0, userName.length - suffix.length));
  }

  /** Who asks: the shop itself with its administrative token, or a customer. */
  function caller(request: FastifyRequest): 'admin' | Customer {
    const token = bearerOf(request);
    if (token && token === adminToken(settings)) return 'admin';
    const session = world.customers.identitySessions.find((one) => one.accessToken === token);
    if (!session || session.expiresAt <= Date.now()) {
      throw refuseData(401, 'INVALID_SESSION_ID', 'Session expired or invalid');
    }
    return session.customer;
  }

  function requireAdmin(request: FastifyRequest) {
    if (caller(request) !== 'admin') {
      throw refuseData(403, 'INSUFFICIENT_ACCESS', 'Customers may not do this.');
    }
  }

  /** The customer with that record, when the caller may see it. */
  function ownRecord(request: FastifyRequest, matches: (customer: Customer) => boolean): Customer {
    const who = caller(request);
    const customer = world.customers.list.find(matches);
    if (who !== 'admin' && who !== customer) {
      throw refuseData(403, 'INSUFFICIENT_ACCESS', 'This record belongs to somebody else.');
    }
    if (!customer) throw refuseData(404, 'NOT_FOUND', 'The requested resource does not exist');
    return customer;
  }

  function sendMail(request: FastifyRequest, customer: Customer, purpose: MailLink['purpose']) {
    const code = secret();
    mailLinks.set(code, { customer, purpose });
    const url = `${addressOf(request)}/identity/${purpose === 'confirm' ? 'confirm' : 'set-password'}?code=${code}`;
    addRecord(world.records, 'mail', { to: customer.email, purpose, url });
    say(`mail to ${customer.email} (${purpose}): ${url}`);
  }

  // ---- Signing in -------------------------------------------------------------------------

  app.post<{ Body: Texts | undefined }>('/services/oauth2/authorize', async (request) => {
    const { body = {} } = request;
    if (request.headers['auth-request-type'] !== 'Named-User') {
      throw refuseSignIn('invalid_request', 'The header Auth-Request-Type must be Named-User.');
    }
    if (body.response_type !== 'code_credentials' || !body.client_id || !body.redirect_uri) {
      throw refuseSignIn('invalid_request', 'response_type, client_id or redirect_uri is wrong.');
    }
    const { user, password } = basicCredentials(request);
    const customer = findByUserName(user);
    if (!customer || customer.password !== password) {
      throw refuseSignIn('invalid_grant', 'authentication failure');
    }
    const code = secret();
    codes.set(code, { customer, clientId: body.client_id, redirectUri: body.redirect_uri });
    return { code };
  });

  app.post<{ Body: Texts | undefined }>('/services/oauth2/token', async (request) => {
    const { body = {} } = request;
    const answer = (session: IdentitySession) => ({
      access_token: session.accessToken,
      id: `${addressOf(request)}/identity/id/00DSANDBOX/${session.customer.userId}`,
      token_type: 'Bearer',
      issued_at: String(Date.now()),
    });

    if (body.grant_type === 'refresh_token') {
      const session = world.customers.identitySessions.find((one) => one.refreshToken === body.refresh_token);
      if (!session) throw refuseSignIn('invalid_grant', 'expired access/refresh token');
      session.accessToken = `identity.${secret()}`;
      session.expiresAt = expiry();
      return answer(session);
    }
    if (body.grant_type !== 'authorization_code') {
      throw refuseSignIn('unsupported_grant_type', 'grant type not supported');
    }
    const pending = codes.get(body.code ?? '');
    codes.delete(body.code ?? '');
    if (
      !pending ||
      pending.clientId !== body.client_id ||
      pending.redirectUri !== body.redirect_uri ||
      (pending.challenge !== undefined && pending.challenge !== challengeOf(body.code_verifier))
    ) {
      throw refuseSignIn('invalid_grant', 'invalid authorization code');
    }
    const session: IdentitySession = {
      customer: pending.customer,
      accessToken: `identity.${secret()}`,
      refreshToken: `identity-refresh.${secret()}`,
      expiresAt: expiry(),
    };
    world.customers.identitySessions.push(session);
    return { ...answer(session), refresh_token: session.refreshToken };
  });

  app.post<{ Body: Texts | undefined }>('/services/oauth2/revoke', async ({ body = {} }) => {
    const sessions = world.customers.identitySessions;
    const index = sessions.findIndex((one) => one.accessToken === body.token || one.refreshToken === body.token);
    if (index < 0) throw refuseSignIn('invalid_token', 'invalid token');
    sessions.splice(index, 1);
    return {};
  });

  // ---- Social sign-in: a page in the system browser ---------------------------------------

  /** The app's own scheme, or a page of the app that runs in a browser beside the sandbox. */
  function mayRedirectTo(address: string, request: FastifyRequest): boolean {
    if (!URL.canParse(address)) return false;
    const { protocol, hostname } = new URL(address);
    if (/^com\.ostrell\.(kestrine|tovrin)\.(ca|us):$/.test(protocol)) return true;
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

  app.get<{ Querystring: Texts }>('/authorize', async (request, reply) => {
    const { query } = request;
    const provider = SOCIAL_PROVIDER.exec(query.sso_provider ?? '');
    const wrong =
      (!provider && 'sso_provider is unknown.') ||
      (query.response_type !== 'code' && 'response_type must be code.') ||
      (!query.client_id && 'client_id is missing.') ||
      (!mayRedirectTo(query.redirect_uri ?? '', request) && 'redirect_uri is none of the apps.') ||
      (query.code_challenge_method === 'plain' && 'code_challenge_method must be S256.');
    if (wrong || !provider) {
      return sendPage(reply, { title: 'Sign-in', body: `<p>${wrong}</p>` }, 400);
    }
    const network = provider[2] as SocialRequest['network'];
    const id = secret();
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
<form method="post" action="/identity/authorize/${id}">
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
<form method="post" action="/identity/authorize/${id}">
<label for="name">First name</label><input id="name" name="firstName" autocomplete="given-name">
<label for="email">E-mail</label><input id="email" name="email" type="email" required autocomplete="email">
<button class="main">Continue</button>
</form>
<form method="post" action="/identity/authorize/${id}"><button name="cancel" value="yes">Cancel</button></form>`,
    });
  });

  app.post<{ Params: { id: string }; Body: Texts | undefined }>(
    '/authorize/:id',
    async ({ params, body = {} }, reply) => {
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
          // Nobody knows it: this account has no sign-in by e-mail until a password is set.
          password: secret(),
          firstName: body.firstName ?? '',
          lastName: 'Customer',
          membership: { enrolledOn: today() },
        });
      const code = secret();
      codes.set(code, { customer, ...social });
      return reply.redirect(backToApp(social, { code }), 303);
    },
  );

  // ---- Accounts ----------------------------------------------------------------------------

  app.get<{ Params: { email: string } }>('/services/apexrest/getUserProfileInfo/:email', async (request) => {
    requireAdmin(request);
    const customer = findCustomer(world.customers, request.params.email);
    if (!customer) return { response_code: 400 };
    if (!customer.isVerified) sendMail(request, customer, 'confirm');
    return {
      response_code: 200,
      isVerified: customer.isVerified,
      termsAndConditionAccepted: customer.termsAccepted,
      enrollmentChannel: customer.enrollmentChannel,
    };
  });

  app.get<{ Params: { userName: string } }>(
    '/services/apexrest/invokeForgetPasswordEmail/:userName',
    async (request) => {
      requireAdmin(request);
      const customer = findByUserName(request.params.userName);
      if (!customer) return { responseCode: '203', responseMessage: 'User not found' };
      sendMail(request, customer, 'password');
      return { responseCode: '200', responseMessage: 'Email sent' };
    },
  );

  app.post<{ Params: { version: string }; Body: { inputs?: Record<string, unknown>[] } | undefined }>(
    '/services/data/:version/actions/custom/flow/Loyalty_New_Member_Enrollment',
    async (request) => {
      requireAdmin(request);
      const input = request.body?.inputs?.[0] ?? {};
      const email = String(input.emailAddress ?? '')
        .trim()
        .toLowerCase();
      const brand = BRAND_CODES.find((code) => code === input.brand);
      const country = input.country;
      const wrong =
        (!/^\S+@\S+$/.test(email) && 'emailAddress is no e-mail address.') ||
        (typeof input.password !== 'string' && 'password is missing.') ||
        (!brand && 'brand is unknown.') ||
        (country !== 'CA' && country !== 'US' && 'country is unknown.') ||
        (findCustomer(world.customers, email) && 'A user with this e-mail exists.');
      if (wrong) throw refuseData(400, 'INVALID_INPUT', wrong);

      const customer = addCustomer(world.customers, {
        email,
        password: String(input.password),
        firstName: String(input.firstName ?? ''),
        lastName: String(input.lastName || 'Customer'),
        country: country === 'US' ? 'US' : 'CA',
        locale: input.locale === 'French' ? 'fr_CA' : country === 'US' ? 'en_US' : 'en_CA',
        isVerified: false,
        membership: { enrolledOn: today() },
      });
      if (brand) customer.consents[brand].email = input.emailSubscribe === true;
      sendMail(request, customer, 'confirm');
      return [
        {
          actionName: 'Loyalty_New_Member_Enrollment',
          errors: null,
          isSuccess: true,
          outputValues: { sfUserId: customer.userId },
        },
      ];
    },
  );

  app.post<{
    Params: { version: string };
    Body: { inputs?: { MembershipNumber?: string }[] } | undefined;
  }>('/services/data/:version/actions/custom/flow/Anonymize_Customer', async (request) => {
    requireAdmin(request);
    const number = request.body?.inputs?.[0]?.MembershipNumber;
    const customer = world.customers.list.find((one) => number && one.membership.number === number);
    if (customer) {
      Object.assign(customer, { firstName: '', lastName: 'Customer', isDeleted: true });
      delete customer.phone;
      delete customer.birthdate;
      delete customer.postalCode;
    }
    return [{ actionName: 'Anonymize_Customer', errors: null, isSuccess: true, outputValues: {} }];
  });

  app.get<{ Params: { userId: string } }>('/services/apexrest/getCCProfileInfo/:userId', async (request) => {
    const customer = ownRecord(request, (one) => one.userId === request.params.userId);
    const { membership } = customer;
    return {
      contactRecord: {
        Id: customer.contactId,
        IsVerified__c: customer.isVerified,
        SFCC_Customer_Id__c: customer.id,
        FirstName: customer.firstName || undefined,
        LastName: customer.lastName,
        Email: customer.email,
        Birthdate: customer.birthdate,
        MailingPostalCode: customer.postalCode,
        MobilePhone: customer.phone,
      },
      contactPreferences: BRAND_CODES.map((code) => ({
        Id: customer.consents[code].preferenceId,
        Brand__c: code,
        SMS_OptIn__c: customer.consents[code].sms,
      })),
      programMember: {
        Id: membership.id,
        MembershipNumber: membership.number,
        ProgramId: '0lpSANDBOX0001',
        TermsAndConditionsAccepted__c: customer.termsAccepted,
        EnrollmentChannel: customer.enrollmentChannel,
        Download_Open_Kestrine_App__c: customer.hasOpenedApp.KST,
        Download_Open_Tovrin_App__c: customer.hasOpenedApp.TVR,
      },
      userRecord: { LanguageLocaleKey: customer.locale },
      Country: customer.country,
    };
  });

  type RecordRoute = { Params: { version: string; id: string }; Body: Record<string, unknown> | undefined };

  /** Only these fields, only texts; the provider names the first one that it doesn't know. */
  function textFields(body: Record<string, unknown> | undefined, known: readonly string[]): Texts {
    for (const [name, value] of Object.entries(body ?? {})) {
      if (!known.includes(name)) throw refuseData(400, 'INVALID_FIELD', `No such field: ${name}`);
      if (value !== null && typeof value !== 'string') {
        throw refuseData(400, 'JSON_PARSER_ERROR', `${name} must be a text.`);
      }
    }
    return (body ?? {}) as Texts;
  }
  const checkDay = (name: string, day: string | undefined) => {
    if (day && (!/^\d{4}-\d\d-\d\d$/.test(day) || Number.isNaN(Date.parse(day)))) {
      throw refuseData(400, 'JSON_PARSER_ERROR', `${name} is no day in the form YYYY-MM-DD.`);
    }
  };

  app.patch<RecordRoute>('/services/data/:version/sobjects/Contact/:id', async (request, reply) => {
    const customer = ownRecord(request, (one) => one.contactId === request.params.id);
    const names = ['FirstName', 'LastName', 'Birthdate', 'MailingPostalCode', 'MobilePhone'];
    const fields = textFields(request.body, names);
    checkDay('Birthdate', fields.Birthdate);
    if ('FirstName' in fields) customer.firstName = fields.FirstName ?? '';
    if ('LastName' in fields) customer.lastName = fields.LastName || 'Customer';
    if ('Birthdate' in fields) customer.birthdate = fields.Birthdate || undefined;
    if ('MailingPostalCode' in fields) customer.postalCode = fields.MailingPostalCode || undefined;
    if ('MobilePhone' in fields) customer.phone = fields.MobilePhone || undefined;
    return reply.code(204).send();
  });

  app.patch<RecordRoute>('/services/data/:version/sobjects/ContactPreference__c/:id', async (request, reply) => {
    const consentsOf = (one: Customer) =>
      Object.values(one.consents).find((consents) => consents.preferenceId === request.params.id);
    const customer = ownRecord(request, (one) => consentsOf(one) !== undefined);
    const fields = textFields(request.body, ['SMS_OptInDate__c', 'SMS_UnsubDate__c']);
    checkDay('SMS_OptInDate__c', fields.SMS_OptInDate__c);
    checkDay('SMS_UnsubDate__c', fields.SMS_UnsubDate__c);
    const consents = consentsOf(customer);
    if (consents) consents.sms = Boolean(fields.SMS_OptInDate__c) && !fields.SMS_UnsubDate__c;
    return reply.code(204).send();
  });

  app.patch<RecordRoute>('/services/data/:version/sobjects/User/:id', async (request, reply) => {
    const customer = ownRecord(request, (one) => one.userId === request.params.id);
    const fields = textFields(request.body, ['LanguageLocaleKey', 'LocaleSidKey']);
    const locale = (['en_CA', 'fr_CA', 'en_US'] as const).find((one) => one === fields.LanguageLocaleKey);
    if (!locale) throw refuseData(400, 'INVALID_OR_NULL_FOR_RESTRICTED_PICKLIST', 'Unknown locale');
    customer.locale = locale;
    return reply.code(204).send();
  });

  app.get<RecordRoute>('/services/data/:version/sobjects/User/:id/password', async (request) => {
    ownRecord(request, (one) => one.userId === request.params.id);
    return { isExpired: false };
  });

  // ---- CRM: who the marketing services know, and what they may send ------------------------

  app.post<{ Body: Record<string, unknown> | undefined }>('/services/apexrest/sfid/customer', async (request) => {
    requireAdmin(request);
    const { body = {} } = request;
    const brand = BRAND_CODES.find((code) => code === body.Brand);
    if (typeof body.Email !== 'string' || !body.Email || !brand) {
      throw refuseData(400, 'INVALID_INPUT', 'Email or Brand is missing.');
    }
    const customer = findCustomer(world.customers, body.Email);
    // Guests who buy become contacts too: the same address always gets the same id.
    const id =
      customer?.contactId ??
      `003G${createHash('sha256').update(body.Email.toLowerCase()).digest('hex').slice(0, 14).toUpperCase()}`;
    if (body.Type === 'Lookup') return { CustomerID: id };
    if (body.Type !== 'Update') throw refuseData(400, 'INVALID_INPUT', 'Type is unknown.');

    const events = Array.isArray(body.Events) ? (body.Events as Record<string, unknown>[]) : [];
    for (const { Channel, OptIn } of events) {
      const consents = customer?.consents[brand];
      if (consents && Channel === 'AppPush') consents.push = OptIn === true;
      if (consents && Channel === 'EmailPromotional') consents.email = OptIn === true;
    }
    return {
      CustomerID: id,
      Events: events.map(({ Brand = brand, Channel, OptIn }) => ({
        Brand,
        Channel,
        OptIn: OptIn === true,
      })),
    };
  });

  // ---- Pages that mails lead to --------------------------------------------------------------

  const linkUsed = '<h1>This link was used already</h1><p>Ask for a new mail in the app.</p>';

  app.get<{ Querystring: Texts }>('/confirm', async ({ query }, reply) => {
    const link = mailLinks.get(query.code ?? '');
    if (link?.purpose !== 'confirm') {
      return sendPage(reply, { title: 'Confirm your e-mail', body: linkUsed }, 410);
    }
    link.customer.isVerified = true;
    return sendPage(reply, {
      title: 'Confirm your e-mail',
      body: '<h1>Thank you!</h1><p>Your e-mail address is confirmed. You can now sign in to the app.</p>',
    });
  });

  const passwordForm = (code: string, complaint = '') =>
    `<h1>Choose a new password</h1>${complaint && `<p class="wrong" role="alert">${complaint}</p>`}
<form method="post" action="/identity/set-password">
<input type="hidden" name="code" value="${escapeHtml(code)}">
<label for="password">New password</label>
<input id="password" name="password" type="password" minlength="8" required autocomplete="new-password">
<button class="main">Save</button></form>`;

  app.get<{ Querystring: Texts }>('/set-password', async ({ query: { code = '' } }, reply) => {
    const isOpen = mailLinks.get(code)?.purpose === 'password';
    const body = isOpen ? passwordForm(code) : linkUsed;
    return sendPage(reply, { title: 'New password', body, look: LOOKS.kestrine }, isOpen ? 200 : 410);
  });

  app.post<{ Body: Texts | undefined }>('/set-password', async ({ body = {} }, reply) => {
    const { code = '', password = '' } = body;
    const link = mailLinks.get(code);
    if (link?.purpose !== 'password') {
      return sendPage(reply, { title: 'New password', body: linkUsed }, 410);
    }
    if (password.length < 8) {
      const form = passwordForm(code, 'Use at least 8 characters.');
      return sendPage(reply, { title: 'New password', body: form }, 400);
    }
    mailLinks.delete(code);
    link.customer.password = password;
    link.customer.isVerified = true;
    const text = '<h1>Saved</h1><p>Sign in to the app with your new password.</p>';
    return sendPage(reply, { title: 'New password', body: text });
  });
};

export default identityProvider;
