import { openLink } from '@/links/deepLinks';
import { processPushNotification } from '@/links/pushMessages';
import { store } from '@/store';
import { returnFromPaymentPage } from '@/store/checkout';
import { outcomeUnknown, stageReached } from '@/store/orderStage';

import { _handleOpenURL } from './openedLinks';
import { handleXPush, listenForPushTaps } from './pushTaps';

let mockOs = 'ios';
let mockTap: (data: object, confirm?: () => void) => void;
jest.mock('@/platform/os', () => ({
  get os() {
    return mockOs;
  },
}));
jest.mock('@/platform/push', () => ({
  getLaunchNotification: async () => null,
  onNotificationOpened: (listener: typeof mockTap) => {
    mockTap = listener;
    return () => undefined;
  },
}));
jest.mock('@/links/deepLinks', () => ({ openLink: jest.fn(async () => undefined) }));
jest.mock('@/links/pushMessages', () => ({ processPushNotification: jest.fn(() => () => undefined) }));
jest.mock('@/store/checkout', () => ({
  ...jest.requireActual('@/store/checkout'),
  returnFromPaymentPage: jest.fn(() => () => undefined),
}));

beforeEach(() => {
  jest.clearAllMocks();
  mockOs = 'ios';
});

test.each([
  [
    'qavkestrine://KlarnaRedirectResult?r=abc&x=1',
    returnFromPaymentPage,
    { address: 'qavkestrine://KlarnaRedirectResult', redirectResult: 'abc' },
  ],
  [
    'qavkestrine://PaypalRedirectResult?r=abc&x=1',
    returnFromPaymentPage,
    { address: 'qavkestrine://PaypalRedirectResult', redirectResult: 'abc' },
  ],
  [
    'qavkestrine://KlarnaRedirectResult',
    returnFromPaymentPage,
    { address: 'qavkestrine://KlarnaRedirectResult', redirectResult: undefined },
  ],
  ['https://www.kestrine.example/a?b=c', openLink, 'https://www.kestrine.example/a?b=c'],
])('passes the link %s to its handler', (url, taker, value) => {
  store.dispatch(outcomeUnknown());
  store.dispatch(stageReached('redirected'));
  _handleOpenURL({ url });
  expect(taker).toHaveBeenCalledWith(value);
  for (const other of [returnFromPaymentPage, openLink]) {
    if (other !== taker) expect(other).not.toHaveBeenCalled();
  }
});

test("leaves the app's own links to `AppNavigator`", () => {
  _handleOpenURL({ url: 'kestrine://product/123' });
  expect(openLink).not.toHaveBeenCalled();
});

test('ignores iOS notifications that were not tapped', () => {
  listenForPushTaps();
  mockTap({ _od: 'a', userInteraction: 0 });
  expect(processPushNotification).not.toHaveBeenCalled();
  mockTap({ _od: 'a', userInteraction: 1 });
  expect(processPushNotification).toHaveBeenCalledTimes(1);
});

test.each([
  ['ios', { u: 'link', cid: 'c1', campaign_name: 'Fall' }],
  ['android', JSON.stringify({ url: 'link', campaignId: 'c1', data: { campaign_name: 'Fall' } })],
])('reads the fields of a push message on %s', (platform, message) => {
  mockOs = platform;
  handleXPush(message);
  expect(processPushNotification).toHaveBeenCalledWith({
    utm_medium: 'apppush',
    utm_source: 'xtremepush',
    _od: 'link',
    utm_campaignID: 'c1',
    utm_campaign_name: 'Fall',
  });
});

test('ignores a push message that is not valid JSON', () => {
  mockOs = 'android';
  handleXPush('{not json');
  expect(processPushNotification).not.toHaveBeenCalled();
});
