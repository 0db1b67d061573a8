import NetInfo from '@react-native-community/netinfo';

type Listener = Parameters<typeof NetInfo.addEventListener>[0];

it('assumes a connection until the device has reported one, and reports each change once', async () => {
  const listeners: Listener[] = [];
  jest.spyOn(NetInfo, 'addEventListener').mockImplementation((listener) => {
    listeners.push(listener);
    return () => undefined;
  });
  const { getConnection, isOnline, onConnectionChange } = require('./connectivity') as typeof import('./connectivity');
  const heard: boolean[] = [];
  onConnectionChange((isConnected) => heard.push(isConnected));
  const report = (type: string) => {
    // Phones also call an unknown connection "not connected".
    const isConnected = !['unknown', 'none'].includes(type);
    for (const listener of listeners) listener({ type, isConnected } as Parameters<Listener>[0]);
    return isOnline();
  };

  expect(report('unknown')).toBe(true);
  const first = getConnection();
  expect(report('none')).toBe(false);
  expect(await first).toEqual({ isConnected: false });
  expect(['wifi', 'wifi', 'none', 'cellular'].map(report)).toEqual([true, true, false, true]);
  expect(heard).toEqual([false, true, false, true]);
});
