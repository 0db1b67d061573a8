import { Linking } from 'react-native';

import { openOutside } from './openOutside';

test('opens the dialler even if the phone reports that no app can open the URL', async () => {
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(false);
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  expect(await openOutside('tel:514-555-0100')).toBe(true);
  open.mockRejectedValue(new Error('No activity found'));
  expect(await openOutside('tel:514-555-0100')).toBe(false);
});
