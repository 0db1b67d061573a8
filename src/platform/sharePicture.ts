import type { RefObject } from 'react';
import type { View } from 'react-native';
import { captureRef } from 'react-native-view-shot';

import { shareContent } from './share';

/** Takes a picture of a view, which may be outside the visible area, and opens the share sheet with the picture. */
export async function sharePicture(view: RefObject<View | null>): ReturnType<typeof shareContent> {
  const url = await captureRef(view, { format: 'png', quality: 0.8 });
  return shareContent({ title: '', url });
}
