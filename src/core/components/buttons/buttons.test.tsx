import { fireEvent, render, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';

import { STYLES } from '@/constants/styles';
import { openUrl } from '@/platform/links';

import { LinkText } from '../text/LinkText';
import { PressableLinkText } from '../text/PressableLinkText';
import { BottomButton } from './BottomButton';
import { Button } from './Button';
import { CloseButton } from './CloseButton';
import { EllipsisButton } from './EllipsisButton';

jest.mock('@/platform/links', () => ({ openUrl: jest.fn(async () => undefined) }));

const calls: string[] = [];
const call = (name: string) => () => void calls.push(name);
const navigation = (canGoBack: boolean) => ({
  canGoBack: () => canGoBack,
  goBack: call('back'),
  navigate: (...target: unknown[]) => void calls.push(JSON.stringify(target)),
});

beforeEach(() => {
  calls.length = 0;
  jest.spyOn(Keyboard, 'dismiss').mockImplementation(call('keyboard'));
});

it.each([
  ['runs its own action instead of going back', { onPress: call('press'), navigation: navigation(true) }, ['press']],
  ['goes back', { navigation: navigation(true) }, ['back']],
  [
    "opens the home screen if it can't go back",
    { navigation: navigation(false) },
    ['["HomeStack",{"screen":"HomeScreen"}]'],
  ],
  ['does nothing else without an action or navigation', {}, []],
])('the close button runs the extra action, closes the keyboard, then %s', (_, props, expected) => {
  render(<CloseButton {...props} onPressExtra={call('extra')} />);
  fireEvent.press(screen.getByTestId('button-close'));
  expect(calls).toEqual(['extra', 'keyboard', ...expected]);
});

it('BottomButton reacts to presses while it is loading, but not while it is disabled', () => {
  render(<BottomButton buttonText="Save" isLoading onPressExtra={call('save')} />);
  expect(screen.queryByText('SAVE')).toBeNull();
  fireEvent.press(screen.getByRole('button'));
  expect(calls).toEqual(['save', 'keyboard']);

  screen.rerender(<BottomButton buttonText="Save" disabled onPressExtra={call('save')} />);
  fireEvent.press(screen.getByText('SAVE'));
  expect(calls).toHaveLength(2);
});

it('links open their URL or e-mail address, and run their action only if they have neither', () => {
  render(
    <>
      <LinkText text="address" url="https://shop.example" onPress={call('press')} />
      <LinkText text="action" onPress={call('press')} />
      <PressableLinkText text="e-mail" email="help@shop.example" onPress={call('press')} />
    </>,
  );
  ['address', 'e-mail'].forEach((text) => fireEvent.press(screen.getByText(text)));
  expect(jest.mocked(openUrl).mock.calls).toEqual([['https://shop.example'], ['mailto:help@shop.example']]);
  expect(calls).toEqual([]);
  fireEvent.press(screen.getByText('action'));
  expect(calls).toEqual(['press']);
});

it('the touch area of a link does not cover a button above the link', () => {
  render(<PressableLinkText text="Store info" onPress={call('press')} />);
  expect(screen.getByRole('link').props.hitSlop.top).toBeLessThan(4);
});

it('EllipsisButton shows icon and caption by default, Button only the caption', () => {
  const Icon = () => <LinkText text="icon" />;
  render(<EllipsisButton caption="Add" icon={Icon} />);
  expect(screen.getByText('icon')).toBeTruthy();
  expect(screen.getByText(' Add ')).toBeTruthy();

  screen.rerender(<EllipsisButton type={STYLES.TEXT_BTN} caption="Add" icon={Icon} isFiltering />);
  expect(screen.queryByText(' Add ')).toBeNull();
  expect(screen.getAllByText(' .', { includeHiddenElements: true })).toHaveLength(3);
  expect(screen.getByRole('button', { name: 'Add', busy: true })).toBeTruthy();

  screen.rerender(<Button caption="Add" icon={{ uri: 'icon' }} accessibilityLabel="button" />);
  expect(JSON.stringify(screen.toJSON())).not.toContain('"uri":"icon"');
});
