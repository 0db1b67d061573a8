import * as ImagePicker from 'expo-image-picker';

import { NavigationService } from '@/routing/NavigationService';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { setAppLaunchTokenLoaded } from '@/store/authentication/AuthenticationSlice';

import { resumePendingPhoto } from './resumePendingPhoto';

setUpSandboxApp();
const photo = { uri: 'file:///cache/1.jpg', width: 1, height: 1 };

test.each([
  ['continues a visual search', { ...photo, base64: 'abc' }, ['VisualSearchResultsScreen']],
  ['drops a photo for a review', photo, []],
])('%s after Android killed the app while the camera or the photo library was open', async (_, asset, screens) => {
  const opened: string[] = [];
  jest.spyOn(NavigationService, 'navigate').mockImplementation((name) => void opened.push(name));
  jest.spyOn(ImagePicker, 'getPendingResultAsync').mockResolvedValueOnce({ canceled: false, assets: [asset] });
  store.dispatch(setAppLaunchTokenLoaded(true));
  await resumePendingPhoto();
  expect(opened).toEqual(screens);
  await waitUntil(() => store.getState().ShopSimilar.status !== 'FETCHING');
  if (screens.length > 0) expect(store.getState().ShopSimilar.uploadedImageUrl).toBe('data:image/png;base64,abc');
});
