import { createSync, InstallMode } from './otaSync';
import { outsideFlow, postponeRestart } from './outsideFlow';

let mockTell: (state: string) => void = () => undefined;
jest.mock('./appState', () => ({
  onAppStateChange: (listener: typeof mockTell) => {
    mockTell = listener;
    return () => {
      mockTell = () => undefined;
    };
  },
}));

const restartApp = jest.fn();
const sync = createSync({ find: async () => 'update', isMandatory: () => false, restartApp });

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  restartApp.mockClear();
});
afterEach(() => jest.useRealTimers());

function leaveAndComeBack(): void {
  ['background', 'active'].forEach((state) => mockTell(state));
  jest.advanceTimersByTime(1000);
}

test('an update restarts the app when the customer returns from another app, but not when a system dialog closes', async () => {
  await sync({ installMode: InstallMode.OnNextResume });
  ['inactive', 'active'].forEach((state) => mockTell(state));
  jest.advanceTimersByTime(1000);
  expect(restartApp).not.toHaveBeenCalled();
  leaveAndComeBack();
  leaveAndComeBack();
  expect(restartApp).toHaveBeenCalledTimes(1);
});

test('if a link or a push message has reopened the app, an update waits until the customer returns once more', async () => {
  await sync({ installMode: InstallMode.OnNextResume });
  ['background', 'active'].forEach((state) => mockTell(state));
  postponeRestart();
  jest.advanceTimersByTime(60_000);
  expect(restartApp).not.toHaveBeenCalled();
  leaveAndComeBack();
  expect(restartApp).toHaveBeenCalledTimes(1);
});

test('no update restarts the app while a customer signs in or pays outside the app', async () => {
  let comeBack = () => {};
  const flow = outsideFlow(() => new Promise<void>((resolve) => (comeBack = resolve)));
  await sync({ installMode: InstallMode.Immediate });
  leaveAndComeBack();
  comeBack();
  await flow;
  // After the customer's return, the app may still be fetching the tokens of a sign-in.
  leaveAndComeBack();
  expect(restartApp).not.toHaveBeenCalled();

  jest.advanceTimersByTime(60_000);
  leaveAndComeBack();
  expect(restartApp).toHaveBeenCalledTimes(1);
});
