import * as Localization from 'expo-localization';
import { Dimensions } from 'react-native';

import { findScriptUpdate, followSettings, InstallMode, sync, SyncStatus } from './otaUpdates';

let mockTell: (state: string) => void = () => undefined;
jest.mock('./appState', () => ({
  onAppStateChange: (listener: typeof mockTell) => {
    mockTell = listener;
    return () => undefined;
  },
}));

const mockCheck = jest.fn<Promise<object>, []>();
const mockFetch = jest.fn<Promise<object>, []>();
const mockReload = jest.fn<Promise<void>, []>();
const mockChoose = jest.fn();
const BUILT_IN = { isEmbeddedLaunch: true, channel: 'production-ios', updateId: 'built-in' };
const mockRunning = { ...BUILT_IN };
jest.mock('expo-updates', () => ({
  isEnabled: true,
  get isEmbeddedLaunch() {
    return mockRunning.isEmbeddedLaunch;
  },
  get channel() {
    return mockRunning.channel;
  },
  get updateId() {
    return mockRunning.updateId;
  },
  UpdateCheckResultNotAvailableReason: { UPDATE_PREVIOUSLY_FAILED: 'updatePreviouslyFailed' },
  checkForUpdateAsync: () => mockCheck(),
  fetchUpdateAsync: () => mockFetch(),
  reloadAsync: () => mockReload(),
  setUpdateRequestHeadersOverride: (headers: unknown) => mockChoose(headers) as unknown,
}));

const made = (settings: object) => ({
  isAvailable: true,
  manifest: { extra: { expoClient: { extra: { settings } } } },
});

// The app doesn't check for updates when a development server delivers its scripts.
beforeAll(() => Object.assign(global, { __DEV__: false }));
afterAll(() => Object.assign(global, { __DEV__: true }));
afterEach(() => jest.useRealTimers());
// The app doesn't restart twice within a few seconds, so begin each test an hour later.
let now = 0;
beforeEach(() => {
  now += 3_600_000;
  jest.useFakeTimers({ now });
  jest.clearAllMocks();
  Object.assign(mockRunning, BUILT_IN);
  mockFetch.mockResolvedValue({});
  mockReload.mockResolvedValue();
});

test("requests the staging deployment for early adopters, and the build's default for everybody else", async () => {
  mockCheck.mockResolvedValue(made({}));
  await sync({ deploymentKey: 'staging-ios' });
  await sync({ deploymentKey: 'production-ios' });
  expect(mockChoose.mock.calls).toEqual([[{ 'expo-channel-name': 'staging-ios' }], [null]]);
});

test.each([
  ['staging, if its script is running', { channel: 'staging-ios' }, { 'expo-channel-name': 'staging-ios' }],
  ['production, if its script is running', {}, null],
  // The phone had no staging script for this app version, so it has launched the built-in one.
  ['production, if there is no staging script', { channel: 'staging-ios', updateId: null }, null],
])('without an update from staging, early adopters stay with %s', async (_, running, headers) => {
  Object.assign(mockRunning, running);
  mockCheck.mockResolvedValueOnce({ isAvailable: false }).mockRejectedValueOnce(new Error('offline'));
  await sync({ deploymentKey: 'staging-ios' });
  expect(mockChoose).toHaveBeenLastCalledWith(headers);
  await sync({ deploymentKey: 'staging-ios' });
  expect(mockChoose).toHaveBeenLastCalledWith(headers);
});

test.each([
  [
    'restarts the app immediately for a mandatory update',
    made({ UPDATE_IS_MANDATORY: 'true' }),
    SyncStatus.UpdateInstalled,
    1,
  ],
  ['installs an optional update at the next launch', made({}), SyncStatus.UpdateInstalled, 0],
  [
    'returns to the built-in script at the next launch if the update was withdrawn',
    { isAvailable: false, isRollBackToEmbedded: true },
    SyncStatus.UpdateInstalled,
    0,
  ],
  ['does nothing without an update', { isAvailable: false }, SyncStatus.UpToDate, 0],
])('the update check %s', async (_, answer, status, restarts) => {
  mockCheck.mockResolvedValue(answer);
  expect(await sync()).toBe(status);
  expect(mockFetch).toHaveBeenCalledTimes(status === SyncStatus.UpdateInstalled ? 1 : 0);
  expect(mockReload).toHaveBeenCalledTimes(restarts);
});

test('reports an update that failed to start', async () => {
  mockCheck.mockResolvedValue({ isAvailable: false, reason: 'updatePreviouslyFailed' });
  expect(await findScriptUpdate()).toEqual({ failedInstall: true });
});

test('returns from a staging script to the built-in script if production has no newer update', async () => {
  mockCheck.mockResolvedValue({ isAvailable: false });
  const leave = () => sync({ deploymentKey: 'production-ios', installMode: InstallMode.Immediate });
  await leave();
  expect(mockReload).not.toHaveBeenCalled();
  Object.assign(mockRunning, { isEmbeddedLaunch: false, channel: 'staging-ios' });
  await leave();
  expect(mockReload).toHaveBeenCalledTimes(1);
});

test.each([
  [
    'the language',
    1,
    () => jest.spyOn(Localization, 'getLocales').mockReturnValue([{ languageTag: 'fr-CA' }] as never),
  ],
  ['the display size', 1, () => Dimensions.set({ window: { ...Dimensions.get('window'), scale: 2.5 } })],
  // React Native draws the texts in their new size.
  ['the text size', 0, () => Dimensions.set({ window: { ...Dimensions.get('window'), fontScale: 1.3 } })],
])('after a change of %s in the settings, the app restarts %d times on return', async (_, restarts, change) => {
  const [locales, window] = [Localization.getLocales(), Dimensions.get('window')];
  followSettings();
  change();
  ['background', 'active'].forEach((state) => mockTell(state));
  await jest.advanceTimersByTimeAsync(1000);
  expect(mockReload).toHaveBeenCalledTimes(restarts);
  jest.spyOn(Localization, 'getLocales').mockReturnValue(locales);
  Dimensions.set({ window });
});
