import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Camera } from 'expo-camera';
import { Linking } from 'react-native';
import { Provider } from 'react-redux';

import { store } from '@/store';
import { setTagScannerState } from '@/store/PDP';

import { TagScannerScreen } from './TagScannerScreen';

jest.mock('expo-camera', () => ({
  CameraView: 'CameraView',
  Camera: {
    getCameraPermissionsAsync: async () => ({ granted: false }),
    requestCameraPermissionsAsync: jest.fn(),
  },
}));

const Stack = createStackNavigator<Record<'TagScanner' | 'ProductPage', undefined>>();
const container = createNavigationContainerRef<Record<'TagScanner' | 'ProductPage', undefined>>();
const answer = (granted: boolean, canAskAgain: boolean) =>
  jest.mocked(Camera.requestCameraPermissionsAsync).mockResolvedValue({ granted, canAskAgain } as never);
const camera = () => screen.UNSAFE_queryByType('CameraView' as never);

it('opens the settings only if camera access is blocked, and scans only in front, also after each result', async () => {
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  answer(false, true);
  await render(
    <Provider store={store}>
      <NavigationContainer ref={container}>
        <Stack.Navigator>
          <Stack.Screen name="TagScanner" component={TagScannerScreen as never} />
          <Stack.Screen name="ProductPage">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const enable = await screen.findByText('ENABLE CAMERA');
  expect(camera()).toBeNull();
  await act(async () => fireEvent.press(enable));
  expect(openSettings).not.toHaveBeenCalled();
  answer(false, false);
  await act(async () => fireEvent.press(enable));
  expect(openSettings).toHaveBeenCalledTimes(1);

  answer(true, true);
  await act(async () => fireEvent.press(enable));
  await act(async () => camera()?.props.onBarcodeScanned({ data: ' ' }));
  expect(camera()).toBeNull();
  fireEvent.press(screen.getByText('TRY AGAIN'));
  expect(camera()).toBeTruthy();

  await act(async () => container.navigate('ProductPage'));
  expect(camera()).toBeNull();
  await act(async () => container.goBack());
  expect(camera()).toBeTruthy();

  // A tag was read and its product has opened. After the customer goes back, the next tag can be scanned.
  await act(async () => {
    store.dispatch(setTagScannerState('loading'));
    container.navigate('ProductPage');
  });
  await act(async () => container.goBack());
  expect(camera()).toBeTruthy();
});
