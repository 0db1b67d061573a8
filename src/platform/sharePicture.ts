import type { RefObject } from 'react';
import type { View } from 'react-native';
import { captureRef } from 'react-native-view-shot';

import { shareContent } from './share';

/** Makes a picture of a view, which may lie outside the screen, and offers it to other apps. */
export async function sharePicture(view: RefObject<View | null>): ReturnType<typeof shareContent> {
  const url = await captureRef(view, { format: 'png', quality: 0.8 });
  return shareContent({ title: '', url });
}
