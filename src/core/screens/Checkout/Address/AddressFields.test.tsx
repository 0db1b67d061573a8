import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { ACCESSIBILITY_LABELS as LABELS } from '@/constants/accessibilityLabels';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';

const { app, m } = setUpSandboxApp(() => ({
  store: jest.requireActual<typeof import('@/store')>('@/store').store,
  ...jest.requireActual<typeof import('@/store/checkout/addressForm')>('@/store/checkout/addressForm'),
  ...jest.requireActual<typeof import('@/core/shared/useFormFields')>('@/core/shared/useFormFields'),
  ...jest.requireActual<typeof import('./AddressFields')>('./AddressFields'),
}));

beforeEach(() => app.reset());

test('suggested addresses stand there only while the street is typed', async () => {
  function Form() {
    return <m.AddressFields form={m.useFormFields(m.emptyAddress, () => ({}))} />;
  }
  await render(
    <Provider store={m.store}>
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
