import { createHash, randomBytes } from 'node:crypto';

import type { FastifyRequest } from 'fastify';

import { Refusal, type SandboxService, type SandboxSettings } from '../service';
import type { World } from '../world';
import { type Customer, findCustomer, type ShopperSession } from '../world/customers';

const CHANNELS = ['KestrineTovrinCA', 'KestrineTovrinUS'];
const STOREFRONT_ROUTE = /\/Sites-(\w+)-Site\/default\/SLASCallback-RetrieveCode$/;

type PendingCode = {
  clientId: string;
  redirectUri: string;
  challenge: string;
  usid: string;
  customerId: string;
  customer?: Customer;
};

/** Creates an error response of the shop API. The app evaluates its status and sometimes its type. */
export function shopFault(status: number, type: string, message: string): Refusal {
  return new Refusal(status, { _v: '24.1', fault: { type, message } });
}

/**
 * Returns the session of a shop API request. Responds with 401 if the token is missing, unknown or expired, so that the
 * app refreshes it. Responds with 403 if `customerId` is given and belongs to another customer.
 */
export function requireShopper(request: FastifyRequest, world: World, customerId?: string): ShopperSession {
  const token = bearerOf(request);
  if (!token) {
    throw shopFault(401, 'AuthorizationHeaderMissingException', 'No bearer token was sent.');
  }
  const session = world.customers.shopperSessions.get(token);
  if (!session) {
    throw shopFault(401, 'AuthenticationFailedException', 'The bearer token is unknown.');
  }
  if (session.expiresAt <= Date.now()) {
    throw shopFault(401, 'ExpiredTokenException', 'The bearer token has expired.');
  }
  if (customerId !== undefined && session.customerId !== customerId) {
    throw shopFault(403, 'CustomerAccessDeniedException', 'This is another customer.');
  }
  return session;
}

/** Like `requireShopper`, but refuses guests and returns the customer. */
export function requireCustomer(request: FastifyRequest, world: World, customerId: string): Customer {
  const { customer } = requireShopper(request, world, customerId);
  if (!customer) {
    throw shopFault(403, 'CustomerAccessDeniedException', 'Guests have no customer record.');
  }
  return customer;
}

export function bearerOf(request: FastifyRequest): string | undefined {
  return /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
}

export function basicCredentials(request: FastifyRequest): { user: string; password: string } {
  const encoded = /^Basic (.+)$/.exec(request.headers.authorization ?? '')?.[1] ?? '';
  const text = Buffer.from(encoded, 'base64').toString('utf8');
  const colon = text.indexOf(':');
  return colon < 0 ? { user: text, password: '' } : { user: text.slice(0, colon), password: text.slice(colon + 1) };
}

/** Returns the PKCE code challenge for a code verifier. */
export const challengeOf = (verifier = '') => createHash('sha256').update(verifier).digest('base64url');

/** Both login services wait for `finish` during a token renewal. Tests replace it to keep a renewal open. */
export const tokenRenewal = { finish: async () => {} };

/** Refresh tokens whose renewal hasn't finished. */
const inRenewal = new Set<string>();

/** Waits until a renewal has finished. Meanwhile, refuses other requests with the same refresh token. */
export async function renewOnce(refreshToken: string, refusal: Refusal): Promise<void> {
  if (inRenewal.has(refreshToken)) throw refusal;
  inRenewal.add(refreshToken);
  await tokenRenewal.finish();
  inRenewal.delete(refreshToken);
}

const REFRESH_TOKEN_LIFE_MS = 30 * 24 * 3_600_000;

const newToken = (kind: string) => `${kind}.${randomBytes(24).toString('base64url')}`;

/**
 * Checks the password that the app sends after the customer has signed in at the identity provider. An example is
 * "kestrineemailTOKEN:USERID", with the identity provider's access token and user id.
 */
function hasIdentityOf(customer: Customer, password: string, brand: string, world: World): boolean {
  return world.customers.identitySessions.some(({ accessToken, customer: owner, expiresAt, signedInBy }) => {
    if (owner !== customer || expiresAt <= Date.now()) return false;
    return password === `${(brand + signedInBy).toLowerCase()}${accessToken}:${customer.userId}`;
  });
}

function startSession(
  world: World,
  settings: SandboxSettings,
  who: Pick<ShopperSession, 'customerId' | 'usid' | 'customer'>,
) {
  const session: ShopperSession = {
    ...who,
    accessToken: newToken('shopper'),
    expiresAt: Date.now() + settings.tokenLifeSeconds * 1000,
  };
  const refreshToken = newToken('shopper-refresh');
  world.customers.shopperSessions.set(session.accessToken, session);
  world.customers.shopperRefreshTokens.set(refreshToken, { ...who, expiresAt: Date.now() + REFRESH_TOKEN_LIFE_MS });
  return {
    access_token: session.accessToken,
    refresh_token: refreshToken,
    expires_in: settings.tokenLifeSeconds,
    token_type: 'Bearer',
    usid: who.usid,
    customer_id: who.customerId,
    enc_user_id: who.customer ? createHash('sha256').update(who.customer.email).digest('hex').toUpperCase() : '',
  };
}

