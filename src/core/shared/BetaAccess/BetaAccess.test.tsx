import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { getUpdateMetadata, sync, SyncStatus } from '@/platform/otaUpdates';
import { store } from '@/store';
import { featureFlagReceive } from '@/store/featureFlags';

import { BetaAccess } from './BetaAccess';

jest.mock('@/platform/otaUpdates', () => ({
  ...jest.requireActual('@/platform/otaSync'),
  getUpdateMetadata: jest.fn(async () => null),
  sync: jest.fn(async () => 'upToDate'),
}));
jest.mock('@react-navigation/native', () => {
  const { useEffect } = jest.requireActual('react');
  return {
    NavigationContainer: ({ children }: { children: unknown }) => children,
    useFocusEffect: (effect: () => void) => useEffect(effect, [effect]),
  };
});

beforeEach(async () => {
  await removeItem('IS_BETA_USER');
  jest.mocked(getUpdateMetadata).mockResolvedValue(null);
});

async function show() {
  render(
    <Provider store={store}>
      <NavigationContainer>
        <BetaAccess />
      </NavigationContainer>
    </Provider>,
  );
  await act(async () => undefined);
}

const setFlag = (isOn: boolean) => act(() => void store.dispatch(featureFlagReceive({ FF_CODEPUSH: isOn })));
const tap = (times: number) => {
  for (let count = 0; count < times; count++) fireEvent.press(screen.getByTestId('app-version'));
};

test('the eleventh tap on the version opens the beta section, but only while the feature flag is on', async () => {
  setFlag(false);
  await show();
  expect(screen.getByText('V 1.0.0')).toBeTruthy();
  tap(11);
  setFlag(true);
  tap(10);
  expect(screen.queryByText('Opt-in')).toBeNull();
  tap(1);
  expect(screen.getByText('Opt-in')).toBeTruthy();
});

test('a beta user sees the version of the running update and can opt out', async () => {
  await setItem('IS_BETA_USER', 'true');
  jest.mocked(getUpdateMetadata).mockResolvedValue({ appVersion: '4.5.0', label: '12' });
  await show();
  expect(screen.getByText(' BETA: 4.5.0/12')).toBeTruthy();

  await act(async () => fireEvent(screen.getByTestId('beta-switch'), 'valueChange', false));
  expect(await getItem('IS_BETA_USER')).toBe('false');
  expect(jest.mocked(sync).mock.lastCall?.[0]).toMatchObject({ deploymentKey: 'production-ios' });
  expect(screen.getByText(' 4.5.0/12')).toBeTruthy();
});

test.each([
  ['returns an error status', async () => SyncStatus.UnknownError],
  ['throws an error', async () => Promise.reject(new Error('offline'))],
])('hides the spinner when a switch to another version %s', async (_case, answer) => {
  await setItem('IS_BETA_USER', 'true');
  jest.mocked(sync).mockImplementationOnce(answer);
  await show();
  await act(async () => fireEvent(screen.getByTestId('beta-switch'), 'valueChange', false));
  expect(screen.queryByTestId('beta-syncing')).toBeNull();
});
