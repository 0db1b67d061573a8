import { openTestShop } from './testShop';

const { ask, as, find, fill } = openTestShop();

test('the address book has one preferred address and lists it first', async () => {
  const shop = as('tier1');
  const path = 'customers/shopper00000002/addresses';
  await shop('POST', path, { address_id: 'one', city: 'Toronto' });
  await shop('POST', path, { address_id: 'two', city: 'Ottawa', preferred: true });
  expect((await shop('POST', path, { address_id: 'two' })).status).toBe(400);
  const read = async () =>
    (await shop('GET', path)).body.data?.map((one: any) => [one.address_id, one.city, one.preferred]);
  expect(await read()).toEqual([
    ['two', 'Ottawa', true],
    ['one', 'Toronto', false],
  ]);
  await shop('PATCH', `${path}/one`, { preferred: true, city: 'Hamilton' });
  expect((await read())[0]).toEqual(['one', 'Hamilton', true]);
  await shop('DELETE', `${path}/one`);
  await shop('DELETE', `${path}/two`);
  expect(await read()).toBeUndefined();
});

test('returns the address book in pages', async () => {
  const shop = as('tier1');
  const path = 'customers/shopper00000002/addresses';
  for (let number = 0; number < 12; number += 1) await shop('POST', path, { address_id: `${number}` });
  const read = async (query = '') => {
    const { count, total } = (await shop('GET', path + query)).body;
    return [count, total];
  };
  expect([await read(), await read('?start=10'), await read('?count=200')]).toEqual([
    [10, 12],
    [2, 12],
    [12, 12],
  ]);
});

test('suggests places for a typed address and returns the full address of a place', async () => {
  const search = (query: string) => ask('GET', `gateway/gcf/googlePlaceAutocomplete?sessionToken=a&${query}`);
  const { predictions } = (await search('address=218%20queen&getCountry=CA')).body;
  expect(predictions).toMatchObject([{ description: '218 Queen Street West, Toronto, ON' }]);
  const { result } = (await search(`placeID=${predictions[0].place_id}`)).body;
  expect(result.name).toBe('218 Queen Street West');
  expect(result.address_components.find(({ types }: any) => types[0] === 'postal_code').long_name).toBe('M6J 1H4');
  expect((await search('address=218%20queen&getCountry=US')).body.predictions).toEqual([]);
});

test.each([
  ['218 Queen Street West', 'ON', 'M6J 1H4', 'FULL_MATCH'],
  ['5 Unknown Lane', 'ON', 'M6J 1H4', 'FULL_MATCH'],
  ['218 Queen Street West', 'ON', 'K1N 5T5', 'CLOSE_MATCH'],
  ['218 Queen Street West', 'QC', 'M6J 1H4', 'STATE_MISMATCH'],
  ['Queen Street West', 'ON', 'M6J 1H4', 'PARTIAL_MATCH'],
  ['1 Nowhere Road', 'ON', 'M6J 1H4', 'UNDELIVERABLE_ADDRESS'],
  ['218', 'ON', 'M6J 1H4', 'INVALID_MATCH'],
])('validates the address %s, %s %s with the result %s', async (address1, stateCode, postalCode, status) => {
  const query = `query ($address: AddressInput!) { addressValidation(addressObj: $address, countryCode: "CAN") {
    matchLevel { validationStatus } alternateAddresses { address1 postalCode } } }`;
  const address = { address1, stateCode, postalCode, city: 'Toronto', countryCode: 'CA' };
  const { body } = await ask('POST', 'content/graphql', { query, variables: { address } }, 'tier1');
  const { matchLevel, alternateAddresses } = body.data.addressValidation;
  expect(matchLevel.validationStatus).toBe(status);
  if (status === 'CLOSE_MATCH') {
    expect(alternateAddresses).toEqual([{ address1: '218 Queen Street West', postalCode: 'M6J 1H4' }]);
  }
});

test('offers pickup only in stores that have the whole basket in stock', async () => {
  const { sku } = find();
  const search = async (qty: number, radius = 5000) =>
    (
      await ask('POST', 'gateway/gcf/bopisStoreAvailability', {
        country: 'CA',
        brand: 'Kestrine',
        radius,
        postalCode: 'M5B 2H1',
        products: [{ sku, qty, isGiftCard: false }],
        bopisFeatureFlag: true,
      })
    ).body;
  const { pickUpInStore, shipToStore } = await search(1);
  expect(pickUpInStore.length).toBeGreaterThan(0);
  expect(shipToStore[0]).toMatchObject({ city: 'Toronto', distance: 0 });
  expect((await search(100)).pickUpInStore).toEqual([]);
  const shop = as('tier1');
  const { data } = (await shop('GET', `stores/(${pickUpInStore[0].id},999)`)).body;
  expect(data).toMatchObject([{ id: pickUpInStore[0].id, c_pickUpInStore: true }]);

  const basket = await fill(shop, [sku, 1]);
  const choose = (store: string) =>
    shop('PUT', `${basket}/shipments/me/shipping_method?fromStoreId=${store}`, { id: 'pickUpInStore' });
  expect((await choose('999')).status).toBe(400);
  expect((await choose(data[0].id)).body).toMatchObject({
    shipping_total: 0,
    shipments: [{ c_fromStoreId: data[0].id }],
  });
});
