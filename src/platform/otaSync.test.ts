import { createSync, InstallMode } from './otaSync';
import { outsideFlow } from './outsideFlow';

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

beforeEach(() => restartApp.mockClear());

test('an update restarts the app when it returns from the background, not from a system dialog', async () => {
  await sync({ installMode: InstallMode.OnNextResume });
  ['inactive', 'active'].forEach((state) => mockTell(state));
  expect(restartApp).not.toHaveBeenCalled();
  ['background', 'active', 'background', 'active'].forEach((state) => mockTell(state));
  expect(restartApp).toHaveBeenCalledTimes(1);
});

test('no update restarts the app while a customer signs in or pays outside it', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1_000_000);
  let comeBack = () => {};
  const flow = outsideFlow(() => new Promise<void>((resolve) => (comeBack = resolve)));
  await sync({ installMode: InstallMode.Immediate });
  ['background', 'active'].forEach((state) => mockTell(state));
  comeBack();
  await flow;
  // The tokens are still being fetched.
  ['background', 'active'].forEach((state) => mockTell(state));
  expect(restartApp).not.toHaveBeenCalled();

  now.mockReturnValue(1_060_000);
  ['background', 'active'].forEach((state) => mockTell(state));
  expect(restartApp).toHaveBeenCalledTimes(1);
});
