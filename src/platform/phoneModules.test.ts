import * as Notifications from 'expo-notifications';
import * as WebBrowser from 'expo-web-browser';

import { onNotificationOpened } from './push';
import { closeInAppBrowser } from './webBrowser';

test.each([
  ['by a sender of its own', null, { type: 'push', payload: { _od: 'kestrine://product/1' } }],
  ["by the module's push service", { _od: 'kestrine://product/1' }, { type: 'push', payload: { body: {} } }],
  ['by the app itself', { _od: 'kestrine://product/1' }, null],
])('a tap on a message sent %s brings its data', (_, data, trigger) => {
  const listen = jest.spyOn(Notifications, 'addNotificationResponseReceivedListener');
  const opened = jest.fn();
  onNotificationOpened(opened);
  const response = { notification: { request: { identifier: 'n1', content: { data }, trigger } } };
  listen.mock.lastCall?.[0](response as unknown as Notifications.NotificationResponse);
  expect(opened.mock.lastCall[0]).toEqual({ _od: 'kestrine://product/1', userInteraction: 1 });
});

test('closing the browser while none is open is no failure: a link first closes the one before it', async () => {
  jest.spyOn(WebBrowser, 'dismissBrowser').mockRejectedValue(new Error('There is no browser open'));
  await expect(closeInAppBrowser()).resolves.toBeUndefined();
});
