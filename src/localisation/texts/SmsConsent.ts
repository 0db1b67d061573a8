import { rows } from '../rows';

export const SmsConsent = rows({});
