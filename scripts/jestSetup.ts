// Not the whole library: this runs before each test file.
import { configure } from '@testing-library/react-native/build/config';
import type { ReactNode } from 'react';

import { buildSettings } from '../config/build.settings';

// What is looked for on a screen often comes from the local shop, and a busy machine takes its time.
configure({ asyncUtilTimeout: 15_000 });

// Unit tests run as the build that BRAND and COUNTRY name, like the app itself. A test that needs
// another build sets globalThis.__BUILD_SETTINGS__ before it loads the module that reads it.
(globalThis as { __BUILD_SETTINGS__?: Record<string, string> }).__BUILD_SETTINGS__ = {
  ...buildSettings(),
  // Events for analytics and the like go nowhere in unit tests, unless a test names an address.
  RECORDS_URL: process.env.RECORDS_URL ?? '',
};

// Requests go over the real network: the phone's own fetch is a mock here, so Node's takes its place.
Object.defineProperty(globalThis, 'fetch', {
  value: (globalThis as { originalfetch?: typeof fetch }).originalfetch,
  writable: true,
  configurable: true,
});

// React Native gives every app this object.
(globalThis as { navigator?: object }).navigator ??= { product: 'ReactNative' };

// The device's own stores and its network state, as plain script.
jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('expo-secure-store', () => {
  const kept = new Map<string, string>();
  const store = {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
    getItemAsync: async (key: string) => store.getItem(key),
    setItemAsync: async (key: string, value: string) => store.setItem(key, value),
    deleteItemAsync: async (key: string) => void kept.delete(key),
  };
  return store;
});
jest.mock('@react-native-community/netinfo', () => {
  const online = { isConnected: true, isInternetReachable: true, type: 'wifi' };
  const addEventListener = (listener: (state: typeof online) => void) => {
    listener(online);
    return () => undefined;
  };
  return { configure: () => undefined, fetch: async () => online, addEventListener };
});
Object.assign((globalThis as unknown as { expo: { modules: object } }).expo.modules, {
  // The app's own, in modules/.
  WebData: { clear: async () => undefined },
});
// There are no native events in unit tests.
jest.mock('expo-notifications', () => ({
  addNotificationResponseReceivedListener: () => ({ remove: () => undefined }),
  addPushTokenListener: () => ({ remove: () => undefined }),
  clearLastNotificationResponse: () => undefined,
  getBadgeCountAsync: async () => 0,
  getDevicePushTokenAsync: async () => ({ data: 'device-token' }),
  getLastNotificationResponse: () => null,
  getPermissionsAsync: async () => ({ granted: false }),
  requestPermissionsAsync: async () => ({ granted: true }),
  setBadgeCountAsync: async () => true,
  setNotificationHandler: () => undefined,
}));

// The payment component's own script over a native half that only listens.
jest.mock('@adyen/react-native', () => {
  const { NativeModules } = jest.requireActual<{ NativeModules: Record<string, object> }>('react-native');
  const supportedEvents = ['didSubmitCallback', 'didCompleteCallback', 'didFailCallback'];
  const names = ['DropIn', 'Instant', 'ApplePay', 'GooglePay', 'Action', 'CSE', 'ComponentBus'];
  for (const name of [...names.map((one) => `Adyen${one}`), 'SessionHelper']) {
    NativeModules[name] ??= {
      getConstants: () => ({ supportedEvents }),
      addListener: () => undefined,
      removeListeners: () => undefined,
      subscribe: () => undefined,
      unsubscribe: () => undefined,
      open: () => undefined,
      hide: () => undefined,
      handle: () => new Promise(() => undefined),
    };
  }
  const encryptCard = async (card: Record<string, string>) =>
    Object.fromEntries(Object.entries(card).map(([name, value]) => [name, value && `test_${value}`]));
  Object.assign(NativeModules.AdyenCSE!, { encryptCard });
  return jest.requireActual('@adyen/react-native');
});

// Worklets need native code; this is the official mock.
jest.mock('react-native-worklets', () => jest.requireActual('react-native-worklets/src/mock'));

// The gesture handler's own touchables feel no press in unit tests.
jest.mock('@/core/components/buttons/GestureTouchable', () =>
  jest.requireActual('@/core/components/buttons/GestureTouchable.web'),
);

// Phones tell when a modal has come and when it has gone. Here that takes no time.
jest.mock('react-native/Libraries/Modal/Modal', () => {
  const { createElement, useEffect, useRef } = jest.requireActual<typeof import('react')>('react');
  function Modal(props: { visible?: boolean; onShow?: () => void; onDismiss?: () => void }) {
    const { visible = true } = props;
    const events = useRef(props);
    useEffect(() => {
      events.current = props;
    });
    useEffect(() => {
      if (!visible) return undefined;
      events.current.onShow?.();
      return () => events.current.onDismiss?.();
    }, [visible]);
    return visible ? createElement('Modal', props) : null;
  }
  return { __esModule: true, default: Modal };
});

interface SheetProps {
  index: number;
  snapPoints: (number | string)[];
  onChange?: (index: number, position: number, type: number) => void;
  onClose?: () => void;
}
type Sheet = new () => { props: SheetProps; render(): ReactNode };

// Views that only native code can draw.
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.mock('react-native-maps', () => ({ __esModule: true, default: 'MapView', Marker: 'Marker' }));
jest.mock('expo-image', () => {
  const { Image } = jest.requireActual<{ Image: object }>('react-native');
  return { Image: Object.assign(Image, { prefetch: async () => true }) };
});
jest.mock('@gorhom/bottom-sheet', () => {
  const library = jest.requireActual<{ default: Sheet }>('@gorhom/bottom-sheet/mock');
  class BottomSheet extends library.default {
    close() {
      this.props.onChange?.(-1, 0, 0);
      this.props.onClose?.();
    }

    snapToIndex(index: number) {
      this.props.onChange?.(index, 100, 0);
    }

    /** At its first height. */
    render() {
      const { createElement } = jest.requireActual<typeof import('react')>('react');
      const height = this.props.snapPoints[Math.max(0, this.props.index)];
      return createElement(
        'View',
        { style: { position: 'absolute', right: 0, bottom: 0, left: 0, height } },
        super.render(),
      );
    }
  }
  return { __esModule: true, ...library, default: BottomSheet };
});
