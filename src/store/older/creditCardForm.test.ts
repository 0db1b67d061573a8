import { store } from '..';
import { clearCreditCardNumberAndExpirationDate, updateCreditCardForm } from './creditCardForm';

test('actions and Redux store contain only the last four card digits and the length of the security code', () => {
  const actions = [
    updateCreditCardForm('cardNumber', '4111 1111 1'),
    updateCreditCardForm('cardNumber', '4111 1111 1111 1234'),
    updateCreditCardForm('cvv', '737'),
  ];
  expect(actions.map(({ text }) => text)).toEqual(['**** **** *', '**** **** **** 1234', '***']);

  actions.forEach((action) => store.dispatch(action));
  store.dispatch(clearCreditCardNumberAndExpirationDate());
  expect(store.getState().creditCardForm).toMatchObject({ form: { cardNumber: '', monthYear: '', cvv: '***' } });
});
