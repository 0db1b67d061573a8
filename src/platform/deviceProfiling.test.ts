import { NativeModules } from 'react-native';

import { deviceProfiler } from './deviceProfiling';

async function profile() {
  const profiler = deviceProfiler('shop');
  await profiler?.configure('https://profile.example');
  return profiler?.profile();
}

test.each([
  ['a list, as on iOS', ['OK'], ['OK', 'id-7'], 'id-7'],
  ['one text, as on Android', 'OK', 'OK,id-7', 'id-7'],
  ['a refusal of the organisation', 'FAILED,unknown organisation', 'OK,id-7', new Error('unknown organisation')],
  ['a profile that went wrong', 'OK', ['TIMEOUT'], new Error('No reason was given.')],
])('%s', async (_what, configured, profiled, outcome) => {
  NativeModules.ThreatMetrixModule = {
    configure: (_organisation: string, _server: string, _failed: unknown, done: (answer: unknown) => void) =>
      done(configured),
    profile: (_options: string, _failed: unknown, done: (answer: unknown) => void) => done(profiled),
  };
  await expect(profile().catch((error: unknown) => error)).resolves.toEqual(outcome);
  delete NativeModules.ThreatMetrixModule;
});

test("without the maker's module no id is made up for a real shop", async () => {
  await expect(profile()).resolves.toBeUndefined();
});
