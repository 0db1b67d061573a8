import { File } from 'expo-file-system';
import { SaveFormat } from 'expo-image-manipulator';
import {
  type ImagePickerAsset,
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode,
} from 'expo-image-picker';

import { modalsAtRest } from './modalLayer';
import { outsideFlow } from './outsideFlow';
import type { Photo, PhotoOptions, PhotoResult } from './photoTypes';
import { replaceWithUpright } from './uprightPicture';

export const takePhoto = (options: PhotoOptions = {}): Promise<PhotoResult> =>
  getPhoto(requestCameraPermissionsAsync, launchCameraAsync, options);

/**
 * Lets the customer choose a photo. Android needs a permission up to version 12 only: newer versions have a photo
 * picker that gives the app nothing but the chosen photo.
 */
export const pickPhoto = (options: PhotoOptions = {}): Promise<PhotoResult> =>
  getPhoto(requestMediaLibraryPermissionsAsync, launchImageLibraryAsync, options);

async function photoOf(asset: ImagePickerAsset, hasBase64: boolean): Promise<Photo> {
  // Keep the format of PNG files, which can be transparent.
  const format = asset.mimeType === 'image/png' ? SaveFormat.PNG : SaveFormat.JPEG;
  const { uri, base64 } = await replaceWithUpright(asset, { format, base64: hasBase64 });
  // Don't use the original's name: the review service refuses names with blanks.
  const file = { uri, name: `photo.${format}`, type: `image/${format}` } as unknown as Blob;
  // This code is also checked with the types for browsers, which lack the size.
  const { size } = new File(uri) as File & { size: number };
  return { file, size, base64 };
}

function getPhoto(
  ask: () => Promise<{ granted: boolean }>,
  open: (options: ImagePickerOptions) => Promise<ImagePickerResult>,
  { base64 = false, showProgress = (work) => work() }: PhotoOptions,
): Promise<PhotoResult> {
  return outsideFlow(async () => {
    try {
      if (!(await ask()).granted) return { outcome: 'refused' };
      // The customer may just have chosen the camera or the library in an action sheet, which is still closing.
      await modalsAtRest();
      return await showProgress(async () => {
        const { assets } = await open({
          mediaTypes: ['images'],
          // Lets iOS convert other formats, such as raw photos.
          preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
        });
        if (!assets) return { outcome: 'cancelled' };
        const [asset] = assets;
        if (!asset?.uri) return { outcome: 'failed', reason: 'The picture has no address' };
        return { outcome: 'photo', photo: await photoOf(asset, base64) };
      });
    } catch (error) {
      return { outcome: 'failed', reason: error instanceof Error ? error.message : String(error) };
    }
  });
}
