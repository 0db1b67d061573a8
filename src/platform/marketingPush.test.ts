import { enablePush, forgetContact, setAttribute, setContactKey } from './marketingPush';

const mockPhone = {
  isAllowed: false,
  ask: jest.fn<Promise<boolean>, []>(),
  giveToken: (_token: string): void => undefined,
  comeBack: (_state: string): void => undefined,
};
jest.mock('./push', () => ({
  hasNotificationPermission: async () => mockPhone.isAllowed,
  requestNotificationPermission: () => mockPhone.ask(),
  onPushToken: (listener: typeof mockPhone.giveToken) => {
    mockPhone.giveToken = listener;
    return () => undefined;
  },
}));
jest.mock('./appState', () => ({
  onAppStateChange: (listener: typeof mockPhone.comeBack) => {
    mockPhone.comeBack = listener;
    return () => undefined;
  },
}));
const mockReports: unknown[] = [];
let mockLose = () => {};
jest.mock('./records', () => ({
  sendRecord: (_kind: string, fields: unknown, onLost: () => void) => {
    mockReports.push(fields);
    mockLose = onLost;
  },
}));

/** Returns the reports since the last call. */
async function news() {
  await new Promise(setImmediate);
  return mockReports.splice(0);
}

test('reports whether the device accepts marketing messages, and reports the customer only while signed in', async () => {
  let answer = (_isAllowed: boolean) => {};
  mockPhone.ask.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  enablePush();
  answer(false);
  // The app doesn't know yet who is signed in.
  expect(await news()).toEqual([]);
  forgetContact();
  const guest = { contactKey: '', attributes: {} };
  expect(await news()).toEqual([{ isEnabled: false, ...guest }]);
  mockPhone.giveToken('t1');
  expect(await news()).toEqual([]);

  // The customer allows messages in the system's settings.
  mockPhone.isAllowed = true;
  mockPhone.comeBack('active');
  expect(await news()).toEqual([{ isEnabled: true, token: 't1', ...guest }]);
  mockPhone.comeBack('active');
  expect(await news()).toEqual([]);

  setContactKey('c1');
  setAttribute('Email', 'a@example.com');
  const customer = { contactKey: 'c1', attributes: { Email: 'a@example.com' } };
  expect(await news()).toEqual([{ isEnabled: true, token: 't1', ...customer }]);

  forgetContact();
  mockPhone.giveToken('t2');
  expect(await news()).toEqual([{ isEnabled: true, token: 't2', ...guest }]);
  // The last report gets lost, as in a sign-out without network. The app sends it again.
  mockLose();
  mockPhone.comeBack('active');
  expect(await news()).toEqual([{ isEnabled: true, token: 't2', ...guest }]);
});
