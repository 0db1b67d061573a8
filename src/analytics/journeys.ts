import { getBrand } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { getCountry } from '@/config/country';
import { BUNDLE_ID } from '@/constants/device';
import { getLanguage } from '@/localisation/locale';
import { LogService } from '@/runtime/LogService';
import { brandCode } from '@/services/authentication/identityRecords';
import { readSubscriberKey } from '@/services/crmCustomerService';
import { createMeasuredClient } from '@/services/http/HttpService';

/** Prefixes of the marketing cloud's event definition keys. */
export const IISEventCategory = {
  VIEW_ITEM: 'View_Product_App_',
  ADD_TO_CART: 'Add_To_Cart_App_',
  PURCHASE: 'Purchase_Product_App_',
  REMOVE_FROM_CART: 'Remove_From_Cart_App_',
} as const;
export type IISEventCategory = (typeof IISEventCategory)[keyof typeof IISEventCategory];

// The app doesn't use `IISChannels`, `IISItemAction` and `IISActionTypes`.
export const IISChannels = { APP: 'app' } as const;

export const IISItemAction = {
  VIEW_ITEM: 'View Item',
  VIEW_CATEGORY: 'View Category',
  VIEW_CART: 'View Cart',
  ADD_TO_CART: 'Add To Cart',
  UPDATE_LINE_ITEM: 'Update Line Item',
  PURCHASE: 'Purchase',
} as const;

export const IISActionTypes = {
  VIEW_ITEM: 'Events API - View Item',
  VIEW_CATEGORY: 'Events API - View Category',
  VIEW_CART: 'Events API - View Cart',
  ADD_TO_CART: 'Events API - Add To Cart',
  UPDATE_LINE_ITEM: 'Events API - Update Line Item',
  PURCHASE: 'Events API - Purchase',
} as const;

interface JourneyEvent {
  ContactKey: string;
  EventDefinitionKey: string;
  EstablishContactKey: true;
  Data: Record<string, unknown>;
}

export const productLink = (productId: string) => `${getBrand()}://product/${productId}`;
export const cartLink = () => `${getBrand()}://screen/cart`;

const environment = BUNDLE_ID.includes('dev') ? 'DEV' : 'PROD';

/** Creates an event about the signed-in customer, with the customer's subscriber key in the marketing cloud. */
export async function createJourneyEvent(
  category: IISEventCategory,
  email: string | undefined,
  fields: Record<string, unknown>,
): Promise<JourneyEvent> {
  const subscriberKey = (await readSubscriberKey())?.CustomerID ?? '';
  return {
    ContactKey: subscriberKey,
    EventDefinitionKey: `${category}${brandCode()}-${getCountry()}-${environment}`,
    EstablishContactKey: true,
    Data: {
      SubscriberKey: subscriberKey,
      EmailAddress: email,
      ...fields,
      Language: getLanguage(),
      Country: getCountry(),
    },
  };
}

export const MarketingCloud = createMeasuredClient({
  baseURL: getBuildSetting('MARKETING_CLOUD_PUSH_URL') ?? '',
  headers: { 'Content-Type': 'application/json' },
});

/** Sends an event, with a new access token each time. Resolves with null on failure; never rejects. */
export async function sendMarketingCloudPushEvent(event: JourneyEvent): Promise<unknown> {
  try {
    const { data } = await MarketingCloud.post<{ access_token: string }>('/v2/token', {
      grant_type: 'client_credentials',
      client_id: getBuildSetting('MARKETING_CLOUD_PUSH_CLIENT_ID'),
      client_secret: getBuildSetting('MARKETING_CLOUD_PUSH_CLIENT_SECRET'),
      account_id: getBuildSetting('MARKETING_CLOUD_PUSH_CLIENT_ACCOUNT_ID'),
    });
    const answer = await MarketingCloud.post<unknown>(getBuildSetting('MARKETING_CLOUD_PUSH_REST_URL') ?? '', event, {
      // Without the charset, the marketing cloud misreads accented characters in product names.
      headers: { Authorization: `Bearer ${data.access_token}`, 'Content-Type': 'application/json; charset=UTF-8' },
    });
    return answer.data;
  } catch (error) {
    // `LogService` leaves out the failed request, which contains the client secret or the token.
    LogService.error('HTTP.MarketingCloudPushService', 'Could not send event', error);
    return null;
  }
}
