import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { ACCESSIBILITY_LABELS as LABELS } from '@/constants/accessibilityLabels';
import { TEST_IDS } from '@/constants/testIds';
import { useFormFields } from '@/core/shared/useFormFields';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { addressErrors } from '@/store/checkout/addressFormRules';
import { emptyAddress } from '@/utilities/emptyAddress';

import { AddressForm } from './AddressForm';

const app = setUpSandboxApp();

beforeEach(() => app.reset());

function Form({ isBillingAddress }: { isBillingAddress?: boolean }) {
  return <AddressForm form={useFormFields(emptyAddress, () => ({}))} isBillingAddress={isBillingAddress} />;
}

const open = (form = <Form />) => render(<Provider store={store}>{form}</Provider>);
const type = (field: string, text: string) =>
  act(async () => void fireEvent.changeText(screen.getByTestId(field), text));

test('shows address suggestions only while the street field has the focus', async () => {
  await open();
  const enter = (field: string) => act(async () => void fireEvent(screen.getByTestId(field), 'focus'));
  const suggestion = /^218 Queen Street West/;

  await enter(LABELS.ADDRSS_FORM_ADDRESS1_INPUT);
  await type(LABELS.ADDRSS_FORM_ADDRESS1_INPUT, '2');
  await type(LABELS.ADDRSS_FORM_ADDRESS1_INPUT, '218 queen');
  await screen.findByText(suggestion);
  await enter(LABELS.ADDRSS_FORM_CITY_INPUT);
  expect(screen.queryByText(suggestion)).toBeNull();
  await enter(LABELS.ADDRSS_FORM_ADDRESS1_INPUT);
  expect(screen.getByText(suggestion)).toBeTruthy();
});

test('a suggestion that loads slowly does not overwrite what the customer types meanwhile', async () => {
  await open();
  await type(LABELS.ADDRSS_FORM_ADDRESS1_INPUT, '2');
  await type(LABELS.ADDRSS_FORM_ADDRESS1_INPUT, '218 queen');
  const suggestion = await screen.findByText(/^218 Queen Street West/);
  app.sandbox.settings.delayMs = 300;
  await act(async () => void fireEvent.press(suggestion));
  screen.getByTestId('address-loading');
  await type(LABELS.ADDRSS_FORM_CITY_INPUT, 'York');
  await screen.findByDisplayValue('M6J 1H4');
  screen.getByDisplayValue('218 Queen Street West');
  screen.getByDisplayValue('York');
  expect(screen.queryByTestId('address-loading')).toBeNull();
});

test('requests the same suggestions for a billing address as for a shipping address', async () => {
  await open(<Form isBillingAddress />);
  await type(LABELS.ADDRSS_FORM_ADDRESS1_INPUT, '2');
  await type(LABELS.ADDRSS_FORM_ADDRESS1_INPUT, '218 queen');
  await screen.findByText(/^218 Queen Street West/);
  expect(app.sentTo('googlePlaceAutocomplete')[0]?.path).toContain('isBillingAddress=false');
});

test('validates the postal code when the form opens and when the country changes', async () => {
  function SavedAddress() {
    const form = useFormFields(() => ({ ...emptyAddress(), zipcode: 'H2T' }), addressErrors);
    return (
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <AddressForm form={form} isBillingAddress />
      </SafeAreaInsetsContext>
    );
  }
  const turnCountry = async (actionName: 'increment' | 'decrement') => {
    const country = TEST_IDS.CHECKOUT_ADDRESS_FORM.SELECT_COUNTRY;
    await act(async () => void fireEvent.press(screen.getByTestId(country)));
    const wheel = screen.getByTestId(`${country}-picker-wheel`);
    await act(async () => void fireEvent(wheel, 'accessibilityAction', { nativeEvent: { actionName } }));
    await act(async () => void fireEvent.press(screen.getByTestId(`${country}-picker-confirm`)));
  };
  const errors = () => screen.queryAllByRole('alert').map(({ props }) => props.children as string);
  const wrongFormat = ['Please enter postal code in the correct format (xxxxxx)'];

  await open(<SavedAddress />);
  expect(errors()).toEqual(wrongFormat);
  await type(LABELS.ADDRSS_FORM_POSTAL_CODE_INPUT, '98122');
  expect(errors()).toEqual([]);
  await turnCountry('increment');
  expect(errors()).toEqual([]);
  await turnCountry('decrement');
  expect(errors()).toEqual(wrongFormat);
});

test.each([
  [
    'keeps a complete postal code when another character is typed',
    LABELS.ADDRSS_FORM_POSTAL_CODE_INPUT,
    'm6j1h45',
    'M6J 1H4',
  ],
  [
    'accepts a number in the last name, for names of companies',
    LABELS.ADDRSS_FORM_LAST_NAME_INPUT,
    'Studio 54',
    'Studio 54',
  ],
])('typing in the address form: %s', async (_, field, typed, kept) => {
  await open();
  await type(field, typed);
  expect(screen.getByTestId(field).props.value).toBe(kept);
});
