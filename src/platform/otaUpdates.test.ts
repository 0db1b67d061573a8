import { findScriptUpdate, InstallMode, sync, SyncStatus } from './otaUpdates';

const mockCheck = jest.fn<Promise<object>, []>();
const mockFetch = jest.fn<Promise<object>, []>();
const mockReload = jest.fn<Promise<void>, []>();
const mockChoose = jest.fn();
const mockRunning = { isEmbeddedLaunch: true, channel: 'production-ios' };
jest.mock('expo-updates', () => ({
  isEnabled: true,
  get isEmbeddedLaunch() {
    return mockRunning.isEmbeddedLaunch;
  },
  get channel() {
    return mockRunning.channel;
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

// A development server's scripts take no updates.
beforeAll(() => Object.assign(global, { __DEV__: false }));
afterAll(() => Object.assign(global, { __DEV__: true }));
beforeEach(() => {
  jest.clearAllMocks();
  mockFetch.mockResolvedValue({});
  mockReload.mockResolvedValue();
});

test('early adopters ask for staging, all others for what the build itself names', async () => {
  mockCheck.mockResolvedValue({ isAvailable: false });
  await sync({ deploymentKey: 'staging-ios' });
  await sync({ deploymentKey: 'production-ios' });
  expect(mockChoose.mock.calls).toEqual([[{ 'expo-channel-name': 'staging-ios' }], [null]]);
});

test.each([
  ['a mandatory update restarts the app at once', made({ UPDATE_IS_MANDATORY: 'true' }), SyncStatus.UpdateInstalled, 1],
  ['an optional one waits for the next start', made({}), SyncStatus.UpdateInstalled, 0],
  ['so does the way back from one', { isAvailable: false, isRollBackToEmbedded: true }, SyncStatus.UpdateInstalled, 0],
  ['no update changes nothing', { isAvailable: false }, SyncStatus.UpToDate, 0],
])('%s', async (_, answer, status, restarts) => {
  mockCheck.mockResolvedValue(answer);
  expect(await sync({ mandatoryInstallMode: InstallMode.Immediate })).toBe(status);
  expect(mockFetch).toHaveBeenCalledTimes(status === SyncStatus.UpdateInstalled ? 1 : 0);
  expect(mockReload).toHaveBeenCalledTimes(restarts);
});

test('an update that could not start is known as such', async () => {
  mockCheck.mockResolvedValue({ isAvailable: false, reason: 'updatePreviouslyFailed' });
  expect(await findScriptUpdate()).toEqual({ failedInstall: true });
});

test('who leaves early access comes back to the script of the build when production has no other', async () => {
  mockCheck.mockResolvedValue({ isAvailable: false });
  const leave = () => sync({ deploymentKey: 'production-ios', installMode: InstallMode.Immediate });
  await leave();
  expect(mockReload).not.toHaveBeenCalled();
  Object.assign(mockRunning, { isEmbeddedLaunch: false, channel: 'staging-ios' });
  await leave();
  expect(mockReload).toHaveBeenCalledTimes(1);
});
