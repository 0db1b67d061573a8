import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { ACCESSIBILITY_LABELS as LABELS } from '@/constants/accessibilityLabels';
import { useFormFields } from '@/core/shared/useFormFields';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { emptyAddress } from '@/store/checkout/addressForm';

import { AddressForm } from './AddressForm';

const app = setUpSandboxApp();

beforeEach(() => app.reset());

test('suggested addresses stand there only while the street is typed', async () => {
  function Form() {
    return <AddressForm form={useFormFields(emptyAddress, () => ({}))} />;
  }
  await render(
    <Provider store={store}>
      <Form />
    </Provider>,
  );
  const enter = (field: string) => act(async () => void fireEvent(screen.getByTestId(field), 'focus'));
  const type = (text: string) =>
    act(async () => void fireEvent.changeText(screen.getByTestId(LABELS.ADDRSS_FORM_ADDRESS1_INPUT), text));
  const suggestion = /^218 Queen Street West/;

  await enter(LABELS.ADDRSS_FORM_ADDRESS1_INPUT);
  await type('2');
  await type('218 queen');
  await screen.findByText(suggestion);
  await enter(LABELS.ADDRSS_FORM_CITY_INPUT);
  expect(screen.queryByText(suggestion)).toBeNull();
  await enter(LABELS.ADDRSS_FORM_ADDRESS1_INPUT);
  expect(screen.getByText(suggestion)).toBeTruthy();
});

test('for a bill, addresses are suggested as for a parcel', async () => {
  function Form() {
    return <AddressForm form={useFormFields(emptyAddress, () => ({}))} isBillingAddress />;
  }
  await render(
    <Provider store={store}>
      <Form />
    </Provider>,
  );
  const street = screen.getByTestId(LABELS.ADDRSS_FORM_ADDRESS1_INPUT);
  for (const text of ['2', '218 queen']) await act(async () => void fireEvent.changeText(street, text));
  await screen.findByText(/^218 Queen Street West/);
  expect(app.sentTo('googlePlaceAutocomplete')[0]?.path).toContain('isBillingAddress=false');
});
