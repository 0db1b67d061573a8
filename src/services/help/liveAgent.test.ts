import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

const { app, m } = setUpSandboxApp(() => ({
  ...jest.requireActual<typeof import('./liveAgent')>('./liveAgent'),
  ...jest.requireActual<typeof import('@/platform/liveAgent/chat')>('@/platform/liveAgent/chat'),
}));

const customer = { firstName: 'Priya', lastName: 'Raman', email: 'priya@example.com' };
let shown: import('@/platform/liveAgent/chat').OpenChat | null = null;
const texts = () => shown?.messages.map(({ text }) => text) ?? [];

beforeEach(async () => {
  await app.reset();
  m.subscribeChat((chat) => (shown = chat));
});
afterEach(() => m.endChat());

test('a chat outlives a lost connection; what was said arrives once', async () => {
  await m.startSalesforceChat(customer);
  await waitUntil(() => texts().length === 1);
  expect(texts()[0]).toMatch(/^Hi Priya/);

  app.cutAfter(0);
  expect(await m.sendChatMessage('Where is my order?')).toBe(false);
  await waitUntil(() => shown?.isConnected === false);
  app.cutAfter(Infinity);
  expect(await m.sendChatMessage('Where is my order?')).toBe(true);
  await waitUntil(() => texts().length > 1);
  expect(texts().slice(1)).toEqual(['Where is my order?', expect.stringContaining('order number')]);
  expect(shown?.isConnected).toBe(true);
});

test('a chat that does not start leaves no window, and the log without the customer', async () => {
  const log = jest.spyOn(console, 'log').mockClear();
  app.sandbox.settings.down = ['live-agent'];
  await m.startSalesforceChat(customer);
  expect(shown).toBeNull();
  expect(JSON.stringify(log.mock.calls)).toMatch(/answers 503/);
  expect(JSON.stringify(log.mock.calls)).not.toMatch(/Priya|priya@/);
});
