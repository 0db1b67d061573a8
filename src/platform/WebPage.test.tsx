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
  ['a redirect to another site on iOS', { url: STRANGER, isTopFrame: true }, false],
  ['a redirect to another site on Android', { url: STRANGER }, false],
  ['a `data:` link that contains a page', { url: WRITTEN }, false],
  ['a frame inside a page', { url: STRANGER, isTopFrame: false }, true],
])(
  'opens a page inside the app or in the browser: %s (request: %j, inside the app: %s)',
  async (_, request, isShown) => {
    await show();
    const view = page();
    expect(view.props.onShouldStartLoadWithRequest(request)).toBe(isShown);
    expect(open.mock.calls).toEqual(isShown ? [] : [[request.url]]);
  },
);

test('opens a page of another site in the browser if the web view has loaded it without a prior check', async () => {
  await show();
  await fireEvent(page(), 'navigationStateChange', { url: OWN });
  // Web views report this address between two pages.
  await fireEvent(page(), 'navigationStateChange', { url: 'about:blank' });
  expect(open).not.toHaveBeenCalled();
  await fireEvent(page(), 'navigationStateChange', { url: STRANGER });
  expect(screen.toJSON()).toBeNull();
  expect(open.mock.calls).toEqual([[STRANGER]]);
});
