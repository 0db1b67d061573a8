import { randomBytes } from 'node:crypto';

import type { FastifyRequest } from 'fastify';

import { Refusal, type SandboxSettings } from '../service';
import type { World } from '../world';
import { type Customer, findCustomer } from '../world/customers';
import { adminToken, userNameSuffix } from './remoteConfig';
import { bearerOf } from './shopperLogin';

/** Fields of a form or a query. */
export type Texts = Record<string, string | undefined>;

/** Data requests return errors as a list. Sign-in requests return a single object, see `refuseSignIn`. */
export const refuseData = (status: number, errorCode: string, message: string) =>
  new Refusal(status, [{ errorCode, message }]);
export const refuseSignIn = (error: string, why: string) => new Refusal(400, { error, error_description: why });

export const newSecret = () => randomBytes(24).toString('base64url');

type Provider = { world: World; settings: SandboxSettings };

/** Finds a customer by user name, which is the e-mail address plus the provider's suffix. */
export function findByUserName({ world, settings }: Provider, userName: string): Customer | undefined {
  const suffix = userNameSuffix(settings);
  if (!userName.endsWith(suffix)) return undefined;
  return findCustomer(world.customers, userName.slice(0, userName.length - suffix.length));
}

/** Returns the customer who sent the request, or "admin" for requests with the shop's administrative token. */
function caller({ world, settings }: Provider, request: FastifyRequest): 'admin' | Customer {
  const token = bearerOf(request);
  if (token && token === adminToken(settings)) return 'admin';
  const session = world.customers.identitySessions.find((one) => one.accessToken === token);
  if (!session || session.expiresAt <= Date.now()) {
    throw refuseData(401, 'INVALID_SESSION_ID', 'Session expired or invalid');
  }
  return session.customer;
}

export function requireAdmin(provider: Provider, request: FastifyRequest) {
  if (caller(provider, request) !== 'admin') {
    throw refuseData(403, 'INSUFFICIENT_ACCESS', 'Customers may not do this.');
  }
}

/** Returns the matching customer. Customers may access only their own record. The admin token gives access to all. */
export function ownRecord(
  provider: Provider,
  request: FastifyRequest,
  matches: (customer: Customer) => boolean,
): Customer {
  const who = caller(provider, request);
  const customer = provider.world.customers.list.find(matches);
  if (who !== 'admin' && who !== customer) {
    throw refuseData(403, 'INSUFFICIENT_ACCESS', 'This record belongs to somebody else.');
  }
  if (!customer) throw refuseData(404, 'NOT_FOUND', 'The requested resource does not exist');
  return customer;
}
