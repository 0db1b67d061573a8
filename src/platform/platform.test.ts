import { createHash } from 'node:crypto';

import AsyncStorage from '@react-native-async-storage/async-storage';
import { type TurboModule, TurboModuleRegistry } from 'react-native';

import { pickLanguage } from './bestLanguage';
import { type Dialog, showActionSheet, showAlert, subscribeDialogs } from './dialogs';
import { getAllKeys, getItem, multiGet, multiRemove, multiSet } from './keyValueStore';
import { createPkcePair } from './pkce';
import { readBuildSettings } from './settings';

test('keeps the tokens of customers out of ordinary storage', async () => {
  const tokens = ['SF_Authorization', 'SF_Authorization_Refresh', 'Exchange_AccessToken', 'Exchange_RefreshToken'];
  await multiSet(tokens.map((key) => [key, `secret of ${key}`]));
  for (const key of tokens) {
    expect(await AsyncStorage.getItem(key)).toBeNull();
    expect(await getItem(key)).toBe(`secret of ${key}`);
  }
  await multiRemove(tokens);
});

test('reads, lists and removes secure values with the same functions as ordinary values', async () => {
  await multiSet([
    ['SF_Authorization', 'Bearer secret'],
    ['UID', 'u1'],
  ]);
  expect(await AsyncStorage.getItem('SF_Authorization')).toBeNull();
  expect(await multiGet(['UID', 'SF_Authorization', 'missing'])).toEqual([
    ['UID', 'u1'],
    ['SF_Authorization', 'Bearer secret'],
    ['missing', null],
  ]);
  expect((await getAllKeys()).sort()).toEqual(['SF_Authorization', 'UID']);
  await multiRemove(await getAllKeys());
  expect(await getItem('SF_Authorization')).toBeNull();
  expect(await getAllKeys()).toEqual([]);
});

test('returns the current value after native code has changed it', async () => {
  expect(await getItem('pushNotification')).toBeNull();
  await AsyncStorage.setItem('pushNotification', 'new');
  expect(await getItem('pushNotification')).toBe('new');
  await multiRemove(await getAllKeys());
});

test('shows dialogs one after the other and calls a handler only once', async () => {
  let shown: Dialog | null = null;
  const stop = subscribeDialogs((dialog) => (shown = dialog));
  const onPress = jest.fn();
  showAlert('First', undefined, [{ text: 'OK', onPress }]);
  const choice = showActionSheet({ options: ['a', 'b'] });
  const first = shown as unknown as Dialog;
  expect(first).toMatchObject({ kind: 'alert', title: 'First' });
  first.press(0);
  first.press(0);
  expect(onPress).toHaveBeenCalledTimes(1);
  (shown as unknown as Dialog).press(1);
  expect(await choice).toBe(1);
  expect(shown).toBeNull();
  stop();
});

test.each([
  [['fr-FR', 'en-CA'], 'fr'],
  [['de-DE', 'en-CA'], 'en-CA'],
  [['en-GB'], 'en'],
  [['de-DE'], undefined],
])('picks the best available language for the device languages %j: %s', (preferred, expected) => {
  expect(pickLanguage(preferred, ['en', 'en-US', 'en-CA', 'fr'])).toBe(expected);
});

test('the PKCE challenge is the SHA-256 hash of the verifier in base64url', async () => {
  const { codeVerifier, codeChallenge } = await createPkcePair();
  const digest = createHash('sha256').update(codeVerifier).digest('base64url');
  expect(codeChallenge).toBe(digest);
  expect(codeVerifier).toMatch(/^[\w-]{43}$/);
});

test.each([
  ['http://192.168.0.7:8081/index.bundle?platform=ios', '192.168.0.7'],
  // Scripts that are part of the app, on iOS and Android.
  ['file:///private/var/app/main.jsbundle', 'localhost'],
  ['assets://index.android.bundle', 'localhost'],
])('a script loaded from %s finds the local services on %s', (scriptURL, host) => {
  jest.spyOn(TurboModuleRegistry, 'get').mockReturnValueOnce({ getConstants: () => ({ scriptURL }) } as TurboModule);
  expect(readBuildSettings().OCAPI_BASE_URL).toBe(`http://${host}:8090/shop`);
});
