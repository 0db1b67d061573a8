import { randomUUID } from 'node:crypto';

import type { APIRequestContext } from '@playwright/test';

import { sandboxAddress } from './builds';

/** A customer of one journey alone: others run at the same time, in the same shop. */
export async function newCustomer(request: APIRequestContext): Promise<string> {
  const email = `${randomUUID().slice(0, 13)}@example.com`;
  await request.post(`${sandboxAddress}/control/customer`, { data: { email } });
  return email;
}
