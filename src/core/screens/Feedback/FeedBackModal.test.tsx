import { act, fireEvent, render, screen } from '@testing-library/react-native';
import * as StoreReview from 'expo-store-review';
import { Linking } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { Modal } from '@/platform/Modal';
import { NavigationService } from '@/routing/NavigationService';

import { FeedBackModal } from './FeedBackModal';

jest.mock('expo-store-review', () => ({ isAvailableAsync: async () => true, requestReview: jest.fn() }));

const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const start = () =>
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <FeedBackModal />
    </SafeAreaProvider>,
  );

const route = jest.spyOn(NavigationService, 'getCurrentRoute');
const lookAt = (name: string) =>
  route.mockReturnValue({ key: name, name } as ReturnType<typeof NavigationService.getCurrentRoute>);
const post = jest.spyOn(globalThis, 'fetch');
const waitMinutes = (minutes: number) => act(() => jest.advanceTimersByTimeAsync(minutes * 60_000));
const press = (testID: string) => act(async () => void fireEvent.press(screen.getByTestId(testID)));
const isAsked = () => !!screen.queryByTestId('feedback');
const willNotBeAskedAgain = () => getItem('NODELETE_neverShowFeedBackModal');

beforeEach(async () => {
  jest.useFakeTimers();
  await setItem('NODELETE_appStartCount', '2');
  await removeItem('NODELETE_neverShowFeedBackModal');
  lookAt('WishlistScreen');
  post.mockReset();
});
afterEach(() => jest.useRealTimers());

it('checks every two minutes whether the open screen allows the prompt, and never shows a closed prompt again', async () => {
  lookAt('ProductPage');
  start();
  await waitMinutes(2);
  lookAt('CategoryScreen');
  await waitMinutes(1.9);
  expect(isAsked()).toBe(false);
  await waitMinutes(0.1);
  expect(isAsked()).toBe(true);
  // Closing the prompt counts as an answer.
  fireEvent(screen.getByTestId('feedback'), 'requestClose');
  expect([isAsked(), await willNotBeAskedAgain()]).toEqual([false, 'true']);
  // iPhones can't close a modal that is removed while it is still opening.
  expect(screen.UNSAFE_getByType(Modal).props.visible).toBe(false);
  screen.unmount();
  start();
  await waitMinutes(5);
  expect(isAsked()).toBe(false);
});

it('does not cover a window that the customer is using, and asks two minutes later', async () => {
  const sheet = render(<Modal />);
  start();
  await waitMinutes(2);
  expect(isAsked()).toBe(false);
  sheet.unmount();
  await waitMinutes(2);
  expect(isAsked()).toBe(true);
});

it.each(['neutral', 'sad'])('sends the note of a customer who chose the %s face', async (face) => {
  start();
  await waitMinutes(2);
  await press(`feedback-${face}`);
  screen.getByText('Sorry about that');
  await press('feedback-write');
  expect(screen.getByTestId('feedback-send')).toBeDisabled();
  fireEvent.changeText(screen.getByTestId('feedback-note'), 'Ask me less');
  post.mockResolvedValue(new Response());
  await press('feedback-send');
  screen.getByText('Thank you!');
  const [address, { body }] = post.mock.calls[0] as unknown as [string, { body: Iterable<[string, string]> }];
  expect([address, ...body]).toEqual([
    expect.stringMatching(/feedback$/),
    ['entry.1', 'Ask me less'],
    ['entry.2', 'ios'],
    ['entry.3', expect.stringMatching(/^ios ./)],
    ['entry.4', expect.anything()],
  ]);
});

it('shows the prompt again after a later launch when a note or a rating could not be sent', async () => {
  start();
  await waitMinutes(2);
  await press('feedback-sad');
  await press('feedback-write');
  fireEvent.changeText(screen.getByTestId('feedback-note'), 'Ask me less');
  post.mockResolvedValue(new Response('', { status: 500 }));
  await press('feedback-send');
  screen.getByText('Uh oh.');
  await press('close-feedback');
  expect([isAsked(), await willNotBeAskedAgain()]).toEqual([false, null]);

  screen.unmount();
  jest.mocked(StoreReview.requestReview).mockRejectedValueOnce(new Error('Not now'));
  jest.spyOn(Linking, 'openURL').mockRejectedValueOnce(new Error('No store'));
  start();
  await waitMinutes(2);
  await press('feedback-happy');
  await press('feedback-rate');
  expect([isAsked(), await willNotBeAskedAgain()]).toEqual([false, null]);
});

it.each([200, 500])(
  'stays closed when a response with the status %s arrives after the customer has closed the prompt',
  async (status) => {
    start();
    await waitMinutes(2);
    await press('feedback-sad');
    await press('feedback-write');
    fireEvent.changeText(screen.getByTestId('feedback-note'), 'Ask me less');
    let answer: (response: Response) => void = () => undefined;
    post.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    await press('feedback-send');
    await press('close-feedback');
    await act(async () => answer(new Response('', { status })));
    expect(isAsked()).toBe(false);
  },
);

it('opens the system dialog for a rating, then thanks the customer', async () => {
  start();
  await waitMinutes(2);
  await press('feedback-happy');
  await press('feedback-rate');
  expect(StoreReview.requestReview).toHaveBeenCalled();
  screen.getByText('Thank you!');
});
