import { getSetting, RemoteConfigKeys } from '@/config/remoteConfig';
import { LogService } from '@/runtime/LogService';

import { HttpService } from './http/HttpService';
import { adminToken } from './loginSettings';

export interface CrmCustomer {
  CustomerID?: string;
}

/** Sends a customer's record to the CRM. Gives its answer, or null when that failed; never rejects. */
export async function sendSubscriberKeyRequest(record: Record<string, unknown>): Promise<CrmCustomer | null> {
  try {
    const { data } = await HttpService.post<CrmCustomer>(
      `${getSetting(RemoteConfigKeys.SFID_API_URL)}/services/apexrest/sfid/customer/`,
      record,
      { headers: { Authorization: `Bearer ${adminToken()}` } },
    );
    return data;
  } catch (error) {
    LogService.error('HTTP.SFidCustomerService', 'Could not get customer ID', error);
    return null;
  }
}
