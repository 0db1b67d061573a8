import { fireEvent, render, screen } from '@testing-library/react-native';

import type { Review } from '@/domain/review';

import { MediaItem } from './MediaItem';

const mockPicture = jest.fn();
jest.mock('@/services/reviews/videos', () => ({
  ...jest.requireActual('@/services/reviews/videos'),
  getVideoPicture: () => new Promise((done) => setTimeout(done)).then(mockPicture),
}));
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));

const review: Review = { id: '1', rating: 5, submitDate: '2026-01-09', photos: [{ normalUrl: 'photo.jpg' }] };
const show = () => render(<MediaItem productId="7" review={review} videoId="a/b" />);

it('opens and closes the video of a review', async () => {
  mockPicture.mockResolvedValue({ thumbnail_url: 'video.jpg', thumbnail_width: 480, thumbnail_height: 360 });
  await show();
  await fireEvent.press(await screen.findByLabelText('Play video'));
  expect(JSON.stringify(screen.toJSON())).toContain('https://www.youtube.com/embed/a%2Fb');
  await fireEvent.press(screen.getByTestId('button-close'));
  expect(screen.queryByTestId('button-close')).toBeNull();
});

it('shows only the photos when the video is not found', async () => {
  mockPicture.mockRejectedValue(new Error('404'));
  await show();
  expect(await screen.findByTestId('review-photo')).toBeTruthy();
  expect(screen.queryByLabelText('Play video')).toBeNull();
});
