import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { checkBalance } from '@/services/giftCards/balance';
import { store } from '@/store';

import { GiftCardEntry } from './GiftCardEntry';

jest.mock('@/services/giftCards/balance');

test('after a correction during a balance check, shows the balance of the new card only', async () => {
  const answers = new Map<string, (balance: number) => void>();
  const request = jest.mocked(checkBalance);
  request.mockImplementation((card) => new Promise((resolve) => answers.set(card, resolve)));
  render(
    <Provider store={store}>
      <GiftCardEntry onAnswered={jest.fn()} />
    </Provider>,
  );
  const check = async (card: string) => {
    fireEvent.changeText(screen.getByTestId('gift-card-number'), card);
    await act(async () => fireEvent.press(screen.getByTestId('gift-card-check-balance')));
  };
  const [wrong, right] = ['6006491000000000100', '6006491000000000500'];
  fireEvent.changeText(screen.getByTestId('gift-card-pin'), '1234');
  await check(wrong);
  await check(right);
  await check(right);
  expect(request.mock.calls.map(([card]) => card)).toEqual([wrong, right]);
  await act(async () => answers.get(wrong)?.(100));
  expect(screen.queryByTestId('gift-card-balance')).toBeNull();
  await act(async () => answers.get(right)?.(500));
  expect(screen.getByTestId('gift-card-balance')).toHaveTextContent('Balance $500');
});
