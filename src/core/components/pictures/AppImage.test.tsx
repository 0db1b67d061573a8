import { act, fireEvent, render, screen } from '@testing-library/react-native';

import * as connectivity from '@/platform/connectivity';

import { AppImage } from './AppImage';

jest.mock('expo-image', () => ({ Image: 'Image' }));

it('requests a remote picture that replaces a bundled one, even without a new layout event', async () => {
  const picture = (source: string | number) => <AppImage source={source} accessibilityLabel="picture" />;
  const { rerender } = await render(picture(1));
  await fireEvent(screen.getByLabelText('picture'), 'layout', { nativeEvent: { layout: { width: 100 } } });
  await rerender(picture('https://shop.example/a.jpg'));
  expect(screen.getByLabelText('picture').props.source.uri).toContain('a.jpg');
});

it('fades in a picture only when the picture is shown for the first time', async () => {
  const picture = (file: string) => (
    <AppImage source={`https://shop.example/${file}`} style={{ width: 100 }} accessibilityLabel="picture" />
  );
  const fadeTime = () => screen.getByLabelText('picture').props.transition;
  const { rerender } = await render(picture('new.jpg'));
  expect(fadeTime()).toBeGreaterThan(100);
  await fireEvent(screen.getByLabelText('picture'), 'load', {});
  // A list reuses the view for another row, and then for the first row again.
  await rerender(picture('other.jpg'));
  expect(fadeTime()).toBeGreaterThan(100);
  await rerender(picture('new.jpg'));
  // Without any fade, Android would not stop the fade-out of the placeholder, and hide the picture.
  expect(fadeTime()).toBe(1);
});

it('requests a failed picture again after growing delays and when the connection returns', async () => {
  jest.useFakeTimers();
  let tellConnection: (isConnected: boolean) => void = () => undefined;
  jest.spyOn(connectivity, 'onConnectionChange').mockImplementation((listener) => {
    tellConnection = listener;
    return () => undefined;
  });
  const picture = (file: string) => (
    <AppImage source={`https://shop.example/${file}`} style={{ width: 100 }} accessibilityLabel="picture" />
  );
  const { rerender } = await render(picture('a.jpg'));
  const view = () => screen.getByLabelText('picture');
  /** Lets the request fail. Returns whether a new view, and so a new request, replaces the failed one in this time. */
  const isRequestedAgain = async (ms: number) => {
    const failed = view();
    await fireEvent(failed, 'error', {});
    await act(async () => jest.advanceTimersByTime(ms));
    return view() !== failed;
  };
  expect(await isRequestedAgain(1999)).toBe(false);
  await act(async () => jest.advanceTimersByTime(1));

  // A picture that the shop doesn't have must not cause a request every few seconds.
  let requests = 0;
  for (let minute = 0; minute < 60; minute += 1) if (await isRequestedAgain(60_000)) requests += 1;
  expect(requests).toBeLessThan(20);

  expect(await isRequestedAgain(0)).toBe(false);
  const failed = view();
  await act(async () => tellConnection(true));
  expect(view()).not.toBe(failed);

  // A list can reuse the view for another picture meanwhile, and for the first one again. Both are loaded only once.
  await fireEvent(view(), 'error', {});
  for (const file of ['b.jpg', 'a.jpg']) {
    await rerender(picture(file));
    const next = view();
    await fireEvent(next, 'load', {});
    await act(async () => jest.advanceTimersByTime(600_000));
    expect(view()).toBe(next);
  }
  jest.useRealTimers();
});
