import { render, renderHook, screen } from '@testing-library/react-native';
import { useContext } from 'react';
import { Text } from 'react-native';

import { tabBarStyles } from '@/core/components/layout/tabBarStyles';

import { BottomAnimationContext } from '../motion/BottomAnimationContext';
import { isCloseToBottom } from './isCloseToBottom';
import { LayoutScreen } from './LayoutScreen';
import { useRemoveBottomMenu } from './useRemoveBottomMenu';

it('a screen body shows its loader before its empty state, and that before its content', () => {
  const empty = { header: 'Nothing here', description: 'Yet' };
  const body = (props: object) => (
    <LayoutScreen.Body loader={<Text>loader</Text>} emptyBodyProps={empty} {...props}>
      <Text>content</Text>
    </LayoutScreen.Body>
  );
  render(body({ loading: true, showEmpty: true }));
  expect(screen.getByText('loader')).toBeTruthy();
  expect(screen.queryByText('Nothing here')).toBeNull();
  screen.rerender(body({ showEmpty: true }));
  expect(screen.getByText('Nothing here')).toBeTruthy();
  expect(screen.queryByText('content')).toBeNull();
  screen.rerender(body({}));
  expect(screen.getByText('content')).toBeTruthy();
});

it('hides the tab bar for as long as a screen of the stack wants that', () => {
  const setOptions = jest.fn();
  const navigation = { getParent: () => ({ setOptions }), getState: () => ({ key: 'stack' }) } as never;
  const openScreen = () => renderHook(() => useRemoveBottomMenu()(navigation));
  const first = openScreen();
  first.rerender({});
  expect(setOptions.mock.calls).toEqual([[{ tabBarStyle: { display: 'none' } }]]);
  // The next one is there before the first has slid out.
  const next = openScreen();
  first.unmount();
  expect(setOptions).toHaveBeenLastCalledWith({ tabBarStyle: { display: 'none' } });
  next.unmount();
  expect(setOptions).toHaveBeenLastCalledWith({ tabBarStyle: tabBarStyles.tabBar });
});

it('fades end at once where nothing provides them', () => {
  const { result } = renderHook(() => useContext(BottomAnimationContext));
  const callback = jest.fn();
  result.current.fadeOut(callback);
  expect(callback).toHaveBeenCalledTimes(1);
});

it('a list is near its end from 200 points before it', () => {
  expect(isCloseToBottom(0, 600, 800)).toBe(true);
  expect(isCloseToBottom(0, 599, 800)).toBe(false);
});
