import { MarketingCloud } from '@/analytics/journeys';
import { localStorage } from '@/config/localStorage';
import { ann } from '@/services/testing/customers';
import { store } from '@/store';
import { featureFlagReceive } from '@/store/featureFlags';
import { setPersonalInfo } from '@/store/profile';

import { marketingCloudAddToCartEvent, marketingCloudPurchaseEvent, marketingCloudUpdateLineItemEvent } from '.';

const post = jest.spyOn(MarketingCloud, 'post');

const socks = { _id: 'colour-1', name: 'Socks', price: 12, quantity: 1 };
const event = () => post.mock.calls[1]?.[1] as { Data: object };

beforeEach(() => {
  post.mockReset().mockResolvedValue({ data: { access_token: 'secret-token' } });
  store.dispatch(featureFlagReceive({ FF_MARKETING_CLOUD_INTERACTION_STUDIO: true }));
  store.dispatch(setPersonalInfo(ann));
});

test("sends an event with the customer's key and a new access token", async () => {
  await localStorage.setItem('subscriberKey', JSON.stringify({ CustomerID: 'crm-1', Email: 'ann@example.com' }));
  await store.dispatch(marketingCloudAddToCartEvent(socks));
  expect(event()).toEqual({
    ContactKey: 'crm-1',
    EventDefinitionKey: expect.stringMatching(/^Add_To_Cart_App_KST-CA-(DEV|PROD)$/),
    EstablishContactKey: true,
    Data: {
      SubscriberKey: 'crm-1',
      EmailAddress: 'ann@example.com',
      Product_ID: 'colour-1',
      Product_Name: 'Socks',
      Product_Image_URL: '',
      Product_Price: 12,
      Deep_Link: 'kestrine://screen/cart',
      Language: 'en',
      Country: 'CA',
    },
  });
  expect(post.mock.calls[1]?.[2]).toEqual({
    headers: { Authorization: 'Bearer secret-token', 'Content-Type': 'application/json; charset=UTF-8' },
  });
});

test('sends the products of a purchase as JSON text', async () => {
  await store.dispatch(marketingCloudPurchaseEvent({ orderId: '42', totalValue: 12, products: [socks] }));
  expect(event().Data).toHaveProperty('Products', '[{"Product_ID":"colour-1","Product_Name":"Socks"}]');
});

test('sends nothing if the feature flag is off, or if the new quantity of an item is not 0', async () => {
  await store.dispatch(marketingCloudUpdateLineItemEvent({ ...socks, quantity: 2 }));
  store.dispatch(featureFlagReceive({ FF_MARKETING_CLOUD_INTERACTION_STUDIO: false }));
  await store.dispatch(marketingCloudUpdateLineItemEvent({ ...socks, quantity: 0 }));
  expect(post).not.toHaveBeenCalled();
});

test('a refused request logs neither the client secret nor the access token', async () => {
  const printed = jest.spyOn(console, 'log').mockImplementation(() => undefined);
  post.mockImplementation(async (url, data) => {
    throw Object.assign(new Error('Request failed'), {
      config: { url, data, headers: { Authorization: 'Bearer secret-token' } },
      response: { status: 401, data },
    });
  });
  const outcome = await store.dispatch(marketingCloudAddToCartEvent(socks));
  expect(outcome).toMatchObject({ meta: { requestStatus: 'fulfilled' }, payload: null });
  const output = JSON.stringify(printed.mock.calls);
  expect(output).toContain('401');
  expect(output).not.toMatch(/client_secret|secret-token/);
  printed.mockRestore();
});
