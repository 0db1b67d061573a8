/*
 * Tests the loyalty screens through what a customer sees and through the requests they send.
 * Tables of cases cover the formatting of the points history and the texts of a reward. The member
 * section and the text message form are rendered with the real store, which the tests share, and
 * the form test replaces `patch` of the HTTP service, so that it can fail first and succeed later.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import type { EligibleReward } from '@/domain/loyalty';
import { setItem } from '@/platform/keyValueStore';
import { SF_IDP } from '@/services/http/SF_IDP';
import { store } from '@/store';

import { MemberSection } from './MemberSection';
import { formatDay, formatPoints } from './PointsHistoryScreen';
import { RewardScreenGenericModal } from './RewardScreenGenericModal';
import { SmsOptInScreen } from './SmsOptInScreen';

// Large gains are rounded to thousands: 10,499 becomes 10k and 10,500 becomes 11k, while 9999 is
// written out. Deductions aren't shortened, as -10,000 shows. The singular is used for 1, 0 and
// -1, and a missing or invalid number gives an empty text.
it.each([
  [10_499, '+ 10k pts'],
  [10_500, '+ 11k pts'],
  [9999, '+ 9999 pts'],
  [1, '+ 1 pt'],
  [0, '0 pt'],
  [-1, '- 1 pt'],
  [-10_000, '- 10000 pts'],
  [undefined, ''],
  [NaN, ''],
])('formats %s points in the history as "%s"', (points, text) => {
  expect(formatPoints(points)).toBe(text);
});

// The month comes first. '3-1-2024' is therefore March 1st and gets its leading zeros, and
// '13/01/2024' is refused because there is no 13th month.
it.each([
  ['12/17/2026', '12/17/2026'],
  ['3-1-2024', '03/01/2024'],
  ['13/01/2024', ''],
  [undefined, ''],
])('formats the day "%s" in the history as "%s"', (day, text) => {
  expect(formatDay(day)).toBe(text);
});

/**
 * Has nothing but a text, so the double-points title expected below depends on this text alone.
 */
const bare: EligibleReward = { text: 'Double points days' };
it.each<[string, EligibleReward, string[]]>([
  ['a double-points day', bare, ['Double-Points Day', 'Double points days']],
  [
    'a discount with a code',
    { id: 'MERCI15', text: '15% off your order', desc: 'Thank you' },
    ['Thank you', '15% off your order'],
  ],
  [
    'a reward with all optional texts',
    {
      ...{
        ...bare,
        title: 'Twice the points',
        modalTitle: 'Days',
        mainTextLine1: 'On dresses',
        mainTextLine2: 'In May',
      },
      ...{ finePrintLine1: 'Once a day', finePrintLine2: 'Not on gift cards' },
    },
    ['Twice the points', 'On dresses', 'In May', 'Once a day', 'Not on gift cards'],
  ],
  [
    'a reward with some optional texts',
    { ...bare, modalTitle: 'Twice as much', mainTextLine1: 'Today' },
    ['Twice as much', 'Today'],
  ],
])('shows the details of %s', async (_, reward, texts) => {
  await render(<RewardScreenGenericModal reward={reward} visible onRequestClose={jest.fn()} />);
  // `getByText` throws if a text is missing or occurs more than once, so this also catches
  // duplicates.
  for (const text of texts) expect(screen.getByText(text)).toBeTruthy();
  // Catches placeholders that were left in a translated text.
  expect(screen.queryByText(/\{\{|MM\/YY|missing/)).toBeNull();
  // Covers both cases: with an id, the field holds exactly this code. Without one, the field must
  // not exist, and the optional chaining gives undefined, which equals the missing id.
  expect(screen.queryByTestId('reward-code')?.props.value).toBe(reward.id);
});

it('offers no barcode for the till if the member number is missing', async () => {
  const props = { navigation: {}, onPressSection: jest.fn() } as never;
  await render(
    <Provider store={store}>
      <MemberSection {...(props as Parameters<typeof MemberSection>[0])} />
    </Provider>,
  );
  fireEvent.press(screen.getByTestId('loyalty-member-code'));
  // The `queryAll` variant returns an empty list where `getBy` would throw, which is what a check
  // for absence needs.
  expect(screen.queryAllByText(/ID Code/i)).toEqual([]);
});

it('confirms the subscription to text messages only after the number and the consent were saved', async () => {
  await setItem('CONTACT_ID', 'contact-1');
  await setItem('CONTACT_PREF_ID', 'preference-1');
  // Each request fails at first. The same spy is switched to success further down.
  const patch = jest.spyOn(SF_IDP, 'patch').mockRejectedValue(new Error('down'));
  const navigate = jest.fn();
  // The screen asks `isFocused` before it opens the confirmation, so the stub has to provide it.
  const props = { navigation: { navigate, isFocused: () => true } } as never;
  await render(
    <Provider store={store}>
      <SmsOptInScreen {...(props as Parameters<typeof SmsOptInScreen>[0])} />
    </Provider>,
  );
  // The asynchronous `act` lets the request and the state updates after it finish before the test
  // goes on.
  const subscribe = () => act(async () => fireEvent.press(screen.getByTestId('loyalty-sms-subscribe')));
  const type = (text: string) => fireEvent.changeText(screen.getByTestId('loyalty-sms-phone'), text);

  // Nine digits are one too few, so the form has to stop this number before any request.
  await type('514555014');
  await subscribe();
  expect(patch).not.toHaveBeenCalled();

  await type('5145550142');
  await subscribe();
  expect(screen.getByText('Something went wrong, please try again.')).toBeTruthy();
  expect(navigate).not.toHaveBeenCalled();

  patch.mockResolvedValue({ data: {} } as never);
  // Nothing is typed again: the number must have survived the failed attempt.
  await subscribe();
  // The spy also remembers the calls of the failed attempt, so only the last two count. They show
  // the number in its formatted form, followed by the consent with its date and a cleared
  // unsubscription date.
  expect(patch.mock.calls.slice(-2).map(([, fields]) => fields)).toEqual([
    { MobilePhone: '(514)555-0142' },
    { SMS_OptInDate__c: expect.any(String), SMS_UnsubDate__c: null },
  ]);
  expect(navigate).toHaveBeenCalledWith('SmsOptInSuccessModal');
  expect(screen.queryByText('Something went wrong, please try again.')).toBeNull();
});
