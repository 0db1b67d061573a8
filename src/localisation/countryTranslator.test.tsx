import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { CountryTrans, countryTranslator } from '.';

it('inserts values unchanged, even if they contain placeholders or tags', () => {
  const typed = "$& $1 {{distance}} $t(profile.welcome) <b>O'Neil & co</b>";
  expect(countryTranslator.t('checkout.bopis.distance', { distance: typed })).toContain(`${typed} `);
  expect(countryTranslator.t('checkout.paymentInfo.cardEnding', { amount: 0, number: '0042' })).toBe(
    '$0 applied. Gift card ending 0042.',
  );
});

it.each(['checkout.errors.constructor', 'checkout.errors.__proto__', 'checkout.quantityReduced', 'constructor'])(
  'returns the key for %s, which has no text',
  (key) => {
    expect(countryTranslator.lookup(key)).toBe(key);
  },
);

it('replaces tags by elements, both in the text of a key and in a complete text', () => {
  render(
    <>
      <Text testID="key">
        <CountryTrans text="checkout.paymentInfo.cardInfo" components={{ bold: <Text testID="bold" /> }} />
      </Text>
      <Text testID="sentence">
        <CountryTrans
          text={'By this: you agree, e.g. to <0/> & <1/>.\nBye.'}
          components={[
            <Text key="terms">Terms</Text>,
            <Text key="privacy">Privacy</Text>,
            <Text key="none">None</Text>,
          ]}
        />
      </Text>
    </>,
  );
  expect(screen.getByTestId('bold')).toHaveTextContent('Klarna');
  expect(screen.getByTestId('key')).toHaveTextContent(/checkout with Klarna and they/);
  expect(screen.getByTestId('sentence')).toHaveTextContent('By this: you agree, e.g. to Terms & Privacy.\nBye.');
});
