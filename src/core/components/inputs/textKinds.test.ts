import type { TextInputProps } from 'react-native';

test.each([
  ['ios', ['streetAddressLine1', 'streetAddressLine2', 'addressCity', 'postalCode']],
  ['android', ['street-address', 'postal-address-extended', 'postal-address-locality', 'postal-code']],
] as const)('%s autofills each part of an address into its own field', (os, expected) => {
  jest.isolateModules(() => {
    require('react-native').Platform.OS = os;
    const { textKind } = require('./textKinds') as typeof import('./textKinds');
    // React Native translates the hints inside `TextInput`. Load the real component, since tests normally get a mock.
    const { default: TextInput } = jest.requireActual('react-native/Libraries/Components/TextInput/TextInput');
    const hints = ['addressOne', 'addressTwo', 'city', 'zipcode'].map((name) => {
      const { props } = TextInput(textKind(name)) as { props: TextInputProps };
      return os === 'ios' ? props.textContentType : props.autoComplete;
    });
    expect(hints).toEqual(expected);
  });
});

test.each([
  ['zipcode', 'h2x1y4', 'H2X 1Y4'],
  ['phone', '5145551234', '(514)555-1234'],
  ['cardNumber', '4111111111111111', '4111 1111 1111 1111'],
] as const)('Android keyboards that enter the whole word again type the correct %s', (name, keys, expected) => {
  jest.isolateModules(() => {
    require('react-native').Platform.OS = 'android';
    const { textKind } = require('./textKinds') as typeof import('./textKinds');
    const { format, keyboardType = 'default' } = textKind(name);
    // These keyboards replace the current word with each key, but only in text fields.
    const hasWords = ['default', 'email-address', 'url'].includes(keyboardType);
    let [text, word, wordStart] = ['', '', 0];
    for (const key of keys) {
      word = hasWords ? word + key : key;
      const typed = text.slice(0, wordStart) + word;
      text = format(typed);
      // If the format changes the text, Android forgets where the word starts, but the keyboard keeps the word.
      if (!hasWords || text !== typed) wordStart = text.length;
    }
    expect(text).toBe(expected);
  });
});
