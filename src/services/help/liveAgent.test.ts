import { endChat, sendChatMessage, subscribeChat } from '@/platform/liveAgent/chat';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

import { startSalesforceChat } from './liveAgent';

const app = setUpSandboxApp();

const customer = { firstName: 'Priya', lastName: 'Raman', email: 'priya@example.com' };
let shown: import('@/platform/liveAgent/chat').OpenChat | null = null;
const texts = () => shown?.messages.map(({ text }) => text) ?? [];

beforeEach(async () => {
  await app.reset();
  subscribeChat((chat) => (shown = chat));
});
afterEach(() => endChat());

test('keeps the chat open when the connection is lost, and delivers each message once', async () => {
  await startSalesforceChat(customer);
  await waitUntil(() => texts().length === 1);
  expect(texts()[0]).toMatch(/^Hi Priya/);

  app.cutAfter(0);
  expect(await sendChatMessage('Where is my order?')).toBe(false);
  await waitUntil(() => shown?.isConnected === false);
  app.cutAfter(Infinity);
  expect(await sendChatMessage('Where is my order?')).toBe(true);
  await waitUntil(() => texts().length > 1);
  expect(texts().slice(1)).toEqual(['Where is my order?', expect.stringContaining('order number')]);
  expect(shown?.isConnected).toBe(true);

  const network = globalThis.fetch;
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
    await network(...request);
    throw new TypeError('The answer got lost');
  });
  expect(await sendChatMessage('Thank you')).toBe(true);
  expect(texts().slice(3)).toEqual(['Thank you', expect.stringContaining('welcome')]);
});

test('opens no chat window when the chat fails to start, and logs no customer data', async () => {
  const log = jest.spyOn(console, 'log').mockClear();
  app.sandbox.settings.down = ['live-agent'];
  await startSalesforceChat(customer);
  expect(shown).toBeNull();
  expect(JSON.stringify(log.mock.calls)).toMatch(/answers 503/);
  expect(JSON.stringify(log.mock.calls)).not.toMatch(/Priya|priya@/);
});
