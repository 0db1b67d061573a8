import { render, renderHook, screen } from '@testing-library/react-native';
import { useContext } from 'react';
import { Text } from 'react-native';

import { tabBarStyles } from '@/core/components/layout/tabBarStyles';

import { BottomAnimationContext } from '../motion/BottomAnimationContext';
import { isCloseToBottom } from './isCloseToBottom';
import { LayoutScreen } from './LayoutScreen';
import { useRemoveBottomMenu } from './useRemoveBottomMenu';

it('a screen body prefers the loader to the empty state, and the empty state to the content', () => {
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

it('keeps the tab bar hidden until the last screen that hides it has closed', () => {
  const setOptions = jest.fn();
  const navigation = { getParent: () => ({ setOptions }), getState: () => ({ key: 'stack' }) } as never;
  const openScreen = () => renderHook(() => useRemoveBottomMenu()(navigation));
  const first = openScreen();
  first.rerender({});
  expect(setOptions.mock.calls).toEqual([[{ tabBarStyle: { display: 'none' } }]]);
  // The next screen is mounted before the first one has slid out.
  const next = openScreen();
  first.unmount();
  expect(setOptions).toHaveBeenLastCalledWith({ tabBarStyle: { display: 'none' } });
  next.unmount();
  expect(setOptions).toHaveBeenLastCalledWith({ tabBarStyle: tabBarStyles.tabBar });
});

it('without a provider, fades run their callback immediately', () => {
  const { result } = renderHook(() => useContext(BottomAnimationContext));
  const callback = jest.fn();
  result.current.fadeOut(callback);
  expect(callback).toHaveBeenCalledTimes(1);
});

it('a list is close to its bottom when at most 200 points remain below the visible part', () => {
  expect(isCloseToBottom(0, 600, 800)).toBe(true);
  expect(isCloseToBottom(0, 599, 800)).toBe(false);
});
