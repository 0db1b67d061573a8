import { QAV } from '@/runtime/QAV';
import { underActivityIndicator } from '@/services/http/activityIndicator';

import { startApp } from './startApp';

jest.mock('./startUp', () => ({ initializeApp: async () => undefined, stopStartupRetries: () => undefined }));

test('the activity overlay of a closed window does not cover the next one', () => {
  const closeWindow = startApp();
  void underActivityIndicator(() => new Promise(() => undefined));
  closeWindow();
  const isCovered = jest.fn();
  QAV.addNetworkActivityListener(isCovered);
  QAV.beginNetworkRequest('next');
  QAV.endNetworkRequest('next');
  expect(isCovered).toHaveBeenLastCalledWith(false);
});
