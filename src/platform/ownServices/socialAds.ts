import { sendRecord } from '../records';

export type Params = Record<string, unknown>;

export function logSocialEvent(name: string, valueOrParams?: number | Params, params?: Params): void {
  const isValue = typeof valueOrParams === 'number';
  sendRecord('social', {
    name,
    value: isValue ? valueOrParams : undefined,
    params: isValue ? params : valueOrParams,
  });
}

export function logSocialPurchase(amount: number, currency: string, params?: Params): void {
  sendRecord('social', { name: 'purchase', value: amount, currency, params });
}
