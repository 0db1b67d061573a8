import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createElement, useState } from 'react';
import { Button, Linking } from 'react-native';
import type { WebViewProps } from 'react-native-webview';

import { WebPage } from './WebPage';

// As in the library, the error page covers the web view until the next load.
function MockWebView(props: WebViewProps) {
  const [hasFailed, setFailed] = useState(false);
  const error = hasFailed ? props.renderError?.(undefined, 0, '') : undefined;
  return createElement('WebView', { ...props, onError: () => setFailed(true) }, error);
}
jest.mock('react-native-webview', () => ({ WebView: MockWebView }));
const mockApp = { isInBackground: false, tell: (_state: string): void => undefined };
jest.mock('./appState', () => ({
  isInBackground: () => mockApp.isInBackground,
  onAppStateChange: (listener: typeof mockApp.tell) => {
    mockApp.tell = listener;
    return () => undefined;
  },
}));

const OWN = 'https://www.kestrine.example/account';
const STRANGER = 'https://evil.test/sign-in';
const WRITTEN = 'data:text/html,<h1>Sign in</h1>';

const onLeft = jest.fn();
const show = () =>
  render(
    <WebPage
      url={OWN}
      isOwnPage={(url) => url === OWN}
      errorPage={({ onRetry }) => <Button title="Retry" onPress={onRetry} />}
      onLeft={onLeft}
    />,
  );
const page = () => screen.root!;
const load = (event: 'loadStart' | 'loadEnd', url: string) => fireEvent(page(), event, { nativeEvent: { url } });
let open: jest.SpyInstance;
beforeEach(() => {
  open = jest.spyOn(Linking, 'openURL').mockReset().mockResolvedValue(true);
  onLeft.mockReset();
});

test.each([
  ['a page of the brand', { url: OWN, isTopFrame: true }, true],
  ['a redirect to another site on iOS', { url: STRANGER, isTopFrame: true }, false],
  ['a redirect to another site on Android', { url: STRANGER }, false],
  ['a `data:` link that contains a page', { url: WRITTEN }, false],
  ['a frame inside a page', { url: STRANGER, isTopFrame: false }, true],
])(
  'opens a page inside the app or in the browser: %s (request: %j, inside the app: %s)',
  async (_, request, isShown) => {
    await show();
    await load('loadEnd', OWN);
    expect(page().props.onShouldStartLoadWithRequest(request)).toBe(isShown);
    // Android reports the end of loading for refused pages, too.
    await load('loadEnd', request.url);
    expect(open.mock.calls).toEqual(isShown ? [] : [[request.url]]);
    expect(onLeft).not.toHaveBeenCalled();
  },
);

test('stays open if its first page contains a frame with a `data:` address, which Android reports like a redirect', async () => {
  await show();
  await act(async () => void page().props.onShouldStartLoadWithRequest({ url: WRITTEN }));
  expect(page().type).toBe('WebView');
  expect(onLeft).not.toHaveBeenCalled();
});

test('closes if the first address redirects to another site', async () => {
  await show();
  await act(async () => void page().props.onShouldStartLoadWithRequest({ url: STRANGER }));
  expect(screen.toJSON()).toBeNull();
  expect(open.mock.calls).toEqual([[STRANGER]]);
  expect(onLeft).toHaveBeenCalledTimes(1);
});

test('opens a page of another site in the browser if the web view has loaded it without a prior check', async () => {
  await show();
  await load('loadStart', OWN);
  // Web views report this address between two pages.
  await load('loadStart', 'about:blank');
  expect(open).not.toHaveBeenCalled();
  await load('loadStart', STRANGER);
  expect(screen.toJSON()).toBeNull();
  expect(open.mock.calls).toEqual([[STRANGER]]);
  expect(onLeft).toHaveBeenCalledTimes(1);
});

test.each([
  ['iOS', 'contentProcessDidTerminate'],
  ['Android', 'renderProcessGone'],
])('loads a page again after %s has ended its process, but not endlessly if the page crashes', async (_, event) => {
  jest.useFakeTimers();
  const endProcess = () => act(async () => void fireEvent(page(), event));
  await show();
  for (let returns = 0; returns < 2; returns += 1) {
    const ended = page();
    mockApp.isInBackground = true;
    await endProcess();
    // In the background, the system could soon end the new process, too.
    expect(page() === ended).toBe(true);
    mockApp.isInBackground = false;
    await act(async () => mockApp.tell('active'));
    expect(page() === ended).toBe(false);
    jest.advanceTimersByTime(300_000);
  }

  await endProcess();
  expect(screen.queryByText('Retry')).toBeNull();
  await endProcess();
  await fireEvent.press(screen.getByText('Retry'));
  expect(page().type).toBe('WebView');
  jest.useRealTimers();
});

test('shows its own error page without a connection, and loads the page again', async () => {
  await show();
  const failed = page();
  await fireEvent(failed, 'error');
  await fireEvent.press(screen.getByText('Retry'));
  expect(page()).not.toBe(failed);
  expect(screen.queryByText('Retry')).toBeNull();
});
