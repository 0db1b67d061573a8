import { act, render } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Linking } from 'react-native';
import { Provider } from 'react-redux';

import { getBrandSite } from '@/config/brand';
import type { WebPage } from '@/platform/WebPage';
import { NavigationService } from '@/routing/NavigationService';
import { ann } from '@/services/testing/customers';
import { store } from '@/store';
import { setPersonalInfo } from '@/store/profile';

import { ChatbotScreen } from './ChatbotScreen';

let mockPage: ComponentProps<typeof WebPage>;
jest.mock('@/platform/WebPage', () => ({
  WebPage: (props: typeof mockPage) => {
    mockPage = props;
    return null;
  },
}));

it('passes the e-mail address to the chatbot, and opens links in the chat, the app or another app', async () => {
  store.dispatch(setPersonalInfo(ann));
  const openUrl = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const isFocused = jest.fn(() => true);
  render(
    <Provider store={store}>
      <ChatbotScreen {...({ navigation: { isFocused } } as unknown as ComponentProps<typeof ChatbotScreen>)} />
    </Provider>,
  );
  expect(mockPage.url).toMatch(/&country=CA&brand=kestrine&lang=en&client=ann%40example\.com$/);
  const product = 'http://localhost:8090/customer-service/v110/tiny/abc';
  const follow = async (link: string) => {
    let isShownHere: boolean | undefined;
    await act(async () => void (isShownHere = mockPage.mayOpen?.(link)));
    return isShownHere;
  };
  expect([await follow('https://elsewhere.example/help'), await follow('tel:1-800-555-0142')]).toEqual([true, false]);
  const fetching = jest.spyOn(globalThis, 'fetch');
  fetching.mockResolvedValue({ url: 'https://elsewhere.example/shoes' } as Response);
  expect(await follow(product)).toBe(false);
  // Pages of the brand's website open in the app.
  const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue(undefined);
  fetching.mockResolvedValue({ url: `${getBrandSite()}giftcard` } as Response);
  await follow(product);
  expect(navigate.mock.calls).toEqual([['Giftcard']]);
  fetching.mockRejectedValue(new Error('down'));
  await follow(product);
  // The customer closes the chat before the response arrives.
  isFocused.mockReturnValue(false);
  await follow(product);
  expect(openUrl.mock.calls.flat()).toEqual(['tel://1-800-555-0142', 'https://elsewhere.example/shoes', product]);
});
