import { withActivityIndicator } from '@/services/http/activityIndicator';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

/** The customer's consents, as fields of their record at the shop. */
interface EmailConsents {
  c_email_kestrine_optedIn: boolean;
  c_email_tovrin_optedIn: boolean;
  c_email_loyalty_optedIn: boolean;
  /** Format: (ddd)ddd-dddd. If missing, the stored number stays. */
  phone_home?: string;
}

/** Stores the consents in the customer's record. Rejects on failure. */
export const IsEmailOptIn = async (consents: EmailConsents, customerId: string) =>
  OCAPI.patch<unknown>(`customers/${pathSegment(customerId)}`, consents, withActivityIndicator());
