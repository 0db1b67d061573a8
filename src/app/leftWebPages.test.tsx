import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { WebView } from 'react-native-webview';
import { Provider } from 'react-redux';

import { getBrandSite } from '@/config/brand';
import { ChatbotScreen } from '@/core/screens/Help/ChatbotScreen';
import { QAVWebViewModal } from '@/core/screens/WebView/QAVWebViewModal';
import type { RouteParams } from '@/routing/routeParams';
import { store } from '@/store';

const Stack = createStackNavigator<RouteParams>();
const container = createNavigationContainerRef<RouteParams>();
const current = () => container.getCurrentRoute()?.name;

test.each(['ChatbotScreen', 'QAVWebViewModal'] as const)(
  'closes only the %s when its page leaves for another site, which opens in the browser',
  async (name) => {
    const open = jest.spyOn(Linking, 'openURL').mockReset().mockResolvedValue(true);
    const routes = [{ name: 'HomeScreen' }, { name: 'HelpScreen' }, { name, params: { url: `${getBrandSite()}/faq` } }];
    await render(
      <Provider store={store}>
        <NavigationContainer ref={container} initialState={{ index: 2, routes }}>
          <Stack.Navigator screenOptions={{ freezeOnBlur: false }}>
            <Stack.Screen name="HomeScreen">{() => null}</Stack.Screen>
            <Stack.Screen name="HelpScreen">{() => null}</Stack.Screen>
            <Stack.Screen name="ChatbotScreen" component={ChatbotScreen} />
            <Stack.Screen name="QAVWebViewModal" component={QAVWebViewModal} />
          </Stack.Navigator>
        </NavigationContainer>
      </Provider>,
    );
    const page = screen.UNSAFE_getByType(WebView);
    expect(current()).toBe(name);
    const shown = { nativeEvent: { url: 'https://elsewhere.example/pay' } };
    await act(async () => {
      // The page may change its address before the screen has closed.
      fireEvent(page, 'loadStart', shown);
      fireEvent(page, 'loadStart', shown);
    });
    expect(current()).toBe('HelpScreen');
    expect(open).toHaveBeenCalledWith('https://elsewhere.example/pay');
  },
);
