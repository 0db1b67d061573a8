import { randomUUID } from 'node:crypto';

import type { APIRequestContext } from '@playwright/test';

import { sandboxAddress } from './builds';

/** Creates a customer for a single journey, since other journeys use the same shop at the same time. */
export async function newCustomer(request: APIRequestContext): Promise<string> {
  const email = `${randomUUID().slice(0, 13)}@example.com`;
  await request.post(`${sandboxAddress}/control/customer`, { data: { email } });
  return email;
}
