import { withActivityIndicator } from '@/services/http/activityIndicator';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

/** What a customer agreed to, as fields of their record in the shop. */
interface EmailConsents {
  c_email_kestrine_optedIn: boolean;
  c_email_tovrin_optedIn: boolean;
  c_email_loyalty_optedIn: boolean;
  /** (ddd)ddd-dddd. Left out, the number in the record stays. */
  phone_home?: string;
}

/** Writes the consents into the customer's record. Rejects when that fails. */
export const IsEmailOptIn = async (consents: EmailConsents, customerId: string) =>
  OCAPI.patch<unknown>(`customers/${pathSegment(customerId)}`, consents, withActivityIndicator());
