import { fireEvent, render, screen } from '@testing-library/react-native';

import { AppImage } from './AppImage';

jest.mock('expo-image', () => ({ Image: 'Image' }));

it('requests a remote picture that replaces a bundled one, even without a new layout event', async () => {
  const picture = (source: string | number) => <AppImage source={source} accessibilityLabel="picture" />;
  const { rerender } = await render(picture(1));
  await fireEvent(screen.getByLabelText('picture'), 'layout', { nativeEvent: { layout: { width: 100 } } });
  await rerender(picture('https://shop.example/a.jpg'));
  expect(screen.getByLabelText('picture').props.source.uri).toContain('a.jpg');
});
