/*
 * Runs the app's own GraphQL documents, and a few plain page requests, against a sandbox server
 * that starts once before the tests and closes after them. The tests share that server and its
 * world object, which they also read and change directly from inside the process. The helper ask
 * stores a session under one fixed token before it sends a query, so a call replaces the session
 * of the call before it.
 */
import * as documents from '../src/services/content/documents';
import { type Sandbox, startSandbox } from './server';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
afterAll(() => sandbox.close());

/** Sends a query as a guest, or as the customer with the given e-mail address. */
async function ask(query: string, variables: object = {}, email?: string) {
  // An address that matches no customer leaves customer undefined, so a mistyped one runs the
  // query as a guest.
  const customer = sandbox.world.customers.list.find((one) => one.email === email);
  const session = { accessToken: 'token', expiresAt: Date.now() + 60_000, customerId: 'any', usid: 'any', customer };
  sandbox.world.customers.shopperSessions.set('token', session);
  const response = await fetch(`${sandbox.url}/content/graphql`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: 'Bearer token' },
    body: JSON.stringify({ query, variables }),
  });
  // GraphQL reports refusals in the body, so the errors stand beside the HTTP status and a test
  // can check either.
  return { status: response.status, ...((await response.json()) as { data?: any; errors?: { message: string }[] }) };
}

const home = { storefront: 'Kestrine', path: '/home', locale: 'fr-CA', userAttributes: [] };

test('answers the GraphQL queries for screens, drafts, flags and roles without errors', async () => {
  const answers = await Promise.all([
    ask(documents.HOME_SCREEN, home),
    ask(documents.HOME_SCREEN, { ...home, storefront: 'Tovrin', locale: 'en-US' }),
    ask(documents.CATEGORIES_SCREEN, { ...home, path: '/categories' }),
    ask(documents.DRAFT_SCREEN, { ...home, changeset: '3107' }, 'editor@example.com'),
    ask(documents.CHANGESETS, {}, 'editor@example.com'),
    ask(documents.FLAGS, { flagKeys: ['FF_SHOP_STORIES'] }),
    ask(documents.CURRENT_USER, {}, 'editor@example.com'),
  ]);
  // Gathering the errors into one list makes a failure print their messages.
  expect(answers.flatMap(({ errors = [] }) => errors)).toEqual([]);
});

test('returns pictures and prices with the products of a page', async () => {
  const { data } = await ask(documents.HOME_SCREEN, home);
  // Finds the first block whose first item holds a product; the "in" check passes over blocks that
  // have no items field.
  const row = data.screen.blocks.find((block: any) => 'items' in block && block.items[0].product);
  const { imageGroups, additionalProperties } = row.items[0].product;
  expect(JSON.parse(additionalProperties[0].value.value)).toMatchObject({ list: { visible: true } });
  const picture: string = imageGroups[0].images[0].link;
  expect(picture.startsWith(sandbox.url)).toBe(true);
});

test('refuses drafts without editor rights, unknown changesets, invalid queries and missing sessions', async () => {
  const messages = async (...question: Parameters<typeof ask>) =>
    (await ask(...question)).errors?.map(({ message }) => message);
  expect(await messages(documents.CHANGESETS, {}, 'tier1@example.com')).toEqual(['Forbidden']);
  expect(await messages(documents.DRAFT_SCREEN, { ...home, changeset: '3107' })).toEqual(['Forbidden']);
  // The wording of this error is left open, and just the number of errors is checked.
  expect(await messages(documents.DRAFT_SCREEN, { ...home, changeset: '1' }, 'editor@example.com')).toHaveLength(1);
  expect((await ask('{ currentUser { email } }')).status).toBe(400);

  sandbox.world.customers.shopperSessions.clear();
  // Uses fetch directly, because ask would store the session again and undo the clear().
  const response = await fetch(`${sandbox.url}/content/graphql`, { method: 'POST' });
  expect(await response.json()).toEqual({ errors: [{ message: 'Unauthorized' }] });
});

test('the web page of every category in the shop tab shows products', async () => {
  const { top } = sandbox.world.categories;
  const pages = [...top.kestrine.map((id) => `kestrine/ca/${id}`), ...top.tovrin.map((id) => `tovrin/us/${id}`)];
  const texts = await Promise.all(pages.map(async (page) => (await fetch(`${sandbox.url}/web/${page}/`)).text()));
  // Keeps the addresses of pages without a picture, so a failure names the categories concerned.
  expect(pages.filter((_, index) => !texts[index]!.includes('<img'))).toEqual([]);
});

test('the older content system returns the home screen in its own format and needs no session', async () => {
  const read = async (path: string) => (await fetch(sandbox.url + path)).json() as Promise<any>;
  const { panels } = await read('/cms/pages/homepage_v2/TVR/FR_CA');
  const full = panels.find((panel: any) => panel.panel_type === 'FULL_PANEL');
  expect(full).toMatchObject({ panel_size: 'MEDIUM', action_type: 'category' });
  // The panel's target has to be an id that the web page for it reports back unchanged.
  const { categoryId } = await read(`/web/tovrin/ca/${full.action_target}/?getCategoryId=true`);
  expect(categoryId).toBe(full.action_target);
});
