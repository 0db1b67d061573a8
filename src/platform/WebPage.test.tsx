import { fireEvent, render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { WebPage } from './WebPage';

jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));

const OWN = 'https://www.kestrine.example/account';
const STRANGER = 'https://evil.test/sign-in';
const WRITTEN = 'data:text/html,<h1>Sign in</h1>';

const show = () => render(<WebPage url={OWN} isOwnPage={(url) => url === OWN} />);
const page = () => screen.root!;
let open: jest.SpyInstance;
beforeEach(() => {
  open = jest.spyOn(Linking, 'openURL').mockReset().mockResolvedValue(true);
});

test.each([
  ['a page of the brand', { url: OWN, isTopFrame: true }, true],
  ['a redirect to a stranger, as iOS tells it', { url: STRANGER, isTopFrame: true }, false],
  ['a redirect to a stranger, as Android tells it', { url: STRANGER }, false],
  ['a page that a link brings along', { url: WRITTEN }, false],
  ['a frame inside a page', { url: STRANGER, isTopFrame: false }, true],
])('%s: %j is shown inside: %s', async (_, request, isShown) => {
  await show();
  const view = page();
  expect(view.props.onShouldStartLoadWithRequest(request)).toBe(isShown);
  expect(open.mock.calls).toEqual(isShown ? [] : [[request.url]]);
});

test("a stranger's page that came unasked moves outside", async () => {
  await show();
  await fireEvent(page(), 'navigationStateChange', { url: OWN });
  // Between two pages.
  await fireEvent(page(), 'navigationStateChange', { url: 'about:blank' });
  expect(open).not.toHaveBeenCalled();
  await fireEvent(page(), 'navigationStateChange', { url: STRANGER });
  expect(screen.toJSON()).toBeNull();
  expect(open.mock.calls).toEqual([[STRANGER]]);
});