/** Ends one session and invalidates its refresh token. The customer stays signed in on other devices. */
export function endShopperSession(world: World, { usid }: ShopperSession) {
  const { shopperSessions, shopperRefreshTokens } = world.customers;
  for (const sessions of [shopperSessions, shopperRefreshTokens]) {
    for (const [token, session] of sessions) {
      if (session.usid === usid) sessions.delete(token);
    }
  }
}

const shopperLogin: SandboxService = async (app, { world, settings }) => {
  const codes = new Map<string, PendingCode>();
  const oauth = '/shopper/auth/v1/organizations/:organisation/oauth2';

  const refuse = (status: number, error: string, why: string) =>
    new Refusal(status, { error, error_description: why, message: why });

  function startSignIn(query: Record<string, string | undefined>, who: Pick<PendingCode, 'customerId' | 'customer'>) {
    const channel = STOREFRONT_ROUTE.exec(query.redirect_uri ?? '')?.[1];
    if (!channel || !CHANNELS.includes(channel)) {
      throw refuse(400, 'invalid_request', 'redirect_uri is no route of a known storefront.');
    }
    if (!query.client_id || !query.code_challenge || query.response_type !== 'code') {
      throw refuse(400, 'invalid_request', 'client_id, code_challenge or response_type is wrong.');
    }
    const authCode = newToken('code');
    const usid = newToken('usid');
    codes.set(authCode, {
      ...who,
      usid,
      clientId: query.client_id,
      redirectUri: query.redirect_uri ?? '',
      challenge: query.code_challenge,
    });
    return { authCode, usid };
  }

  app.get<{ Querystring: Record<string, string | undefined> }>(`${oauth}/authorize`, async ({ query }) => {
    if (query.hint !== 'guest') throw refuse(400, 'invalid_request', 'Only guests start here.');
    return startSignIn(query, { customerId: `guest${randomBytes(8).toString('hex')}` });
  });

  app.post<{ Querystring: Record<string, string | undefined> }>(`${oauth}/login`, async (request) => {
    const { query } = request;
    if (!CHANNELS.includes(query.channel_id ?? '')) {
      throw refuse(400, 'invalid_request', 'channel_id is unknown.');
    }
    if (query.brandid !== 'Kestrine' && query.brandid !== 'Tovrin') {
      throw refuse(400, 'invalid_request', 'brandid is unknown.');
    }
    const { user, password } = basicCredentials(request);
    const customer = findCustomer(world.customers, user);
    if (!customer || !hasIdentityOf(customer, password, query.brandid, world)) {
      throw refuse(401, 'unauthorized', 'The identity provider knows no such session.');
    }
    return startSignIn(query, { customerId: customer.id, customer });
  });

  app.post<{ Body: Record<string, string | undefined> | undefined }>(`${oauth}/token`, async ({ body = {} }) => {
    if (body.grant_type === 'refresh_token') {
      const { refresh_token: refreshToken = '' } = body;
      if (!CHANNELS.includes(body.channel_id ?? '')) throw refuse(400, 'invalid_request', 'channel_id is unknown.');
      await renewOnce(refreshToken, refuse(409, 'conflict', 'The refresh token is already being renewed.'));
      const { shopperRefreshTokens } = world.customers;
      const who = shopperRefreshTokens.get(refreshToken);
      if (!who) throw refuse(400, 'invalid_grant', 'The refresh token is unknown or was used.');
      // The service reports this error in another format, without the field `error`.
      if (who.expiresAt <= Date.now()) {
        throw new Refusal(404, { status_code: 404, message: 'The refresh token has expired.' });
      }
      shopperRefreshTokens.delete(refreshToken);
      return startSession(world, settings, who);
    }
    if (body.grant_type !== 'authorization_code_pkce') {
      throw refuse(400, 'unsupported_grant_type', `No grant type "${body.grant_type ?? ''}".`);
    }
    const pending = codes.get(body.code ?? '');
    codes.delete(body.code ?? '');
    if (
      !pending ||
      pending.challenge !== challengeOf(body.code_verifier) ||
      pending.clientId !== body.client_id ||
      pending.redirectUri !== body.redirect_uri ||
      pending.usid !== body.usid ||
      !pending.redirectUri.includes(`/Sites-${body.channel_id}-Site/`)
    ) {
      throw refuse(400, 'invalid_grant', 'The code is unknown, was used or fits other values.');
    }
    return startSession(world, settings, pending);
  });

  // First step of an account deletion: the customer can't sign in any more, until the app removes this mark. In the
  // second step, the identity provider removes the personal data of members.
  app.patch<{
    Params: { customerId: string };
    Querystring: { siteId?: string };
    Body: { c_salesforce_deleted?: unknown } | undefined;
  }>('/customer/shopper-customers/v1/organizations/:organisation/customers/:customerId', async (request) => {
    const customer = requireCustomer(request, world, request.params.customerId);
    if (!CHANNELS.includes(request.query.siteId ?? '')) {
      throw refuse(400, 'invalid_request', 'siteId is unknown.');
    }
    if (typeof request.body?.c_salesforce_deleted === 'boolean') customer.isDeleted = request.body.c_salesforce_deleted;
    return { customerId: customer.id };
  });
};

export default shopperLogin;
