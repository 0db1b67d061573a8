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
