import NetInfo from '@react-native-community/netinfo';

type Listener = Parameters<typeof NetInfo.addEventListener>[0];

it('reports the device as offline until a connection is certain, and reports each change once', () => {
  const listeners: Listener[] = [];
  jest.spyOn(NetInfo, 'addEventListener').mockImplementation((listener) => {
    listeners.push(listener);
    return () => undefined;
  });
  const { isOnline, onConnectionChange } = require('./connectivity') as typeof import('./connectivity');
  const heard: boolean[] = [];
  onConnectionChange((isConnected) => heard.push(isConnected));

  const states = [null, false, true, true, null, true].map((isConnected) => {
    for (const listener of listeners) listener({ isConnected } as Parameters<Listener>[0]);
    return isOnline();
  });
  expect(states).toEqual([false, false, true, true, false, true]);
  expect(heard).toEqual([false, true, false, true]);
});
